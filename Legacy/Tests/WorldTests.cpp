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
    GameTest game{"Empty"};
    auto& curve = Node::Create("Curve").Add<CurveOffset>();
    game.Advance(0.02);
    curve.SetBendParams(2, 0);
    game.Advance(0.02);
    EXPECT_EQ(MatchCurvedPosition::GetCurvedPosition({3, 1, 10}), Vector3(3, 1.2f, 10));

    curve.SetCurveEnabled(false);
    game.Advance(0.02);
    EXPECT_EQ(MatchCurvedPosition::GetCurvedPosition({3, 1, 10}), Vector3(3, 1, 10));

    curve.SetCurveEnabled(true);
    game.Advance(0.02);
    Destroy(curve.GetNode());
    game.Advance(0.02);
    EXPECT_EQ(Drawing::Current().Bend, WorldBend{});
}
}
}
