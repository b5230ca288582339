/*
 * Builds a wall out of bricks and breaks it in a short slow motion when a fighter runs into it.
 * The giant breaks the walls of the running road and is given their color, level and camera; the
 * boss breaks those of the score road, which is reported to the level. The walls share one clock,
 * so the level's `LastBrokenWall` settles which of them may change it: the one broken last takes
 * over, and earlier ones leave the clock alone.
 */
#include "Games/DedozIvozir/Scripts/Level/WallVisual.h"

#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"
#include "Utils/Scope.h"

#include <fmt/format.h>

#include <cmath>
#include <utility>

namespace Corvalenta::DedozIvozir
{
namespace
{
constexpr float SlowestPace = 0.2f; // the lowest time scale
constexpr float Joint = 0.03f;      // the gap between bricks
constexpr float ExplosionRadius = 4;
constexpr double SecondsToFall = 3; // after which the bricks lie still for good
}

REGISTER(BossCollider)

COMPONENT(WallVisual, Component, _scoreRoadWall, _color, _wallLevel, _wallLevelText, Required(_colorMaterials), _camera,
          _brick, _brickSize, _columns, _rows)

void WallVisual::OnCreated()
{
    for (int row = 0; row < _rows; ++row)
    {
        // Shift the joints from row to row, as in a real wall: the outer bricks are long and short in turn.
        const float shift = row % 2 == 0 ? 0.25f : -0.25f;
        for (int column = 0; column < _columns; ++column)
        {
            // With four columns, an even row has its edges at 0, 1.25, 2.25, 3.25 and 4, an odd
            // one at 0, 0.75, 1.75, 2.75 and 4. The ends stay fixed, so the rows are equally wide.
            const float left = column == 0 ? 0 : column + shift;
            const float right = column + 1 == _columns ? _columns : column + 1 + shift;
            const Vector3 place = Vector3{(left + right - _columns) / 2, row + 0.5f, 0} * _brickSize;
            Body& brick = _brick.Instantiate(GetNode(), {GetNode().ToWorldPoint(place), GetNode().Rotation()});
            brick.GetNode().SetLocalScale(Vector3{right - left, 1, 1} * _brickSize - Joint);
            _rigidbodies.emplace_back(brick);
        }
    }
    if (_scoreRoadWall)
    {
        // The layout of the running road does this for all other walls.
        SetColors();
    }
}

void WallVisual::OnStart()
{
    // The slowed steps are derived from this length, so it has to be read while time runs at its
    // normal pace.
    _defaultFixedDeltaTime = GetClock().FixedStepLength();
}

void WallVisual::Configure(PlayColor color, int wallLevel)
{
    _color = color;
    _wallLevel = wallLevel;
}

void WallVisual::SetColors()
{
    _wallLevelText->GetNode().SetActive(!_scoreRoadWall && _color == PlayColor::NoColor);
    _wallLevelText->SetText(fmt::format("Lv. {}", _wallLevel + 1));
    for (const Ref<Body>& brick : _rigidbodies)
    {
        brick->Get<MeshRenderer>()->SetColor(_colorMaterials->Of(_color).Tint);
    }
}

void WallVisual::OnTriggerEnter(Collider& other)
{
    if (_collided)
    {
        return;
    }
    if (auto* giant = CharacterCollider::GiantOf(other); giant && !_scoreRoadWall)
    {
        MeetGiant(*giant, other.GetNode());
    }
    else if (_scoreRoadWall && other.Get<BossCollider>())
    {
        _collided = true;
        GetNode().GetAbove<DedozIvozirLevelVisuals>(Search::All)->InvokeScoreWallCollision(*_camera, other.GetNode());
        BreakWall(other.GetNode()).Forget();
    }
}

void WallVisual::MeetGiant(DedozIvozirCharacterVisuals& giant, Node& body)
{
    _wallLevelText->GetNode().SetActive(false);
    // An immortal giant breaks the wall without being told. `_characterVisuals` then stays unset,
    // so the slowdown has no giant to reset and doesn't touch `_customCt`.
    if (!giant.IsImmortal())
    {
        _collided = true;
        _characterVisuals = giant;
        _customCt = giant.OnWallCollision(_color, _wallLevel, *_camera);
    }
    BreakWall(body).Forget();
}

Task<> WallVisual::BreakWall(Ref<Node> player)
{
    for (const Ref<Body>& brick : _rigidbodies)
    {
        // A kinematic body isn't moved by its velocity, so this has to come first.
        brick->SetKinematic(false);
        // Push the bricks away by hand, hardest right before the fighter. They don't collide with him, because that
        // would stop him.
        const Vector3 away = brick->GetNode().Position() - player->Position();
        // On the running road, a brick straight ahead gets 9, and one 2 units to the side gets 9 /
        // 2 = 4.5.
        const float push = (_scoreRoadWall ? 14 : 9) / (1 + std::abs(away.x) / 2);
        brick->SetVelocity(Vector3{away.x * 2, 2.5f, push} + GetRandom().InSphere() * 2.0f);
        brick->SetAngularVelocity(GetRandom().InSphere() * 400.0f);
    }
    co_await SlowDown(player);
    co_await Delay(SecondsToFall);
    for (const Ref<Body>& brick : _rigidbodies)
    {
        brick->SetKinematic(true);
    }
}

Task<> WallVisual::SlowDown(Ref<Node> player)
{
    if (std::exchange(_slowedDown, true))
    {
        co_return;
    }
    auto& level = *GetNode().GetAbove<DedozIvozirLevelVisuals>(Search::All);
    level.LastBrokenWall = *this;
    // The scope also ends if the wall is destroyed while it waits, so it must not use the wall itself.
    const Utils::Scope restore{[level = Ref{level}, wall = Ref{*this}, &clock = GetClock(),
                                step = _defaultFixedDeltaTime, giant = _characterVisuals, color = _color]
                               {
                                   // If another wall has broken meanwhile, the clock is now its
                                   // concern, and resetting it would cut short that wall's slow
                                   // motion.
                                   if (!level || level->LastBrokenWall == wall)
                                   {
                                       clock.SetTimeScale(1);
                                       clock.SetFixedStepLength(step);
                                   }
                                   if (giant && giant->GetColor() == color)
                                   {
                                       giant->ResetRightColorWallTrigger();
                                   }
                               }};

    for (const Tween slowing = ChangePace(level, SlowestPace, 0.3); slowing.IsActive();)
    {
        if (IsPassedThroughNeighbor())
        {
            _customCt->Cancel();
        }
        co_await NextFrame();
    }
    for (const Ref<Body>& brick : _rigidbodies)
    {
        brick->AddExplosion(_scoreRoadWall ? 2000 : 300, player->Position(), ExplosionRadius);
    }
    co_await ChangePace(level, 1, 0.2);
    _slowedDown = false;
}

// The physics step shrinks with the pace, so that about as many steps run per real second and the
// motion stays smooth: a step of 0.02 at a pace of 0.2 becomes 0.004. The start value comes from
// the clock, so a wall that takes over continues from the present pace.
Tween WallVisual::ChangePace(const DedozIvozirLevelVisuals& level, float to, double seconds)
{
    const auto getPace = [] { return static_cast<float>(GetClock().TimeScale()); };
    const auto setPace = [this, &level](const float& pace)
    {
        if (level.LastBrokenWall == this)
        {
            GetClock().SetTimeScale(pace);
            GetClock().SetFixedStepLength(_defaultFixedDeltaTime * pace);
        }
    };
    return TweenValue<float>(*this, getPace, setPace, to, seconds);
}

// Tells whether the giant has triggered a wall of his own color while this one has another. If a
// green giant touches a green and a red wall together, the red one learns of it here and cancels
// what it got from `OnWallCollision`.
bool WallVisual::IsPassedThroughNeighbor() const
{
    return _color != PlayColor::NoColor && _characterVisuals && _characterVisuals->TriggeredRightColorWall() &&
           _characterVisuals->GetColor() != _color;
}
}
