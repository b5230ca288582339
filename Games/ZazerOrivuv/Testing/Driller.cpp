#include "Games/ZazerOrivuv/Testing/Driller.h"

#include "Engine/Scene/Scene.h"
#include "Games/ZazerOrivuv/Scripts/Scene/ZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::ZazerOrivuv
{
namespace
{
constexpr double HumanDelay = 0.25;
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
    const auto isOver = [&] { return until() || _player.IsShown(NextLevel); };
    for (int holds = 0; !isOver(); ++holds)
    {
        if (holds == MostHolds)
        {
            throw PlayerError("The digging gets nowhere.");
        }
        _player.Await([&] { return IsWayFree(); }, "a soft segment is below the ball", LongestWait);
        _player.Press();
        _player.Await([&] { return Ball().IsStuck() || isOver(); }, "the ball hits something", LongestWait);
        _player.Advance(isOver() ? 0 : HumanDelay);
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
