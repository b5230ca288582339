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

// What the game does with the giant, and the cameras that show him. On a root of the scene.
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
    // Also lets him be steered again.
    Task<> SetRunningCamera(float delay, CancellationToken ct);
    void SetSpecialRunningCamera();
    void SetDeathCamera();
    void SetActiveCamera(VirtualCamera* camera);

    void ReturnToStart();
    // Until it is ended, the level's collectables within the radius are drawn to him.
    void StartRageMode(const DedozIvozirLevelVisuals& level, float radius, CancellationToken ct);
    void EndRageMode();

    Task<> EnterFightStance(DedozIvozirLevelVisuals& level, CancellationToken ct);
    // These two are done at the impact.
    Task<> Attack(CancellationToken ct);
    Task<> PlayersFinishingAttack(DedozIvozirLevelVisuals& level, float fightTempoScore, int kickLevel,
                                  CancellationToken ct);
    // Done when he has lain for a moment.
    Task<> DeathAnimation(CancellationToken ct);
    void ReviveCharacter(float immortalTime);

    Event<Sound> PlaySoundEvent;
    Event<> LightHapticsEvent;
    Event<> HasCharacterChanged;

private:
    void OnFootStepDown();
    void PlaySound(Asset<AudioClip> SoundsConfig::* sound);
    Task<> RageModeLoop(std::vector<Ref<CollectableVisual>> collectables, float radius, CancellationToken ct);
    Task<> FollowKickWithCameras(Ref<DedozIvozirLevelVisuals> level, CancellationToken ct);

    Ref<VirtualCamera> _menuCamera;
    Ref<VirtualCamera> _runningCamera;
    Ref<VirtualCamera> _runningSpecialCamera;
    Ref<VirtualCamera> _deathCamera;
    Ref<DedozIvozirCharacterVisuals> _playerCharacterVisuals;
    Ref<Node> _modelContainer;
    Vector3 _cameraRetreat{0}; // of the running camera, for each unit that his scale grows

    Ref<Shared::ICameraController> _cameras;
    Asset<SoundsConfig> _soundsConfig; // may be empty
    Ref<Node> _propSlot;
    Vector3 _nearestCameraOffset{0};
};
}
