/*
 * Picks the node that takes no touch: the assigned button's, else that of a control above, else
 * the mark's own.
 */
#include "Application/Scripts/Ads/AdMark.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Control.h"

namespace Corvalenta::Application
{
COMPONENT(AdMark, LateControls, Optional(_button))

const Node& AdMark::Held() const
{
    const Control* button = _button ? _button.Get() : GetNode().GetAbove<Control>(Search::All);
    return button ? button->GetNode() : GetNode();
}
}
