/*
 * Turns touches into `PressStatus` values. A new touch waits in `_touched` and becomes `Down` only
 * when it is no echo, which is tested at once and again in each update.
 */
#include "Shared/Scripts/PressInput/PressInputUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UISystem.h"

#include <utility>

namespace Corvalenta::Shared
{
REGISTER(PressInputBehaviour)

void PressInputBehaviour::OnPress(const PointerEvent& event)
{
    _touched = event.Position;
    PressUnlessEcho();
}

void PressInputBehaviour::PressUnlessEcho()
{
    if (_touched && !UISystem::Current().IsEcho(*_touched))
    {
        // Without the reset, each later update would set `Down` again, and the release would be
        // taken for that of an ignored tap.
        _touched.reset();
        _pressStatus->Set(PressStatus::Down);
    }
}

void PressInputBehaviour::OnRelease(const PointerEvent& event)
{
    // A finger that is lifted while its touch still waits never became a press, so the status
    // stays as it is.
    if (!std::exchange(_touched, std::nullopt))
    {
        // With two fingers down, the first lift turns `Down` into `Up` and the second turns `Up`
        // into `Released`.
        _pressStatus->Set(*_pressStatus == PressStatus::Down ? PressStatus::Up : PressStatus::Released);
    }
}

COMPONENT(PressInputUIRoot, UIRoot, _tutorial, _pressBehaviour)

void PressInputUIRoot::Init()
{
    _pressBehaviour->Setup(Handle().Status);
    _pressBehaviour->GetNode().ActiveWhile(Handle().EnablePress);
    _tutorial->ActiveWhile(AndLatest(Handle().ShouldShowTutorial, Handle().EnablePress));
}

Task<> PressInputUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return !Handle().EnablePress; });
}
}
