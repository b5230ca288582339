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
// The time from what he sees to what his finger does: how long he expects it to be, and by how much it varies.
constexpr double UsualDelay = 0.25;
constexpr double DelayScatter = 0.05;
// The scripted player knows from practice how fast the tower turns and the ball falls.
constexpr double TurnSpeed = 48; // degrees per second
constexpr double FallSpeed = 10; // units per second
constexpr std::size_t RingsInSight = 8;
// How far he stays away from the edge of a hard segment.
constexpr float Caution = 4; // degrees
// The longest time that the ball needs after a press to come down from its bounce.
constexpr double LongestDrop = 0.3;
// The player lets go if the ball would hit a hard segment within this time.
constexpr double LiftAhead = 0.15;
// For the last part of a boost he plays carefully again, because he sees the tower blink.
constexpr float LastShare = 0.2f;
// How long he waits for a soft segment. A long row of hard ones needs some seconds to turn away.
constexpr double LongestWait = 20;
// More presses than this mean that he is stuck; the hardest levels take some dozens.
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
        // Forget what he saw before: it doesn't show what his last lift has done.
        _pictures.clear();
        watchUntil([&] { return ShouldPress(); }, "a soft segment is below the ball");
        if (isOver())
        {
            return;
        }
        // The player presses in time with the bounce, and so knows how high the ball is right now.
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
    // Count one frame more, because his decision only takes effect in the next frame.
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
    if (seen.IsStuck)
    {
        return true;
    }
    if (looksAway || seen.IsBoosting)
    {
        return false;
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
