#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Reactive/Property.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceBehaviour.h"

#include <vector>

namespace Corvalenta
{
class Animator;
class Renderer;
struct AnimatorTable;
}

namespace Corvalenta::Application
{
class OutlineEffect;
}

namespace Corvalenta::RiviRuzozu
{
// Marks the collider on its node as water that swimmers keep out of, such as a shoal.
class NoSwimZone final : public Component
{
};

class CharacterResourceBehaviour final : public ResourceBehaviour, public ICharacterResource
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    bool IsMainCharacter() const override { return _isMainCharacter; }
    Shared::IWaypointGuideTarget& WaypointTarget() const override { return *_waypointGuideTarget; }
    Application::ICharacterVisuals* GetPlayerCharacterVisuals() const override { return _playerCharacterVisuals.Get(); }

    void SetupSwimming(Ref<IRaft> playerRaft, std::optional<Rect> levelArea) override;
    void SetAsMainCharacter() override;
    void SetCharacterMaterial(const Material& material) override;
    void StartRowingAtAngle(float yaw) override;
    void StopRowingAnimation() override;
    void JumpToIsland(const IHomeIsland& island) override;

    void PlayIdleAnimation() { Trigger("Reset"); }

private:
    void OnSpawn() override;
    void OnRespawn() override;
    void OnRespawnHitWater() override;
    void OnSurfaced(Vector3 direction) override { Swim(direction); }
    void OnPickUp() override;

    // Lets the person swim back into the level, out of a no-swim zone (against `direction`, which has brought him
    // there), or a little towards the player's raft if it is near. Then decides anew, until he is picked up or that
    // raft has sunk.
    void Swim(Vector3 direction);
    void SwimTo(Vector2 target, double seconds, Vector3 direction);
    bool IsInNoSwimZone() const;

    void Wear(const Material& material);
    // The animator of the current model, or null if there is none yet.
    Animator* FindAnimator();
    void Trigger(std::string_view name);
    void SetFlag(std::string_view name, bool value);

    Material _mainCharacterMaterial;
    // `_meshRenderer`, `_matchingRenderers`, `_outline` and `_animator` belong to the model, and become empty when the
    // player's avatar replaces it.
    Ref<Renderer> _meshRenderer;
    std::vector<Ref<Renderer>> _matchingRenderers; // get the body's material too
    Ref<Application::OutlineEffect> _outline;
    Template<Node> _splashEffect;
    Template<Node> _homecomingEffect;
    Ref<Shared::IWaypointGuideTarget> _waypointGuideTarget;
    Ref<Node> _modelParent;
    // Each new model gets this table and a paddle.
    Asset<AnimatorTable> _table;
    Template<Node> _paddle;

    Property<bool> _isReadyToBeRescued{false};
    Ref<Application::ICharacterVisuals> _playerCharacterVisuals;
    bool _isMainCharacter = false;
    std::optional<Rect> _levelArea;
    Ref<IRaft> _playerRaft;
    Ref<Animator> _animator;
    // Moves the swimmer along the surface only, so that `PushDown` can move him under water at the same time.
    TweenSlot _stroke;
};
}
