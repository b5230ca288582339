/*
 * Gives the chest code access to what one stand has in the scene: its trigger zone, waypoint,
 * camera and sounds. The stand only hands these out. When to play a clip, move the camera or
 * select the chest is decided by the caller.
 */
#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Shared/Scripts/Chests/ChestStand.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideTarget.h"
#include "Utils/Scene/PlayerColliderTriggerBehaviour.h"
#include "Utils/Scope.h"

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
// A stand in the lobby, which shows the chest of one unlock slot.
class ChestSlotBehaviour final : public Shared::ChestStand
{
public:
    void Fields(FieldVisitor& visit) override;

    // Can be read at once or subscribed to.
    const ReadOnlyProperty<bool>& IsPlayerInTriggerZone() const { return _playerColliderTrigger->IsPLayerInTrigger(); }
    Shared::WaypointGuideTarget& Waypoint() const { return *_waypoint; }
    // The caller must hold the returned scope while the camera should stay on this stand.
    Utils::Scope PushFocusCamera(Shared::ICameraController& cameras) const;

    const Asset<AudioClip>& ChestSpawnAudioClip() const { return _spawnClip; }
    const Asset<AudioClip>& ChestOpenAudioClip() const { return _openClip; }
    const Asset<AudioClip>& ChestDisappearAudioClip() const { return _chestDisappearClip; }
    const Asset<AudioClip>& MoveCameraAudioClip() const { return _moveCameraClip; }

private:
    // The accessors dereference this and the next two without a check, so they must be set in the
    // scene.
    Ref<VirtualCamera> _focusCamera;
    Ref<Utils::PlayerColliderTriggerBehaviour> _playerColliderTrigger;
    Ref<Shared::WaypointGuideTarget> _waypoint;
    Asset<AudioClip> _spawnClip;
    Asset<AudioClip> _openClip;
    Asset<AudioClip> _moveCameraClip;
    Asset<AudioClip> _chestDisappearClip;
};
}
