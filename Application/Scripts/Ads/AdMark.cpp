#include "Application/Scripts/Ads/AdMark.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/LateControls.h"

namespace Corvalenta::Application
{
COMPONENT(AdMark, Component, Optional(_button))

void AdMark::OnEnabled()
{
    Node* node = _button ? &_button->GetNode() : &GetNode();
    while (node && !node->Get<Control>())
    {
        node = node->Parent();
    }
    if (node)
    {
        node->GetOrAdd<LateControls>().Begin();
    }
}
}
