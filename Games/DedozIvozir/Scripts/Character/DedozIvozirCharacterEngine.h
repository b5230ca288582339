#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"

#include <vector>

namespace Corvalenta::Application
{
class IAvatarsController;
class IHatsController;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::DedozIvozir
{
class CollectableVisual;
class DedozIvozirCharacterVisuals;
class DedozIvozirFightAnimator;
class DedozIvozirLevelVisuals;

// Controls the giant and the cameras that show him. Belongs on a root node of the scene.
class DedozIvozirCharacterEngine final : public Component
{
public:
    struct Sound
    {
        Asset<AudioClip> Clip;
        float Volume = 1;
    };

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    void Setup(Shared::ICameraController& cameras, Asset<SoundsConfig> sounds);
    Task<> LoadPlayerVisuals(Application::IHatsController& hats, Application::IAvatarsController& avatars,
                             bool avatarChanged, bool hatChanged);
    DedozIvozirCharacterVisuals& Visuals() const { return *_playerCharacterVisuals; }
    DedozIvozirFightAnimator& GetPlayerFightAnimator() const;
    float PlayerDistanceFromStart() const;

    void SetMenuCamera();
    // Switches to the running camera after `delay` seconds, and lets the player steer the giant again.
    Task<> SetRunningCamera(float delay, CancellationToken ct);
    void SetSpecialRunningCamera();
    void SetDeathCamera();
    void SetActiveCamera(VirtualCamera* camera);

    void ReturnToStart();
    // Until `EndRageMode`, the level's collectables within the radius, except stars, fly to the giant.
    void StartRageMode(const DedozIvozirLevelVisuals& level, float radius, CancellationToken ct);
    void EndRageMode();

    Task<> EnterFightStance(DedozIvozirLevelVisuals& level, CancellationToken ct);
    // `Attack` and `PlayersFinishingAttack` return when the blow hits the boss.
    Task<> Attack(CancellationToken ct);
    Task<> PlayersFinishingAttack(DedozIvozirLevelVisuals& level, float fightTempoScore, int kickLevel,
                                  CancellationToken ct);
    // Lets the giant fall. Returns when he has lain on the ground for a moment.
    Task<> DeathAnimation(CancellationToken ct);
    void ReviveCharacter(float immortalTime); // in seconds

    Event<Sound> PlaySoundEvent;
    Event<> LightHapticsEvent;
    Event<> HasCharacterChanged; // raised after a change of the avatar or the hat

private:
    void OnFootStepDown();
    void PlaySound(Asset<AudioClip> SoundsConfig::* sound);
    Task<> RageModeLoop(std::vector<Ref<CollectableVisual>> collectables, float radius, CancellationToken ct);
    Task<> FollowKickWithCameras(Ref<DedozIvozirLevelVisuals> level, CancellationToken ct);

    Ref<VirtualCamera> _menuCamera;
    Ref<VirtualCamera> _runningCamera;
    Ref<VirtualCamera> _runningSpecialCamera; // for the moment in which the giant meets a wall
    Ref<VirtualCamera> _deathCamera;
    Ref<DedozIvozirCharacterVisuals> _playerCharacterVisuals;
    Ref<Node> _modelContainer;
    // How far the running camera moves back for each unit by which a big giant's scale grows. For a small one it moves
    // less.
    Vector3 _cameraRetreat{0};

    Ref<Shared::ICameraController> _cameras;
    Asset<SoundsConfig> _soundsConfig; // empty if the game has no sounds
    Ref<Node> _propSlot;               // where the giant wears his hat
    Vector3 _nearestCameraOffset{0};
};
}
