#include "Games/ZazerOrivuv/Testing/Driller.h"

#include "Engine/Scene/Scene.h"
#include "Games/ZazerOrivuv/Scripts/Scene/ZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// After the ball has hit a hard segment. He has seen it come, so he need not react to the blow.
constexpr double HumanDelay = 0.15;
// A ball that is held on a hard segment for a little longer bursts.
constexpr double LatestLift = 0.25;
// A hard arc takes some seconds to turn away.
constexpr double LongestWait = 20;
// The hardest levels take some dozens. His rhythm can fall in with the stack's spin, and then he gets nowhere.
constexpr int MostHolds = 300;
}

Driller::Driller(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

void Driller::AwaitLevel()
{
    _player.Await([&] { return _player.IsShown("StartUI/Hint") && _player.IsShown("LevelProgressBarUI/Bar"); },
                  "a level begins", 30);
    _player.Advance(1);
}

void Driller::Dig(const Player::Condition& until)
{
    const auto isOver = [&] { return until() || _player.IsShown(NextLevel) || _player.IsShown(Revive); };
    for (int holds = 0; !isOver(); ++holds)
    {
        if (holds == MostHolds)
        {
            throw PlayerError("The digging gets nowhere.");
        }
        _player.Await([&] { return IsWayFree(); }, "a soft segment is below the ball", LongestWait);
        _player.Press();
        double longestFrame = 0;
        const auto hasHit = [&]
        {
            longestFrame = std::max(longestFrame, _player.GetEngine().GetClock().Delta(TimeBase::Unscaled));
            return Ball().IsStuck() || isOver();
        };
        _player.Await(hasHit, "the ball hits something", LongestWait);
        if (Ball().IsStuck() && _random.Chance(Carelessness))
        {
            _player.Await(isOver, "the ball bursts", 2);
        }
        // He sees it a frame late, and his wait and his finger each take up to another.
        _player.Advance(isOver() ? 0 : std::min(HumanDelay, LatestLift - 3 * longestFrame));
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
    return *FindInScenes<ZazerOrivuvEngine>(Search::Active);
}

const BallBehaviour& Driller::Ball()
{
    return *FindInScenes<BallBehaviour>(Search::Active);
}

bool Driller::IsWayFree() const
{
    const Segment* const below = Ball().SegmentBelow();
    return !below || below->Breakable || Level().IsBoostActive();
}
}
