/*
 * Plays the locked message as one coroutine: the node is switched on, grows, waits, shrinks and is
 * switched off again. All of it runs on unscaled time, so slowing or pausing the game's time does
 * not hold it up.
 */
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaUIGameSelectionLock.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Shared
{
namespace
{
constexpr double ScaleSeconds = 0.5;
constexpr double MessageSeconds = 2.5;
}

COMPONENT(UniversalMetaUIGameSelectionLock, Component, _tapArea, _notification)

void UniversalMetaUIGameSelectionLock::OnCreated()
{
    _tapArea->Clicked.Subscribe(this, [this] { ShowLockedMessage().Forget(); });
}

Task<> UniversalMetaUIGameSelectionLock::ShowLockedMessage()
{
    _notification->SetActive(true);
    ScaleTo(*_notification, 1, ScaleSeconds).From(0).Eased(Ease::InOutBack).On(TimeBase::Unscaled);
    // The growth is not awaited, so this delay includes it: the message stands at full size for
    // about 2.5 - 0.5 = 2 seconds.
    co_await Delay(MessageSeconds, TimeBase::Unscaled);
    ScaleTo(*_notification, 0, ScaleSeconds).On(TimeBase::Unscaled).OnDone([this] { _notification->SetActive(false); });
}
}
