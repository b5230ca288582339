#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"

#include <optional>

namespace Corvalenta::GrowthEater
{
// Moves the eater by the joystick. Its body, skin and camera grow with the size level.
class GrowthEaterPlayerEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;

    // Raised with the size of the block.
    Event<float> EdibleEaten;
    bool HasMovedSinceLoad = false; // false again once the eating is over
    float SpeedAddonMultiplier = 0; // share that the speed boost adds

    GrowthEaterPlayerVisual& PlayerVisual() const { return *_playerVisual; }
    VirtualCamera& InitialCamera() const { return *_initialCamera; }
    VirtualCamera& PlayerCamera() const { return *_playerCamera; }
    VirtualCamera& BossCamera() const { return *_bossCamera; }

    // Returns when the eater has got its skin. From then on it follows the level's state.
    Task<> Initialize(GrowthEaterSession& session, Wardrobe wardrobe, CancellationToken ct);
    // Puts the selected skin on again, because the avatar has changed.
    void ReloadSkin() { LoadSkin(DestructionToken()).Forget(); }

    void MovementStarted(Vector2 direction);
    void MovementChanged(Vector2 direction) { _movementDirection = direction; }
    void MovementEnded();

    // Moves the eater to the origin, facing the boss.
    void EnterBossFight();
    void PlayerDeadAnimation() { Die().Forget(); }

private:
    Task<> LoadSkin(CancellationToken ct);
    Task<> ChangeSkin();
    Task<> Die();
    void Stop();
    void OnPlayerLevelChange();
    void OnEdibleEaten(float size, bool skipsEffect);

    float _playerMovementSpeed = 0;   // multiplied by the length of a physics step
    float _defaultCameraNearClip = 1; // for an eater of size 1
    Ref<GrowthEaterPlayerVisual> _playerVisual;
    Ref<VirtualCamera> _playerCamera;
    Ref<VirtualCamera> _initialCamera;
    Ref<VirtualCamera> _bossCamera;
    Ref<Animator> _bossCameraAnimation;
    Ref<Node> _bossCameraPivot;
    // The size of the eater above which the camera looks from higher up. No eater grows that large at present.
    float _bossCameraHighAngleTreshold = 20;
    float _damageSoundCooldown = 0.1f; // shortest time between two sounds of eating, in seconds

    Ref<GrowthEaterSession> _session;
    std::optional<Wardrobe> _wardrobe;
    double _lastDamageSoundTime = 0; // when the last sound of eating began
    float _sizeMultiplierByLevel = 1;
    bool _isMoving = false;
    Vector2 _movementDirection{0};
    TweenSlot _growth;
};
}
