#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Body.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Corvalenta::GrowthEater
{
namespace
{
// Sizes of blocks, as shares of the eater's size.
constexpr float SmallestWithShadow = 0.3f;
constexpr float LargestWithShadow = 5;
constexpr float SmallestWithOutline = 0.15f;
constexpr float SmallestWithEffects = 0.1f; // anything smaller is in the eater's mouth at once

// A share of the eater's size. The camera moves back as he grows, so all outlines look equally wide.
constexpr float OutlineWidth = 0.04f;

constexpr float TurnSpeed = 300; // of a block that runs away, in degrees per second
}

COMPONENT(GrowthEaterEdibleBlock, Component, _disablePhysics, _disableCollider, _scaleAddon, _scaleOverride,
          _escapeFromPlayer, _escapeDistance, _calmDistance, _escapeSpeed, Optional(_animator), _moveAnimationBoolName,
          Optional(_preSetRenderer))

bool GrowthEaterEdibleBlock::Initialize(const GrowthEaterLevelConfig& level, GrowthEaterPlayerVisual& player)
{
    _levelConfig = &level;
    _player = player;
    _collider = Get<Collider>();
    if (!_collider || !ShownRenderer())
    {
        LogError("{}{}, destroying...", _collider ? "No mesh filter on object " : "No collider on object ",
                 GetNode().Name());
        Destroy(GetNode());
        return false;
    }
    // Uses the events of the collider: the node reports solid contacts only while it has a body.
    constexpr bool isSolid = true;
    _collider->Contacts().Begin.Subscribe(this, [this](const Contact& contact) { OnTouch(contact.Other, isSolid); });
    _collider->Contacts().Enter.Subscribe(this, [this](Collider* other) { OnTouch(*other, !isSolid); });
    return true;
}

Renderer* GrowthEaterEdibleBlock::ShownRenderer() const
{
    return _preSetRenderer ? _preSetRenderer.Get() : Get<Renderer>();
}

float GrowthEaterEdibleBlock::Size() const
{
    // The division by 3 makes the size of a cube the length of its edge.
    return _scaleOverride > 0 ? _scaleOverride : BoundsSize() / 3 * glm::length(GetNode().LocalScale()) + _scaleAddon;
}

float GrowthEaterEdibleBlock::BoundsSize() const
{
    const Renderer* const renderer = ShownRenderer();
    return renderer ? glm::length((IsPredefined() ? renderer->WorldBounds() : renderer->LocalBounds()).Size()) : 1;
}

bool GrowthEaterEdibleBlock::CanBeStar() const
{
    return Size() <= 40 * _levelConfig->SizeFactor;
}

void GrowthEaterEdibleBlock::OnPlayerSizeChange(float playerSize)
{
    _playerSize = playerSize;
    if (!_eaten)
    {
        ToggleEdible(Size() <= playerSize);
    }
    const float ratio = Size() / playerSize;
    ShownRenderer()->SetCastsShadow(ratio >= SmallestWithShadow && ratio <= LargestWithShadow);
    UpdateOutline();
}

void GrowthEaterEdibleBlock::ToggleEdible(bool isEdible)
{
    _edible = isEdible;
    const bool isTrigger = _disableCollider || isEdible;
    // A trigger with a body that is not kinematic would fall through the ground.
    if (Body* const body = Get<Body>(); body && isTrigger && !body->IsKinematic())
    {
        body->SetKinematic(true);
        DropToGround();
    }
    _collider->SetTrigger(isTrigger);
    if (isEdible && _escapeFromPlayer)
    {
        if (!_animator)
        {
            _animator = GetNode().GetBelow<Animator>(Search::Active);
        }
        // Each size level of the eater starts another one of these tasks, which makes the block faster, so that it
        // keeps up with him.
        WatchPlayerDistance().Forget();
    }
}

// Lets the block fall to the ground. Without its own physics it would stay in the air, out of reach.
void GrowthEaterEdibleBlock::DropToGround()
{
    if (const float height = ShownRenderer()->WorldBounds().Min().y; height > 0.05f)
    {
        _drop = MoveYTo(*this, GetNode().Position().y - height, 0.25).Eased(Ease::InQuad);
    }
}

void GrowthEaterEdibleBlock::SetInPlayerHighlightSphere(bool isInside)
{
    _isInPlayerHighlightSphere = isInside;
    UpdateOutline();
}

void GrowthEaterEdibleBlock::UpdateOutline()
{
    const bool isOutlined =
        _isInPlayerHighlightSphere && _edible && !_eaten && Size() >= SmallestWithOutline * _playerSize;
    ShownRenderer()->SetOutline(isOutlined ? OutlineWidth * _playerSize : 0);
}

void GrowthEaterEdibleBlock::OnTouch(const Collider& other, bool isSolid)
{
    if (_eaten || !other.Get<GrowthEaterPlayerVisual>())
    {
        return;
    }
    if (_edible)
    {
        FlyToPlayer().Forget();
    }
    else if (isSolid && !_disablePhysics && !std::exchange(_wasPushed, true))
    {
        Body& body = GetNode().GetOrAdd<Body>();
        BodySettings settings = body.Settings();
        settings.Mass = std::pow(_levelConfig->MassRelationToSizePow, Size());
        body.SetSettings(settings);
        TouchStack();
    }
}

void GrowthEaterEdibleBlock::JoinStack(GrowthEaterEdibleStack& stack)
{
    _stack = stack;
}

void GrowthEaterEdibleBlock::TouchStack()
{
    if (_stack)
    {
        _stack->StackTouched(*this);
    }
}

void GrowthEaterEdibleBlock::Release(float extraDrag)
{
    _collider->SetTrigger(false);
    Body& body = GetNode().GetOrAdd<Body>();
    BodySettings settings = body.Settings();
    settings.IsKinematic = false;
    settings.Drag += extraDrag;
    body.SetSettings(settings);
}

Task<> GrowthEaterEdibleBlock::FlyToPlayer()
{
    _eaten = true;
    _drop.Kill();
    _collider->SetEnabled(false);
    if (Body* const body = Get<Body>())
    {
        Destroy(*body);
    }
    UpdateOutline();
    TouchStack();
    _player->StartEatAnimation();

    // The block flies to the mouth without becoming its child, because the skin may be replaced during the flight.
    const float size = Size();
    const auto fly = [this, start = GetNode().Position(), scale = GetNode().LocalScale()](const float& share)
    {
        GetNode().SetPosition(_player ? Lerp(start, _player->EatPoint(), share) : start);
        GetNode().SetLocalScale(Lerp(scale, scale * 0.4f, share));
    };
    const bool skipsEffects = size < SmallestWithEffects * _playerSize;
    if (!skipsEffects)
    {
        co_await TweenValue<float>(*this, [] { return 0.0f; }, fly, 1.0f, 0.2).Eased(Ease::Linear);
    }
    if (_player)
    {
        _player->EdibleEaten.Raise(size, skipsEffects);
        Swallowed.Raise();
    }
}

bool GrowthEaterEdibleBlock::IsChasedWithin(float distance) const
{
    return !_eaten && _player && glm::distance(GetNode().Position(), _player->GetNode().Position()) < distance;
}

Task<> GrowthEaterEdibleBlock::WatchPlayerDistance()
{
    while (!_eaten)
    {
        // An escape from an eater beyond `_calmDistance` ends at once. Without the `min`, this loop might never wait.
        if (IsChasedWithin(std::min(_escapeDistance, _calmDistance)))
        {
            co_await EscapeFromPlayer();
        }
        else
        {
            co_await Delay(0.2);
        }
    }
}

Task<> GrowthEaterEdibleBlock::EscapeFromPlayer()
{
    const auto setMoving = [this](bool isMoving)
    {
        if (_animator)
        {
            _animator->SetFlag(_moveAnimationBoolName, isMoving);
        }
    };
    setMoving(true);
    while (IsChasedWithin(_calmDistance))
    {
        Node& node = GetNode();
        const Vector3 away = WithY(node.Position() - _player->GetNode().Position(), 0);
        node.SetPosition(MoveTowards(node.Position(), node.Position() + away, _escapeSpeed * DeltaTime()));
        node.SetRotation(RotateTowards(node.Rotation(), LookRotation(away), TurnSpeed * DeltaTime()));
        co_await NextFrame();
    }
    setMoving(false);
}

COMPONENT(GrowthEaterEdibleStack, Component, _rigidbodyDrag, _activationInterval)

Task<> GrowthEaterEdibleStack::FindEatables()
{
    // The level's engine makes blocks of plain models, but only when the whole map has been loaded.
    co_await Delay(0.5);
    for (GrowthEaterEdibleBlock* block : GetNode().GetAllBelow<GrowthEaterEdibleBlock>(Search::Active))
    {
        block->JoinStack(*this);
        _blocks.emplace_back(block);
    }
    std::ranges::stable_sort(_blocks, {}, [](const auto& block) { return block->GetNode().Position().y; });
}

void GrowthEaterEdibleStack::StackTouched(GrowthEaterEdibleBlock& block)
{
    if (!std::exchange(_activated, true))
    {
        Activate(block).Forget();
    }
}

Task<> GrowthEaterEdibleStack::Activate(Ref<GrowthEaterEdibleBlock> touched)
{
    for (const Ref<GrowthEaterEdibleBlock>& block : _blocks)
    {
        if (block && block != touched && !block->IsEaten())
        {
            block->Release(_rigidbodyDrag);
            co_await Delay(_activationInterval);
        }
    }
}
}
