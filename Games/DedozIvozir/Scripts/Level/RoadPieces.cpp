/*
 * Handles what happens when something touches a piece of the road. The triggers meant for the
 * giant find him through `CharacterCollider::GiantOf` and, apart from the button, lead to a call
 * of one of his methods; the multiplier pieces look for a tag instead and report to the level.
 * Pieces that must react once keep a flag of their own. Colors have to be applied before the run,
 * since `SetColors` and `SetColor` may also correct the stored color or type.
 */
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Tween.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <utility>

namespace Corvalenta::DedozIvozir
{
namespace
{
constexpr const char* OpenTrigger = "Open";

PlayColor AnyColor(Random& random)
{
    return static_cast<PlayColor>(random.Int(1, 5)); // all but `NoColor`
}

std::string StrangerAtGate(const Collider& other)
{
    return "Something collided with collectable didn't have CharacterCollider script! collider game object: " +
           other.GetNode().Name();
}
}

COMPONENT(CollectableVisual, Component, _meshRenderer, _collectableType, _color, Required(_colorMaterials))

void CollectableVisual::OnTriggerEnter(Collider& other)
{
    if (auto* giant = CharacterCollider::GiantOf(other))
    {
        giant->OnCollectableCollide(*this);
        GetNode().SetActive(false);
        return;
    }
    LogWarning("Something collided with collectable that has no CharacterCollider script! collider game object: {}",
               other.GetNode().Name());
}

void CollectableVisual::SetColors()
{
    // The model must be the first child. It is moved back onto the node, because the layout snaps
    // and raises the node and not the model.
    Node& model = GetNode().Child(0);
    model.SetLocalPosition(Vector3{0});
    // This check has to come first: it may turn a gem into a figure, which then needs a material
    // and perhaps a random color below.
    if (_collectableType == CollectableType::Gem)
    {
        CheckGem();
    }
    if (_collectableType != CollectableType::Character)
    {
        return;
    }
    if (_color == PlayColor::NoColor)
    {
        LogError("{} Collectable was set as character but still had no-color assigned to it as if it were "
                 "non-character!\n>>Assigning random color",
                 GetNode().Name());
        _color = AnyColor(GetRandom());
    }
    // The color serves as an index, so color 4 needs at least five materials. With four of them, 4
    // >= 4 ends here before `Of` is called.
    if (static_cast<std::size_t>(_color) >= _colorMaterials->Materials.size())
    {
        LogError("Not enough color materials assigned for collectable {}!\n>> Inactivating the object!",
                 GetNode().Name());
        GetNode().SetActive(false);
        return;
    }
    _meshRenderer->ReplaceMaterial(_colorMaterials->Of(_color));
}

// Settles the contradiction by what the renderer shows. A gem with one of the figure materials
// becomes a figure and keeps its color; otherwise a stored color is dropped and it stays a gem.
void CollectableVisual::CheckGem()
{
    const auto& shown = _meshRenderer->ReplacingMaterial();
    const bool looksLikeFigure = shown && std::ranges::count(_colorMaterials->Materials, *shown) > 0;
    if (!looksLikeFigure && _color == PlayColor::NoColor)
    {
        return;
    }
    LogError("{} Collectable was set as non-character but still had color assigned to it as if it were "
             "character!\n>>Assigning {}",
             GetNode().Name(), looksLikeFigure ? "character type" : "no-color");
    if (looksLikeFigure)
    {
        _collectableType = CollectableType::Character;
    }
    else
    {
        _color = PlayColor::NoColor;
    }
}

DERIVED_FIELDS(GateVisual, Component, _color, Required(_colorMaterials), _renderers)

void GateVisual::SetColor()
{
    // The choice is stored, so that the tint agrees with what `GetColor` returns later.
    if (_color == PlayColor::NoColor)
    {
        LogMissingColor();
        _color = AnyColor(GetRandom());
    }
    for (const Ref<Renderer>& renderer : _renderers)
    {
        renderer->SetTint(_colorMaterials->Of(_color).Tint);
    }
}

Task<> GateVisual::SinkOncePassedBy(Ref<Node> giant)
{
    constexpr float Clearance = 1;
    constexpr float Height = 4.6f;
    // With the gate at z = 20, this waits until the giant is beyond 21. If the reference to him
    // becomes empty first, the condition stays false and the gate stays up.
    co_await WaitUntil([&] { return giant && giant->Position().z > GetNode().Position().z + Clearance; });
    co_await MoveYTo(*this, GetNode().Position().y - Height, 0.25).Eased(Ease::InQuad);
    GetNode().SetActive(false);
}

REGISTER(ColorGateVisual)

void ColorGateVisual::OnTriggerEnter(Collider& other)
{
    if (auto* giant = CharacterCollider::GiantOf(other))
    {
        giant->OnColorGateCollide(GetColor());
        return;
    }
    LogWarning("{}", StrangerAtGate(other));
}

void ColorGateVisual::LogMissingColor() const
{
    LogError("No color assigned to color gate {}! assigning random", GetNode().Name());
}

COMPONENT(SizeColorGateVisual, GateVisual, _sizeScore, _sizeScoreTextMesh)

void SizeColorGateVisual::OnTriggerEnter(Collider& other)
{
    // The flag is set at the first touch, so a second collider of the giant can't score the same
    // gate again.
    if (std::exchange(_passedTrough, true))
    {
        return;
    }
    if (auto* giant = CharacterCollider::GiantOf(other))
    {
        giant->OnSizeColorGateCollide(GetColor(), _sizeScore);
        return;
    }
    LogError("{}", StrangerAtGate(other));
}

// Has to be called when the giant's color changes, or the sign is out of date: a green gate of 5
// shows +5 to a green giant and -5 to one of another color.
void SizeColorGateVisual::OnPlayerColorChange(PlayColor playerColor)
{
    _sizeScoreTextMesh->SetText(fmt::format("{}{}", playerColor == GetColor() ? "+" : "-", _sizeScore));
}

void SizeColorGateVisual::LogMissingColor() const
{
    LogError("No color assigned to size color gate {}! assigning random for runtime", GetNode().Name());
}

COMPONENT(CollisionTrapVisual, Component, _movingAnimator, _collisionCamera, _deathSource, _startAnimationMiddle,
          _reverseAnimation)

void CollisionTrapVisual::OnStart()
{
    // Keep the speed before stopping the animator, since `OnLevelStart` and `OpenTrap` need it and
    // would otherwise get 0.
    _defaultSpeed = _movingAnimator->Speed();
    _movingAnimator->SetSpeed(0);
    if (_startAnimationMiddle)
    {
        _movingAnimator->Play(std::string{_movingAnimator->State()}, 0.5f);
    }
}

// `OnStart` reads the first flag and `OnLevelStart` the second, so each must be set before that
// call to have an effect.
void CollisionTrapVisual::Configure(bool startAnimationMiddle, bool reverseAnimation)
{
    _startAnimationMiddle = startAnimationMiddle;
    _reverseAnimation = reverseAnimation;
}

void CollisionTrapVisual::OnLevelStart()
{
    _movingAnimator->SetSpeed(_reverseAnimation ? -_defaultSpeed : _defaultSpeed);
}

void CollisionTrapVisual::Catch(DedozIvozirCharacterVisuals& giant)
{
    if (giant.IsRageOn())
    {
        OpenTrap();
    }
    giant.OnTrapCollision(*_collisionCamera, _deathSource);
}

void CollisionTrapVisual::OpenTrap()
{
    // A reversed trap runs at a negative speed, but its opening must be played forwards.
    _movingAnimator->SetSpeed(_defaultSpeed);
    _movingAnimator->SetTrigger(OpenTrigger);
}

REGISTER(CollisionTrapCollider)

void CollisionTrapCollider::OnTriggerEnter(Collider& other)
{
    // The flag is set after the other tests pass, so touching the trap while immortal doesn't use
    // it up. It belongs to this collider, so another part of the same trap can still catch him.
    if (auto* giant = CharacterCollider::GiantOf(other); giant && !_collided && !giant->IsImmortal())
    {
        _collided = true;
        GetNode().GetAbove<CollisionTrapVisual>(Search::All)->Catch(*giant);
    }
}

COMPONENT(ButtonCollider, Component, _animator)

void ButtonCollider::OnTriggerEnter(Collider& other)
{
    // The order of the tests matters: asking for the giant first keeps other objects from using up
    // the button.
    if (CharacterCollider::GiantOf(other) && !std::exchange(_collided, true))
    {
        _animator->SetTrigger(OpenTrigger);
    }
}

REGISTER(LevelEndTrigger)

void LevelEndTrigger::OnTriggerEnter(Collider& other)
{
    if (auto* giant = CharacterCollider::GiantOf(other))
    {
        giant->OnRunSegmentCompleted();
        return;
    }
    LogError("CharacterCollider not found from the object that collided with level end trigger! collider: {}",
             other.GetNode().Name());
}

COMPONENT(DistanceMeasurementPiece, Component, _glow, _model, _renderer, _distanceText)

void DistanceMeasurementPiece::OnCreated()
{
    _renderer->GetNode().SetActive(false);
}

void DistanceMeasurementPiece::Setup(Color color, double multiplier, DedozIvozirLevelVisuals& levelVisuals)
{
    _multiplier = static_cast<float>(multiplier);
    _renderer->SetColor(color);
    _renderer->SetTint({_glow, _glow, _glow, 1});
    _distanceText->SetText("X" + MultiplierText(multiplier));
    _distanceText->SetColor(_distanceText->GetColor().WithAlpha(0.5f));
    _levelVisuals = levelVisuals;
}

// The flag is tested last, so a touch by another object or before `Setup` doesn't count as the
// boss's arrival.
void DistanceMeasurementPiece::OnTriggerEnter(Collider& other)
{
    // The boss's body has this tag.
    if (other.GetNode().Tag() != "Player" || !_levelVisuals || std::exchange(_isReached, true))
    {
        return;
    }
    _model->SetLocalPosition({0, -0.5f, 0});
    _renderer->GetNode().SetActive(true);
    TweenValue<Color>(
        *this, [this] { return _distanceText->GetColor(); },
        [this](const Color& color) { _distanceText->SetColor(color); }, Color::White, 0.3);
    LocalJumpTo(*_model, Vector3{0}, 0.2f, 0.3);
    _levelVisuals->SetLastPieceReached(*this);
}
}
