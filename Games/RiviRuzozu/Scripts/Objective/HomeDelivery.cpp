#include "Games/RiviRuzozu/Scripts/Objective/HomeDelivery.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiviRuzozu/Scripts/Level/IHomeIsland.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUIHandles.h"
#include "Utils/Scope.h"

namespace Corvalenta::RiviRuzozu
{
using namespace Application;

namespace
{
constexpr double SecondsPerPerson = 0.1;
}

void HomeDelivery::DeliverOnArrival(IRaft& raft, const CancellationToken& ct)
{
    raft.IsInHomeIslandZone().Subscribe(&raft.Center(),
                                        [this, &raft, ct](bool isInZone)
                                        {
                                            if (isInZone && !raft.IsInBattle())
                                            {
                                                StartDeliveringCharacters(raft, ct).Forget();
                                            }
                                        });
    WatchForIdleRaft(raft, ct).Forget();
}

Task<> HomeDelivery::WatchForIdleRaft(Ref<IRaft> raft, CancellationToken ct)
{
    while (raft)
    {
        _level.MustArriveAgain.Set(LiesIdleAtHome(raft));
        co_await NextFrame();
    }
}

bool HomeDelivery::LiesIdleAtHome(const Ref<IRaft>& raft) const
{
    // Not during a battle, because arriving again would not help then.
    return HasEnoughCharactersToDeliver(raft) && raft->IsInHomeIslandZone().Get() && !raft->IsInBattle() &&
           _deliveries == 0 && !_level.IsCompleted();
}

Task<> HomeDelivery::StartDeliveringCharacters(Ref<IRaft> raft, CancellationToken ct)
{
    ++_deliveries;
    const Utils::Scope end{[this] { --_deliveries; }};
    while (HasEnoughCharactersToDeliver(raft) && raft->IsInHomeIslandZone().Get() && !_level.IsCompleted() &&
           !_level.IsOver())
    {
        if (raft->DeliverCharacterToHome())
        {
            _objective.SetCollected(_objective.CollectedAmount().Get() + 1);
        }
        co_await Delay(SecondsPerPerson);

        if (_objective.IsCompleted())
        {
            _level.Complete();
        }
    }
    // Whoever was rescued beyond the goal follows while the player watches the arrival.
    while (_level.IsCompleted() && raft && raft->DeliverCharacterToHome())
    {
        co_await Delay(SecondsPerPerson);
    }
}

Task<> HomeDelivery::WaitAndFocusHomeWhenReadyToDeliver(Ref<IHomeIsland> homeIsland, CancellationToken ct)
{
    while (!HasEnoughCharactersToDeliver(_level.PlayerRaft) || _level.IsOver() || _level.EnemiesAfloat() > 0)
    {
        co_await Delay(1);
        co_await _level.WaitUntilNothingIsBlockingGameplay(ct);
    }

    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    const auto camera = homeIsland->ApplyFocusOnHomeCamera(_cameras);
    Property<bool> canUIBeClosed{false};
    Task<> animation = homeIsland->PlayReadyCollectAnimation(ct);
    Task<> message = _ui.ShowUI(std::make_shared<RiviRuzozuMessageUIHandle>(canUIBeClosed), ct);
    co_await std::move(animation);
    canUIBeClosed.Set(true);
    co_await std::move(message);
    ct.ThrowIfCancelled();
}

bool HomeDelivery::HasEnoughCharactersToDeliver(const Ref<IRaft>& raft) const
{
    return raft && _objective.IsCompletedWith(raft->CurrentNonMainCharacterCount().Get());
}
}
