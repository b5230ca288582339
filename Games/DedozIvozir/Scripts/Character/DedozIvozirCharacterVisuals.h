#pragma once

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/DedozIvozir/Scripts/Character/IRunContacts.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <memory>
#include <vector>

namespace Corvalenta::DedozIvozir
{
class CollectableVisual;
class DedozIvozirFightAnimator;

// The node that the running camera follows. It swings out with the giant's sideways moves, and then drifts back to the
// middle of the road.
class DedozIvozirCharacterRunCameraTarget final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;

private:
    Ref<Node> _cameraTarget;
    float _recoverSpeed = 0;     // how quickly the node drifts back
    float _changeMultiplier = 0; // how far the node swings out, as a share of the giant's moves
    float _lastCharacterXPosition = 0;
};

// The giant's body: it runs, grows and shows its color, and reports what it touches to `IRunContacts`.
class DedozIvozirCharacterVisuals final : public Component
{
public:
    static constexpr float ROAD_WIDTH = 3; // the width within which the player can steer the giant

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    void HookContacts(IRunContacts& contacts) { _contacts = contacts; }
    void SetupNewAvatar(const Application::IAvatarBehaviour& avatar);
    void ResetCharacterPositionAndAnimation();

    void StartRunningAnimation();
    void EndRunningLogic();
    void EnableMovementInput() { _movementInputEnabled = true; }
    // Moves the giant's target sideways. `amount` is a share of `Screen::SwipeWidth`.
    void AddToTargetPosition(float amount);
    void SetImmortalTime(float seconds);

    void OnPlayerSizeScoreChange(int sizeScore, float visualSizeMultiplier);
    // While the giant is in rage, the new color becomes visible only afterwards.
    void SetColor(PlayColor color);
    void SetRageModeVisuals(bool isOn);
    void PlayerLevelUpEffect();
    void ShowLevelText(bool isShown);

    void OnCollectableCollide(const CollectableVisual& collectable);
    void OnColorGateCollide(PlayColor color);
    void OnSizeColorGateCollide(PlayColor color, int sizeScore);
    std::shared_ptr<CancellationSource> OnWallCollision(PlayColor color, int wallLevel, VirtualCamera& camera);
    void OnTrapCollision(VirtualCamera& camera, DeathSource source);
    void OnRunSegmentCompleted();
    void ResetRightColorWallTrigger() { _triggeredRightColorWall = false; }

    DedozIvozirFightAnimator& FightAnimator() const { return *_fightAnimator; }
    float GetMovementSpeedPerSecond() const { return _forwardMovementSpeed; }
    PlayColor GetColor() const { return _color; }
    // False for the figures that would make the giant shrink.
    bool IsGain(PlayColor color) const { return color == PlayColor::NoColor || color == _color || _rageModeOn; }
    bool IsRunning() const { return _running; }
    bool IsImmortal() const { return _immortal; }
    bool IsRageOn() const { return _rageModeOn; }
    // True while the giant breaks through a wall of his own color.
    bool TriggeredRightColorWall() const { return _triggeredRightColorWall; }

private:
    void Run(float seconds);
    void Paint();
    void ShowShoes();
    void ShowSize();
    void AimAtHim(VirtualCamera& camera) const;
    void SpawnCharacterEffect(const Template<Node>& effect, PlayColor color);

    float _movementUpdateResponsiveness = 0; // how quickly the giant moves sideways to where he is steered
    float _movementSensitivity = 0;          // how many `ROAD_WIDTH` a swipe of `Screen::SwipeWidth` steers him
    float _forwardMovementSpeed = 0;         // units per second
    float _startAcceleration = 0;            // how quickly the giant gets to full speed
    float _turnAnimationSensitivity = 0;     // at 1 the giant looks exactly where he runs, at 0 straight ahead
    Ref<DedozIvozirFightAnimator> _fightAnimator;
    Template<WorldText> _levelIndicatorPrefab;
    Template<Node> _shoePrefab;
    Material _rageModeMaterial;
    Asset<ColorMaterials> _colorMaterials;
    Template<Node> _characterCollectedEffectPrefab;
    Template<Node> _coinCollectedEffectPrefab;
    Template<Node> _sizePlusOneEffect;
    Template<Node> _sizeMinusOneEffect;
    Template<Node> _colorGateEnteredEffectPrefab;
    Template<Node> _rageModeTransitionEffectPrefab;
    Ref<ParticleEmitter> _rageModeParticles;

    Ref<IRunContacts> _contacts;
    Ref<WorldText> _sizeLevelText;
    std::vector<Ref<Renderer>> _meshRenderers;
    std::vector<Ref<Node>> _shoes;
    Vector3 _defaultScale{1};
    float _defaultColliderRadius = 0;
    TweenSlot _scaleTween;
    PlayColor _color{};
    int _lastSizeScore = 0;
    float _immortalTime = 0; // seconds left
    float _targetPositionX = 0;
    float _targetPositionZ = 0;
    float _startSlowDown = 0; // after a start: how much the giant is still below his full speed
    bool _running = false;
    bool _rageModeOn = false;
    bool _movementInputEnabled = false;
    bool _immortal = false;
    bool _hasShoes = false;
    bool _triggeredRightColorWall = false;
};

// Marks the giant's collider, so that the pieces of the road recognize him.
class CharacterCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    // The giant to whom the collider belongs, or null.
    static DedozIvozirCharacterVisuals* GiantOf(const Collider& collider);

private:
    Ref<DedozIvozirCharacterVisuals> _characterVisuals;
};
}
