/*
 * Drives a `Player` through matches by reading the scenes and turning places into steering. The
 * static helpers look up the arena and the fighters anew at each call, and those that use the
 * current level need a match that has begun. `Fight` and `FightCarelessly` repeat one cycle until
 * the match is over: look at the places, choose a heading, steer, and let a moment pass.
 * `RideWalkway` goes through stages instead, and steers in each until its condition no longer
 * holds. All planning is flat, with heights set to 0.
 */
#include "Games/RoziRuriz/Testing/Roller.h"

#include "Engine/Physics/Physics.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/Time/Clock.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr float WalkwayStart = 4.6f; // from its middle to where somebody stands who wants to cross it
constexpr LayerMask Ice = 1u << 8;   // the physics layer of floes and walkways

// For `Roller::Fight`:
constexpr float SizeToFight = 2.4f; // with a smaller ball, the player keeps away from rivals and lava
// Between 2.4 and 3 the player neither keeps away nor launches, but goes on pushing the ball
// towards the rival.
constexpr float SizeToLaunch = 3;
constexpr float LaunchDistance = 4.5f;
constexpr float LargestAimingError = 8; // degrees

Vector3 PlaceOf(const Component& thing)
{
    return WithY(thing.GetNode().Position(), 0);
}

// The floe or walkway there, or null.
const Node* FindIce(Vector3 place)
{
    // The ray starts 1 above the place and is 1.05 long, so it ends 0.05 below it. Ice that has
    // sunk deeper is no longer found.
    const auto hit = Physics::Current().Raycast({place + Axis::Up, -Axis::Up}, 1.05f, {.Layers = Ice});
    return hit ? &hit->GetNode() : nullptr;
}

bool IsSafe(Vector3 place)
{
    const Node* ice = FindIce(place);
    // Ice without a `RoziRurizLevelPiece` is as unsafe as open water.
    const auto* floe = ice ? ice->Get<RoziRurizLevelPiece>() : nullptr;
    return floe && !floe->IsFlashing();
}

template <class T>
T* Nearest(const std::vector<T*>& things, Vector3 place)
{
    // An empty list yields the end iterator, hence null. Of equally near things the first wins.
    const auto nearest =
        std::ranges::min_element(things, {}, [&](const T* thing) { return glm::distance(PlaceOf(*thing), place); });
    return nearest == things.end() ? nullptr : *nearest;
}

// The heading nearest to `wanted` that leads over safe floes.
Vector3 SafeHeading(Vector3 place, Vector3 wanted)
{
    // The turns are sorted by size, so the first one that passes deviates least from the wish.
    for (const float turn : {0.0f, 45.0f, -45.0f, 90.0f, -90.0f, 135.0f, -135.0f, 180.0f})
    {
        const Vector3 heading = DirectionOfYaw(Yaw(wanted) + turn);
        if (IsSafe(place + heading * 0.7f) && IsSafe(place + heading * 1.6f))
        {
            return heading;
        }
    }
    return Normalized(PlaceOf(*Roller::Arena().CurrentLevel()->GetNearestCollider(place)) - place);
}

// The way to somebody on the other side of a lava walkway: first to its near end, then straight across. Zero if there
// is no lava between the two places.
Vector3 WayAcrossLava(Vector3 place, Vector3 goal)
{
    auto walkways = FindAllInScenes<LavaWalkway>(Search::Active);
    // The product is positive if both places lie on the same side of the walkway. With the walkway
    // at z = 0, -3 and 5 give -15, which keeps it, and -3 and -5 give 15, which drops it.
    std::erase_if(walkways, [&](const LavaWalkway* walkway)
                  { return (PlaceOf(*walkway).z - place.z) * (PlaceOf(*walkway).z - goal.z) > 0; });
    const LavaWalkway* walkway = Nearest(walkways, place);
    if (!walkway)
    {
        return Vector3(0);
    }
    const Vector3 middle = PlaceOf(*walkway);
    const Vector3 nearEnd = middle + Axis::Forward * std::copysign(WalkwayStart, place.z - middle.z);
    // More than 0.5 beside the axis he makes for the near end first, since a straight line to the
    // middle would miss the entrance.
    return Normalized((std::abs(place.x - middle.x) > 0.5f ? nearEnd : middle) - place);
}
}

RoziRurizerEngine& Roller::Arena()
{
    return RequireInScenes<RoziRurizerEngine>(Search::All);
}

RoziRurizCharacter& Roller::Own()
{
    const auto fighters = FindAllInScenes<RoziRurizCharacter>(Search::All);
    return **std::ranges::find(fighters, false, &RoziRurizCharacter::IsNPC);
}

std::vector<RoziRurizCharacter*> Roller::Rivals()
{
    // The player is not filtered out here, so this relies on his node lying outside the level's.
    auto fighters = Arena().CurrentLevel()->GetNode().GetAllBelow<RoziRurizCharacter>(Search::All);
    std::erase_if(fighters, [](const RoziRurizCharacter* fighter) { return fighter->IsOut(); });
    return fighters;
}

std::string Roller::LevelName()
{
    return Arena().CurrentLevel()->GetNode().Name();
}

void Roller::StartMatch()
{
    _player.AwaitShown(StartButton, 30);
    _player.Tap(StartButton);
    _player.Await([] { return Arena().CurrentLevel() != nullptr; }, "the match has begun");
}

bool Roller::Fight()
{
    const RoziRurizerEngine& arena = Arena();
    const RoziRurizCharacter& own = Own();
    const double end = _player.GetEngine().GetClock().Now() + 180;
    while (!arena.MatchOver())
    {
        if (_player.GetEngine().GetClock().Now() > end)
        {
            throw PlayerError{"the match does not end"};
        }
        const Vector3 place = PlaceOf(own);
        const RoziRurizCharacter& rival = *Nearest(Rivals(), place);
        const float distance = glm::distance(PlaceOf(rival), place);
        // At a distance of 3 this is 0.25 seconds. From 4.8 on it stays at 0.4.
        const float lead = std::min(distance / 12, 0.4f); // seconds by which the player aims ahead
        const Vector3 aim = PlaceOf(rival) + WithY(rival.Get<Body>()->Velocity(), 0) * lead - place;
        const float size = own.MyBall() ? own.MyBall()->Size() : 0;
        if (size > SizeToLaunch && distance < LaunchDistance &&
            Angle(own.GetNode().Forward(), aim) < LargestAimingError && !rival.IsFlying())
        {
            _player.Stand(0.1);
            continue;
        }
        const bool keepsAway = size < SizeToFight && distance < 5;
        const Vector3 wayAcrossLava = size > SizeToFight ? WayAcrossLava(place, PlaceOf(rival)) : Vector3(0);
        // The order matters: in flight he steers back to the origin, whatever lies below, and a
        // way across lava is taken without the probing of `SafeHeading`. With size 2 and a rival 4
        // away, he heads away from the rival.
        const Vector3 heading = own.IsFlying()                ? Normalized(-place)
                                : wayAcrossLava != Vector3(0) ? wayAcrossLava
                                                              : SafeHeading(place, keepsAway ? -aim : aim);
        _player.Steer(heading.x, heading.z);
        _player.AdvanceUntil([] { return false; }, 0.05); // `Advance` would leave popups in the way
    }
    _player.Stand(0);
    return own.Ranking == 1;
}

void Roller::FightCarelessly(unsigned seed)
{
    constexpr float LookSeconds = 0.3f; // between two looks at the field
    Random chance{seed};
    const auto isOver = [] { return Arena().MatchOver(); };
    _player.AdvanceUntil(isOver, chance.Float(1, 2));
    Vector3 heading = Axis::Forward;
    // Starting at 0 makes the first pass plan at once. A drawn 0.8 falls to 0.5, 0.2 and -0.1, so
    // that heading serves three looks.
    for (float secondsToPlan = 0; !isOver(); secondsToPlan -= LookSeconds)
    {
        const Vector3 place = PlaceOf(Own());
        if (secondsToPlan <= 0)
        {
            heading = DirectionOfYaw(Yaw(PlaceOf(*Nearest(Rivals(), place)) - place) + chance.Float(-25, 25));
            secondsToPlan = chance.Float(0.8f, 2.8f);
            _player.Stand(chance.Float(0.2f, 0.6f));
        }
        // `FindIce` also accepts blinking floes. The chance is drawn at each look that finds no
        // ice 2 units ahead.
        if (!FindIce(place + heading * 2.0f) && chance.Chance(0.75f))
        {
            heading = Normalized(Vector3(chance.Float(-3, 3), 0, chance.Float(-3, 3)) - place);
        }
        // The match may have ended while he was standing above.
        if (!isOver())
        {
            _player.Steer(heading.x, heading.z);
            _player.AdvanceUntil(isOver, LookSeconds);
        }
    }
}

void Roller::WalkIntoTheSea()
{
    // This points from the origin through the player, so he has to start away from the origin.
    const Vector3 outwards = Normalized(PlaceOf(Own()));
    _player.Steer(outwards.x, outwards.z);
    // Long enough also if a test opens the list of games for a minute meanwhile.
    _player.Await([] { return Own().IsOut(); }, "he has drowned", 150);
    _player.Stand(0);
}

void Roller::Quit()
{
    _player.Tap("RoziRurizUI/_pauseButton");
    _player.Tap("RoziRurizUI/_quitButton");
    _player.Await([] { return Arena().MatchOver(); }, "the match is over");
}

void Roller::LeaveResults()
{
    _player.AwaitShown(ContinueButton);
    _player.Advance(0.6);
    _player.Tap(ContinueButton);
    _player.Await([] { return Arena().IsGameOver(); }, "he is back on the jetty");
}

void Roller::SteerTo(Vector3 place)
{
    const Vector3 heading = Normalized(place - PlaceOf(Own()));
    _player.Steer(heading.x, heading.z);
}

bool Roller::RideWalkway(float ballSize)
{
    const RoziRurizCharacter& own = Own();
    const Vector3 middle = PlaceOf(*Nearest(FindAllInScenes<LavaWalkway>(Search::Active), PlaceOf(own)));
    float side = 0;
    Vector3 before{0};
    const auto goOnWhile = [&](const Player::Condition& condition, const Vector3& goal)
    {
        // The check steers as a side effect. The condition has to run before `SteerTo`, because
        // the first stage's condition updates `before`, which is passed and captured by reference
        // as the goal. The end of the match finishes a stage too, so that nothing waits for a
        // fighter who is out.
        const auto isDone = [&]
        {
            if (Arena().MatchOver() || !condition())
            {
                return true;
            }
            SteerTo(goal);
            return false;
        };
        _player.Await(isDone, "he is ready for the walkway", 20);
    };
    goOnWhile(
        [&]
        {
            // Computed in every frame, because the player may be carried to the other side while still growing the
            // ball.
            side = std::copysign(1.0f, PlaceOf(own).z - middle.z);
            before = middle + Axis::Forward * side * WalkwayStart;
            return glm::distance(PlaceOf(own), before) > 0.4f ||
                   (ballSize > 0 && (!own.MyBall() || own.MyBall()->Size() < ballSize));
        },
        before);
    if (ballSize == 0)
    {
        _player.Stand(0.1);
    }
    goOnWhile([&] { return !own.OnRoad(); }, middle);
    _player.Await([&] { return !own.OnRoad(); }, "the ride is over");
    // `side` is the sign of z where he set out. From 4.6 to -5 the product is -5, so he has
    // crossed. Back at 5 it is positive, and he has not.
    return !own.IsOut() && (PlaceOf(own).z - middle.z) * side < 0;
}
}
