/*
 * Links the rafts to the rest of the game. The scene's raft engine creates rafts and reports what
 * they touch; the controller then has a raft take a resource or push it under, and warns the
 * player of a full or unarmed raft while people are still needed. Steering flows from a
 * navigator's direction property through the engine into the raft. `SetupAfterSceneLoad` has to
 * run first, as the other public calls use the engine it finds.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr double SecondsUntilFullSign = 0.7;
}

void RaftController::SetupAfterSceneLoad()
{
    _raftEngine = _sceneEngines.RequireEngineAtSceneRoot<RaftEngine>();
    _resourceCollisions = _raftEngine->ResourceCollision.Subscribe([this](IResource* resource, IRaft* raft)
                                                                   { OnResourceCollision(resource, raft); });
}

IRaft& RaftController::CreateRaft(const IRaftNavigator& navigator, Vector2 startPosition)
{
    IRaft& raft = _raftEngine->CreateRaft(startPosition, _meta.IsBusy());
    // The handler keeps a plain reference to the raft, so it must not run once the raft is gone.
    navigator.Direction().Subscribe(&raft.Center(), [&raft](const std::optional<Vector2>& direction)
                                    { RaftEngine::SetRaftDirection(raft, direction); });
    return raft;
}

Utils::Scope RaftController::FollowRaftWithCamera(IRaft& raft)
{
    raft.Events().CannonDestroyed.Subscribe(&raft.Center(), [this, &raft] { WarnOfLostCannons(raft); });
    return _raftEngine->ApplyFollowCamera(raft, _cameras);
}

void RaftController::OnResourceCollision(IResource* resource, IRaft* raft)
{
    if (raft->CanCollectResource(*resource))
    {
        // Read before collecting: metal warns here if it turns a raft that was not full into a
        // full one, not when it lands on a raft that was full already.
        const bool wasFull = raft->IsFull();
        raft->CollectResource(*resource);
        _haptics.LightFeedback();
        _sounds.Play(_sounds.DefaultPop());
        const bool hasTakenLastPlace = !wasFull && raft->IsFull();
        if (resource->GetResourceType() == ResourceType::Metal && hasTakenLastPlace)
        {
            WarnOfFullRaft(raft).Forget();
        }
    }
    else
    {
        resource->PushDown();
        if (raft->IsPlayerRaft() && !resource->IsCollected())
        {
            WarnOfFullRaft(raft).Forget();
        }
    }
}

Task<> RaftController::WarnOfFullRaft(Ref<IRaft> raft) const
{
    // Say nothing if a new piece is just being completed.
    co_await Delay(SecondsUntilFullSign);
    // The raft may be gone after the wait, so the `Ref` is tested before it is used. The engine
    // gets the same test and repeats it while the sign is up.
    const auto isTrue = [this, raft] { return raft && raft->IsFull() && NeedsPeople(*raft); };
    if (isTrue())
    {
        _raftEngine->ShowFullSign(*raft, isTrue);
    }
}

void RaftController::WarnOfLostCannons(IRaft& raft) const
{
    // Holds a `Ref` because the test outlives this call and perhaps the raft.
    const auto isTrue = [this, raft = Ref{raft}] { return raft && raft->CannonCount() == 0 && NeedsPeople(*raft); };
    if (isTrue())
    {
        _raftEngine->ShowUnarmedSign(raft, isTrue);
    }
}

bool RaftController::NeedsPeople(const IRaft& raft) const
{
    return !_objective.IsCompletedWith(raft.CurrentNonMainCharacterCount().Get());
}

JoystickRaftNavigator::JoystickRaftNavigator(Shared::IJoystickController& joystick)
{
    const auto steer = [this](Vector2 direction) { _direction.Set(direction); };
    joystick.Pressed().Subscribe(this, steer);
    joystick.DirectionChanged().Subscribe(this, steer);
    // No direction, rather than a zero one, makes the drive glide instead of row.
    joystick.Released().Subscribe(this, [this] { _direction.Set(std::nullopt); });
}
}
