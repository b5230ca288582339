/*
 * Checks two components that act on the world around them: one bends it, the other ties the place
 * of one node to another. Each test changes a setting, lets at least a frame pass and then
 * compares exact positions. Both also check the way back, so that nothing is left behind when the
 * effect ends.
 */
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Testing/GameTest.h"
#include "Legacy/Scripts/World/CurveOffset.h"
#include "Legacy/Scripts/World/MatchCurvedPosition.h"
#include "Legacy/Scripts/World/MatchPosition.h"

namespace Corvalenta::Legacy
{
namespace
{
TEST(CurveOffset, BendsTheWorldAroundItsNodeForAsLongAsItIsThere)
{
    constexpr Vector3 point{3, 1, 10};
    GameTest game{"Empty"};
    auto& curve = Node::Create("Curve").Add<CurveOffset>();
    game.Advance(0.02);
    curve.SetBendParams(2, 0);
    game.Advance(0.02);
    EXPECT_EQ(MatchCurvedPosition::GetCurvedPosition(point), Vector3(3, 1.2f, 10)) << "higher by 2 * 10 * 10 / 1000";

    curve.SetCurveEnabled(false);
    game.Advance(0.02);
    EXPECT_EQ(MatchCurvedPosition::GetCurvedPosition(point), point);

    curve.SetCurveEnabled(true);
    game.Advance(0.02);
    Destroy(curve.GetNode());
    game.Advance(0.02);
    // Nobody switched the bend off; destroying the node alone has to restore the default.
    EXPECT_EQ(Drawing::Current().Bend, WorldBend{});
}

// With _matchOtherToThis it is Curve that moves, to Ship's place plus _offset: [0, 3, 0] and [0,
// 2, 0] give [0, 5, 0]. Curve's own [5, 0, 0] is what the reset has to bring back.
constexpr const char* Rig = R"([{ "key": "Rig", "template": { "children": [
    { "name": "Curve", "position": [5, 0, 0] },
    { "name": "Ship", "position": [0, 3, 0],
      "MatchPosition": { "_other": "Curve", "_matchOtherToThis": true, "_startTweenSpeed": 10, "_offset": [0, 2, 0] } } ] } }])";

Task<> AddRig(CancellationToken token)
{
    co_await InstantiateAsync<Node>("Rig");
}

TEST(MatchPosition, TakesTheOtherNodeAlongAndGivesItBack)
{
    GameTest game{"Empty"};
    game.AddAssets(Rig);
    AddRig({}).Forget();
    game.Advance(0.5);

    MatchPosition& match = *FindInScenes<MatchPosition>(Search::All);
    Node& ship = match.GetNode();
    // Curve comes first in the template, so it is child 0.
    const Node& curve = ship.Parent()->Child(0);
    EXPECT_EQ(curve.Position(), Vector3(0, 5, 0)) << "2 above the ship";
    ship.SetPosition({0, 0, 8});
    game.Advance(0.02);
    EXPECT_EQ(curve.Position(), Vector3(0, 2, 8));

    match.ResetPosition();
    game.Advance(1.1);
    EXPECT_EQ(curve.Position(), Vector3(5, 0, 0)) << "its own place";

    match.StartMatchingPosition();
    // At the moment of the start Curve is at the ship itself; the offset of 2 is reached only in
    // the time that follows.
    EXPECT_EQ(curve.Position(), ship.Position());
    game.Advance(0.6);
    EXPECT_EQ(curve.Position(), Vector3(0, 2, 8));
}
}
}
