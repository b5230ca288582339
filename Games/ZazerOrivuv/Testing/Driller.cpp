#include "Games/ZazerOrivuv/Testing/Driller.h"

#include "Engine/Math/Numbers.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Games/ZazerOrivuv/Scripts/Scene/ZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Stack.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// From the picture to the finger: what he reckons with, and by how much he is off.
constexpr double UsualDelay = 0.25;
constexpr double DelayScatter = 0.05;
// He has learned how fast the tower turns and the ball falls.
constexpr double TurnSpeed = 48;
constexpr double FallSpeed = 10;
constexpr std::size_t RingsInSight = 8;
// What he keeps away from the edge of a hard segment.
constexpr float Caution = 4; // degrees
// From a press until the ball has come down from the top of its bounce.
constexpr double LongestDrop = 0.3;
// A hard segment that the ball would hit sooner makes him let go.
constexpr double LiftAhead = 0.15;
// Of a boost: he sees the tower blink, and takes care again.
constexpr float LastShare = 0.2f;
// A hard arc takes some seconds to turn away.
constexpr double LongestWait = 20;
// The hardest levels take some dozens.
constexpr int MostHolds = 300;
}

Driller::Driller(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

void Driller::AwaitLevel()
{
    const auto isNew = []
    {
        const auto* level = FindInScenes<ZazerOrivuvEngine>(Search::Active);
        return level && level->LevelProgress().Get() == 0;
    };
    _player.Await([&] { return isNew() && _player.IsShown("LevelProgressBarUI/Bar"); }, "a level begins", 30);
    _player.Advance(1);
}

void Driller::Dig(const Player::Condition& until)
{
    const auto isOver = [&] { return until() || _player.IsShown(NextLevel) || _player.IsShown(Revive); };
    const auto watchUntil = [&](const Player::Condition& decision, std::string_view what)
    {
        _delay = UsualDelay + _random.Float(-DelayScatter, DelayScatter);
        const auto watch = [&]
        {
            Look();
            return isOver() || decision();
        };
        _player.Await(watch, what, LongestWait);
    };
    for (int holds = 0; !isOver(); ++holds)
    {
        if (holds == MostHolds)
        {
            throw PlayerError("The digging gets nowhere.");
        }
        // Older pictures do not show yet what his last lift has done.
        _pictures.clear();
        watchUntil([&] { return ShouldPress(); }, "a soft segment is below the ball");
        if (isOver())
        {
            return;
        }
        // He presses to the beat of the bounce.
        for (Picture& picture : _pictures)
        {
            picture.BallHeight = BallHeight();
        }
        _player.Press();
        const double start = Now();
        const bool looksAway = _random.Chance(Carelessness);
        watchUntil([&] { return ShouldLift(Now() - start, looksAway); }, "the way ends");
        _player.Lift();
        _player.Advance(0.1);
    }
}

void Driller::Crash()
{
    _player.Await([&] { return !Level().IsBoostActive() && !IsWayFree(); }, "a hard segment is below", LongestWait);
    _player.Advance(0.1);
    _player.HoldUntil([&] { return _player.IsShown(Revive); });
}

IZazerOrivuvEngine& Driller::Level()
{
    return RequireInScenes<ZazerOrivuvEngine>();
}

Stack& Driller::Tower()
{
    return RequireInScenes<Stack>();
}

const BallBehaviour& Driller::Ball()
{
    return RequireInScenes<BallBehaviour>();
}

float Driller::BallHeight()
{
    return FindNode("_ball")->Position().y;
}

bool Driller::SeenRing::IsSoftAfter(double seconds) const
{
    const float turned = static_cast<float>(seconds * TurnSpeed);
    return std::ranges::none_of(HardAngles, [&](float angle)
                                { return std::abs(DeltaAngle(0, angle + turned)) < SegmentAngle / 2 + Caution; });
}

void Driller::Look()
{
    Picture picture{Now(), BallHeight(), Ball().IsStuck(), Level().BoostTimerAmount().Get() > LastShare, {}};
    for (const Ref<Ring>& ring : Tower().Rings())
    {
        if (ring->Dead())
        {
            continue;
        }
        if (picture.Rings.size() == RingsInSight)
        {
            break;
        }
        SeenRing& seen = picture.Rings.emplace_back(ring->Height(), 360.0f / ring->Segments().size());
        for (const Ref<Segment>& segment : ring->Segments())
        {
            if (!segment->Breakable)
            {
                seen.HardAngles.push_back(ToEuler(segment->GetNode().Rotation()).y);
            }
        }
    }
    _pictures.push_back(std::move(picture));
    while (_pictures.size() > 1 && IsOldEnough(_pictures[1]))
    {
        _pictures.pop_front();
    }
}

bool Driller::IsOldEnough(const Picture& picture) const
{
    // What he decides now is done in the next frame.
    return Now() - picture.Time >= _delay - _player.GetEngine().GetClock().Delta(TimeBase::Unscaled);
}

bool Driller::ShouldPress() const
{
    const Picture& seen = _pictures.front();
    if (!IsOldEnough(seen))
    {
        return false;
    }
    if (seen.IsBoosting || seen.Rings.empty())
    {
        return true;
    }
    return seen.Rings[0].IsSoftAfter(UsualDelay) && seen.Rings[0].IsSoftAfter(UsualDelay + LongestDrop);
}

bool Driller::ShouldLift(double secondsHeld, bool looksAway) const
{
    const Picture& seen = _pictures.front();
    if (seen.IsStuck || looksAway || seen.IsBoosting)
    {
        return seen.IsStuck;
    }
    const double ball = seen.BallHeight - FallSpeed * std::min(secondsHeld, UsualDelay);
    return std::ranges::any_of(seen.Rings,
                               [&](const SeenRing& ring)
                               {
                                   const double untilHit = (ball - ring.Height) / FallSpeed;
                                   return untilHit > -LiftAhead / 2 && untilHit < LiftAhead &&
                                          !ring.IsSoftAfter(UsualDelay + untilHit);
                               });
}

double Driller::Now() const
{
    return _player.GetEngine().GetClock().Now(TimeBase::Unscaled);
}

bool Driller::IsWayFree() const
{
    const Segment* const below = Ball().SegmentBelow();
    return !below || below->Breakable || Level().IsBoostActive();
}
}
