#include "Games/DedozIvozir/Testing/Runner.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/RequireInScenes.h"
#include "Engine/Testing/Spot.h"
#include "Engine/Window/Screen.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"
#include "Games/DedozIvozir/Scripts/Level/WallVisual.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>
#include <string>

namespace Corvalenta::DedozIvozir
{
namespace
{
constexpr float Sight = 9; // how far he looks ahead
constexpr float LaneWidth = DedozIvozirStatic::DEFAULT_X_DISTANCE;
// How far a swipe of the length `Screen::SwipeWidth` moves the giant. 2.2 is his `movementSensitivity`.
constexpr float UnitsPerScreen = DedozIvozirCharacterVisuals::ROAD_WIDTH * 2.2f;
constexpr double Glance = 0.05;        // seconds from one decision to the next
constexpr float UnitsPerGlance = 0.3f; // the farthest that he steers meanwhile
constexpr double LongestRun = 120;     // seconds

// Adds up how much the pieces of one kind are worth to a giant who runs at `x`. Only pieces within sight count, and
// near ones count more.
template <class Piece, class Value>
float Worth(float x, float reach, Value value)
{
    const Node& giant = Runner::Giant().GetNode();
    float sum = 0;
    for (const Piece* piece : RequireInScenes<DedozIvozirLevelVisuals>().GetNode().GetAllBelow<Piece>(Search::Active))
    {
        const Vector3 place = piece->GetNode().Position();
        const float ahead = place.z - giant.Position().z;
        if (ahead > -0.6f && ahead < Sight && std::abs(place.x - x) < reach)
        {
            sum += value(*piece) / ((ahead + 2) * (ahead + 2));
        }
    }
    return sum;
}
}

Runner::Runner(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

DedozIvozirCharacterVisuals& Runner::Giant()
{
    return RequireInScenes<DedozIvozirCharacterVisuals>();
}

void Runner::AwaitMenu()
{
    _player.Await([] { return Spot{GetRage}.Look().Obstacle.empty(); }, "the menu is open", 30);
    _player.Advance(0.5);
}

float Runner::ChooseLane(Aim aim, float present)
{
    // The unit of all worths is a figure. 1000 outweighs everything else in sight.
    const PlayColor color = Giant().GetColor();
    const float appetite = aim == Aim::Grow ? 1 : -1;
    const float wrongWall = aim == Aim::Crash ? 1000 : -1000;
    // The sign at his back says "Lv. 12", for example.
    const int level = std::stoi(Giant().GetNode().GetBelow<WorldText>(Search::All)->Text().substr(4));
    const auto ofFigure = [&](const CollectableVisual& item)
    { return Giant().IsGain(item.GetColor()) ? appetite : -appetite; };
    const auto ofGate = [&](const ColorGateVisual& gate)
    {
        // Behind two gates side by side, most figures have the color that he doesn't have yet.
        const bool spansRoad = gate.GetNode().Position().x == 0; // leaves no choice
        return spansRoad || gate.GetColor() == color ? 0.0f : 5.0f;
    };
    // A wrong gate costs more than a right one gives: in the middle of the road he would touch both.
    const auto ofSizeGate = [&](const SizeColorGateVisual& gate)
    { return (gate.GetColor() == color ? 5 : -6) * appetite; };
    const auto ofTrap = [](const CollisionTrapVisual&) { return -1000.0f; };
    const auto ofWall = [&](const WallVisual& wall)
    {
        if (wall.GetColor() == PlayColor::NoColor)
        {
            return wall.WallLevel() < level ? 0 : wrongWall;
        }
        return wall.GetColor() == color ? -wrongWall / 100 : wrongWall;
    };

    // The distance counts so little that it only decides between lanes that are worth the same.
    float best = present;
    float bestWorth = std::numeric_limits<float>::lowest();
    for (int lane = -2; lane <= 2; ++lane)
    {
        const float x = lane * LaneWidth;
        const float worth = Worth<CollectableVisual>(x, 0.4f, ofFigure) - std::abs(x - present) / 10000 +
                            Worth<ColorGateVisual>(x, 1, ofGate) + Worth<SizeColorGateVisual>(x, 1.4f, ofSizeGate) +
                            Worth<CollisionTrapVisual>(x, 1.7f, ofTrap) + Worth<WallVisual>(x, 1.6f, ofWall);
        if (worth > bestWorth)
        {
            best = x;
            bestWorth = worth;
        }
    }
    return best;
}

void Runner::Run(Aim aim, const std::function<bool()>& until)
{
    float x = Giant().GetNode().Position().x;
    const Screen& screen = Screen::Current();
    const Vector2 grip = Vector2{screen.Size.Get()} * Vector2{0.5f, 0.45f};
    _player.Press(grip + Vector2{x / UnitsPerScreen * screen.SwipeWidth(), 0});
    for (int glances = 0; !_player.IsShown(Punch) && !_player.IsShown(Revive) && !(until && until()); ++glances)
    {
        if (glances * Glance > LongestRun)
        {
            throw PlayerError{"the run does not end"};
        }
        const float step =
            Giant().IsRunning() ? std::clamp(ChooseLane(aim, x) - x, -UnitsPerGlance, UnitsPerGlance) : 0;
        x += step;
        if (std::abs(step) > 0.001f)
        {
            _player.Slide(step / UnitsPerScreen, Glance);
        }
        else
        {
            _player.AdvanceUntil([] { return false; }, Glance); // `Advance` would leave popups in the way
        }
    }
    _player.Lift();
}

void Runner::Fight()
{
    while (_player.IsShown(Punch))
    {
        _player.Press(Vector2{Screen::Current().Size.Get()} * Vector2{0.5f, 0.3f});
        _player.Advance(0.05);
        _player.Lift();
        _player.Advance(0.25);
    }
    _player.Await([&] { return _player.IsShown(Claim) || _player.IsShown(Revive); }, "the fight is decided", 30);
}

void Runner::WinLevel()
{
    Run();
    Fight();
    _player.Advance(1);
    _player.Tap(Claim);
    AwaitMenu();
}
}
