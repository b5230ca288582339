/*
 * Gives people their behaviour in the sea, on a raft and on the jump ashore, on top of the motions
 * that the base class makes. The base class calls the hooks `OnSpawn`, `OnRespawn`,
 * `OnRespawnHitWater`, `OnSurfaced` and `OnPickUp`, which send signals to the animator, start or
 * stop the swimming and set the property that the waypoint target was given. After a person thrown
 * overboard has surfaced, `Swim` chooses a stroke and the end of that stroke calls `Swim` again,
 * until `OnPickUp` kills it. Signals to the model pass through `FindAnimator`, which fits out a
 * new model before its first signal.
 */
#include "Games/RiviRuzozu/Scripts/Resource/CharacterResourceBehaviour.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Application/Scripts/Avatars/OutlineEffect.h"
#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Animation/AnimatorTable.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RiviRuzozu/Scripts/Level/IHomeIsland.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

#include <algorithm>

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr float EdgeMargin = 2; // how far inside the border a swimmer stops if he was thrown beyond it
constexpr float RetreatDistance = 3;
constexpr float SightOfRaft = 10;
// A stroke of this length takes 2 seconds, so a swimmer makes 0.15 units a second and would need
// over a minute for 10 units. The raft has to come to him.
constexpr float StrokeTowardsRaft = 0.3f;
constexpr float OutlineShade = 0.4f; // how much darker the outline is than the body
constexpr int OutlineWidth = 4;      // in hundredths of a unit

constexpr const char* RowingFlag = "harvesting"; // called so because people harvest in other games
}

// Would react to the blows in an avatar's animations. Nobody strikes on a raft, so nothing calls `Attack`.
class AvatarAnimationEventCatcher final : public Component
{
public:
    void Attack() {}
};

REGISTER(AvatarAnimationEventCatcher)
REGISTER(NoSwimZone)
COMPONENT(CharacterResourceBehaviour, ResourceBehaviour, _mainCharacterMaterial, _meshRenderer, _matchingRenderers,
          _outline, _splashEffect, _homecomingEffect, _waypointGuideTarget, _modelParent, _table, _paddle)

void CharacterResourceBehaviour::OnCreated()
{
    // The target gets the property itself, so the hooks below need only set it.
    _waypointGuideTarget->Setup(_isReadyToBeRescued);
}

// Only stores both values; the first stroke comes when the person surfaces after a `Respawn`.
// Without an area he has no border to keep to.
void CharacterResourceBehaviour::SetupSwimming(Ref<IRaft> playerRaft, std::optional<Rect> levelArea)
{
    _playerRaft = std::move(playerRaft);
    _levelArea = levelArea;
}

// The flag makes later calls of `SetCharacterMaterial` leave the body alone. From here on the
// avatar may replace the model, which empties the `Ref`s to its renderers and animator.
void CharacterResourceBehaviour::SetAsMainCharacter()
{
    _isMainCharacter = true;
    Wear(_mainCharacterMaterial);
    _modelParent->SetLocalScale(1);

    auto& visuals = GetNode().Add<Application::PlayerCharacterVisuals>();
    visuals.SetCharacterContainer(*_modelParent);
    _playerCharacterVisuals = visuals;
}

// The main character keeps his own material whatever colour the crew gets, but his outline is
// still set here, from his own tint.
void CharacterResourceBehaviour::SetCharacterMaterial(const Material& material)
{
    if (!_isMainCharacter)
    {
        Wear(material);
    }
    if (_meshRenderer && _outline)
    {
        const Color body = (_isMainCharacter ? _mainCharacterMaterial : material).Tint;
        // Darkens one channel and stops at 0: 0.9 becomes 0.5, and 0.3 becomes 0 rather than
        // negative.
        const auto shade = [](float part) { return std::max(part - OutlineShade, 0.0f); };
        _outline->Apply({.OutlineColor = {shade(body.R), shade(body.G), shade(body.B), shade(body.A)},
                         .OutlineWidth = OutlineWidth});
    }
}

void CharacterResourceBehaviour::StartRowingAtAngle(float yaw)
{
    GetNode().SetRotation(FromEuler(0, yaw, 0));
    SetFlag(RowingFlag, true);
}

void CharacterResourceBehaviour::StopRowingAnimation()
{
    SetFlag(RowingFlag, false);
}

void CharacterResourceBehaviour::JumpToIsland(const IHomeIsland& island)
{
    // A swimmer who is still leaping aboard counts as rescued only when that leap ends. End it, but go on from where he
    // is in the air.
    const Vector3 start = Position();
    FinishMotion();
    GetNode().SetPosition(start);
    GetNode().SetParent(&island.JumpPoint());
    SetMotion(JumpTo(*this, island.JumpPoint().Position(), 3, 0.5)
                  .OnDone(
                      [this]
                      {
                          // The effect gets no parent, so it outlives the person, whose node goes
                          // in the next step.
                          _homecomingEffect.Instantiate(nullptr, {Position()});
                          Destroy(GetNode());
                      }));
}

// Reached through `SpawnOnWater` only, so crew who are created in place neither swim nor call for
// rescue. It starts no stroke: he stays where he is until he is moved.
void CharacterResourceBehaviour::OnSpawn()
{
    Trigger("Swim");
    _isReadyToBeRescued.Set(true);
}

// Runs as he leaves the raft. He may have been rowing, so that flag must go first. He asks for
// rescue from now on, though his collider stays off until he has surfaced.
void CharacterResourceBehaviour::OnRespawn()
{
    StopRowingAnimation();
    SetFlag("Dead", true);
    _isReadyToBeRescued.Set(true);
}

// Ends the pose of the flight. The splash is put at height 0, because the update that notices the
// water may find him a little below it.
void CharacterResourceBehaviour::OnRespawnHitWater()
{
    _splashEffect.Instantiate(nullptr, {WithY(Position(), 0)});
    SetFlag("Dead", false);
    Trigger("Swim");
}

// The stroke writes his place in the world in each update. If it went on, it would pull against
// the leap aboard, and its end would start the next one.
void CharacterResourceBehaviour::OnPickUp()
{
    _stroke.Kill();
    PlayIdleAnimation();
    _isReadyToBeRescued.Set(false);
}

// The cases are tried in this order, so coming back into the level goes before leaving a no-swim
// zone, and both go before the raft.
void CharacterResourceBehaviour::Swim(Vector3 direction)
{
    // The number in each `SwimTo` is how many seconds that stroke takes.
    const Vector2 place = ToSea(Position());
    if (_levelArea && !_levelArea->Contains(place))
    {
        // With an area from 0 to 50, a swimmer at 53 heads for 48, and a coordinate that is
        // already between 2 and 48 stays as it is. The area must measure at least 4 units each
        // way, since a clamp needs its lower limit not to exceed the upper.
        SwimTo(glm::clamp(place, _levelArea->Min + EdgeMargin, _levelArea->Max() - EdgeMargin), 4, direction);
    }
    else if (IsInNoSwimZone())
    {
        // Passes on the same `direction`, so if he is still in the zone after this stroke, the
        // next one takes him further back the same way.
        SwimTo(place - RetreatDistance * ToSea(direction), 3, direction);
    }
    else if (_playerRaft)
    {
        const Vector3 way = FromSea(_playerRaft->Position()) - Position();
        if (glm::length(way) < SightOfRaft)
        {
            // The way to the raft becomes his new direction. If it leads him into a no-swim zone,
            // he retreats from there away from the raft.
            SwimTo(place + StrokeTowardsRaft * ToSea(Normalized(way)), 2, Normalized(way));
        }
        else
        {
            // The target is his own place, so this is just a wait of 3 seconds before he looks
            // again. A raft at exactly 10 units is still out of sight. Without a raft no case
            // applies, no stroke is started, and the swimming ends.
            SwimTo(place, 3, direction);
        }
    }
}

void CharacterResourceBehaviour::SwimTo(Vector2 target, double seconds, Vector3 direction)
{
    const auto get = [this] { return ToSea(Position()); };
    const auto set = [this](const Vector2& place) { GetNode().SetPosition(FromSea(place, Position().y)); };
    _stroke = TweenValue(*this, get, set, target, seconds).OnDone([this, direction] { Swim(direction); });
}

bool CharacterResourceBehaviour::IsInNoSwimZone() const
{
    // Looks straight down from 10 units above him. All hits are needed, not just the first,
    // because other colliders such as his own may lie above the zone's. Triggers are included so
    // that a zone need not be solid.
    const Ray probe{Position() + 10.0f * Axis::Up, -Axis::Up};
    return std::ranges::any_of(Physics::Current().RaycastAll(probe, Physics::Endless, {.IncludesTriggers = true}),
                               [](const QueryHit& hit) { return hit.GetNode().Get<NoSwimZone>() != nullptr; });
}

// The renderers belong to one model and vanish together, so the check of the first also covers the
// others.
void CharacterResourceBehaviour::Wear(const Material& material)
{
    if (!_meshRenderer)
    {
        return;
    }
    _meshRenderer->ReplaceMaterial(material);
    for (const Ref<Renderer>& renderer : _matchingRenderers)
    {
        renderer->ReplaceMaterial(material);
    }
}

// Looks below the model's parent only while `_animator` is empty, which is at first and again
// after the avatar has replaced the model. A newly found model gets its event catcher, paddle and
// table once, before the caller sends it anything.
Animator* CharacterResourceBehaviour::FindAnimator()
{
    if (!_animator && (_animator = _modelParent->GetBelow<Animator>(Search::Active)))
    {
        Node& model = _animator->GetNode();
        model.GetOrAdd<AvatarAnimationEventCatcher>();
        _paddle.Instantiate(model);
        _animator->SetTable(*_table);
    }
    return _animator.Get();
}

void CharacterResourceBehaviour::Trigger(std::string_view name)
{
    if (Animator* const animator = FindAnimator())
    {
        animator->SetTrigger(name);
    }
}

// Without a model the flag is dropped, not kept for the next model. The same holds for `Trigger`.
void CharacterResourceBehaviour::SetFlag(std::string_view name, bool value)
{
    if (Animator* const animator = FindAnimator())
    {
        animator->SetFlag(name, value);
    }
}
}
