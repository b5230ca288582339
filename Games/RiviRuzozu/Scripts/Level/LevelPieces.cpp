/*
 * Lists the fields of the components that make up a level, and implements their less trivial
 * methods. Start positions are taken from where the nodes stand, converted to coordinates on the
 * sea. A pushed camera is tied to the returned scope, so the caller must hold on to it.
 */
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

namespace Corvalenta::RiviRuzozu
{
FIELDS(RaftPreset, Size, CannonIndexes, CharacterIndexes)
REGISTER(RaftPreset)

COMPONENT(LevelBehaviour, Component, LevelArea, CharacterDeliveryGoal, SoftCurrencyReward, ExperienceReward, Waters)

COMPONENT(EnemySpawner, Component, _raftPreset, _raftSpeed, _cannonChargeTime)

Vector2 EnemySpawner::Position() const
{
    return ToSea(GetNode().Position());
}

COMPONENT(PlayerSpawnPoint, Component, _raftPreset, _startupCamera)

Vector2 PlayerSpawnPoint::SpawnPoint() const
{
    return ToSea(GetNode().Position());
}

Utils::Scope PlayerSpawnPoint::PushStartupCamera(Shared::ICameraController& cameras) const
{
    return cameras.PushCamera(*_startupCamera);
}

COMPONENT(HomeIsland, Component, _jumpPoint, _waypointGuideTarget, _focusCamera, _animator)

Utils::Scope HomeIsland::ApplyFocusOnHomeCamera(Shared::ICameraController& cameras)
{
    return cameras.PushCamera(*_focusCamera);
}

Task<> HomeIsland::PlayReadyCollectAnimation(CancellationToken ct)
{
    _animator->SetTrigger("Ready");
    // The wait is a fixed time and does not follow the animator, so an animation of another length
    // needs a new value here.
    co_await Delay(2);
}
}
