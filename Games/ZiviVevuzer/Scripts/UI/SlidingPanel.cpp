/*
 * Slides a panel between its waiting place and its open place, in unscaled time. The open flag
 * changes at once, while the node stays active until the closing slide is done.
 */
#include "Games/ZiviVevuzer/Scripts/UI/SlidingPanel.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"

#include <utility>

namespace Corvalenta::ZiviVevuzer
{
COMPONENT(SlidingPanel, Component, _offset, _openSeconds, _openEase)

void SlidingPanel::Open()
{
    // Listeners run before the flag changes, so a closed panel still reports that it is not open.
    Opening.Raise();
    _isOpen = true;
    GetNode().SetActive(true);
    _slide = AnchoredMoveTo(*Get<UIElement>(), Vector2(0), _openSeconds)
                 .From(_offset)
                 .Eased(_openEase)
                 .On(TimeBase::Unscaled);
}

void SlidingPanel::Close()
{
    // Closing a closed panel does nothing, so repeated calls do not restart the slide.
    if (std::exchange(_isOpen, false))
    {
        _slide = AnchoredMoveTo(*Get<UIElement>(), _offset, 0.2)
                     .Eased(Ease::Linear)
                     .On(TimeBase::Unscaled)
                     .OnDone([this] { GetNode().SetActive(false); });
    }
}
}
