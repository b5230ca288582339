/*
 * Lets squads run over staged belts and checks how the row holds together, what gates, blocks and
 * coins do, and how the final run ends. Levels are built from `Thing` entries given by x and z,
 * and the squad runs toward growing z at 5 units per second, so the seconds a test advances tell
 * how far it has come. Newcomers join through `Recruit`, and equal neighbours merge. After the
 * finish line the rest leap into one runner, who pays for the walls with his power.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Link.h"
#include "Engine/Testing/FindNode.h"
#include "Games/DodorEvovuv/Scripts/Effects/FlyingParticles.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalBlockMonster.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Games/DodorEvovuv/Scripts/Levels/Gates.h"
#include "Games/DodorEvovuv/Scripts/Squad/SquadCount.h"
#include "Games/DodorEvovuv/Tests/SquadTest.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <algorithm>

namespace Corvalenta::DodorEvovuv
{
namespace
{
using Powers = std::vector<int>;

// Neighbours have to stand `Spacing` apart along x alone, know each other from both sides and be
// held by one link per pair. `count` has to be at least 1, because `count - 1` is unsigned. A
// failed ASSERT ends this check but not the test.
void ExpectTidyRow(std::size_t count)
{
    const std::vector<RunnerCharacter*> row = Driver::Runners();
    ASSERT_EQ(row.size(), count);
    for (std::size_t i = 1; i < row.size(); ++i)
    {
        const Vector3 step = row[i]->GetNode().Position() - row[i - 1]->GetNode().Position();
        EXPECT_LT(glm::distance(step, Vector3{RunnerCharacter::Spacing, 0, 0}), 0.02f)
            << "left of " << i << ": " << step.x << ", " << step.z;
        EXPECT_EQ(row[i]->LeftConnection(), row[i - 1]);
        EXPECT_EQ(row[i - 1]->RightConnection(), row[i]);
    }
    EXPECT_EQ(FindAllInScenes<Link>(Search::Active).size(), count - 1);
}

TEST(DodorEvovuvRow, EightRunnersStandHalfAUnitApartAndRunStraight)
{
    SquadTest game{OnlyLevel(), R"("BaseAttributes": { "DamageLevel": 2, "FireRateLevel": 10 })"};
    game.Start();
    // They wait at either end of the row, between two runners, and straight ahead of one.
    const struct
    {
        int Neighbor; // counted from the left
        float Offset;
    } newcomers[] = {
        {0, 0.4f}, {0, -0.3f}, {1, 0.2f}, {2, -0.2f}, {4, 0.5f}, {0, -0.5f}, {3, 0},
    };
    int count = 1;
    for (const auto& newcomer : newcomers)
    {
        const int ownPower = ++count; // so that nobody merges
        Recruit(game, game.PlaceOf(newcomer.Neighbor).x + newcomer.Offset, ownPower);
        game.Advance(0.5);
        ExpectTidyRow(count);
    }
    for (const RunnerCharacter* runner : game.Runners())
    {
        EXPECT_FLOAT_EQ(runner->GetFireRate(), 6.56f) << "1, and 0.556 for each upgrade";
        EXPECT_EQ(runner->GetAdditionalDamage(), 2);
    }

    game.Advance(0.3);
    const Vector3 start = game.PlaceOf(0);
    float largestSway = 0;
    game.OnFrame = [&]
    { largestSway = std::max(largestSway, glm::distance(WithZ(game.PlaceOf(0), 0), WithZ(start, 0))); };
    game.Advance(10);
    game.OnFrame = nullptr;
    EXPECT_LT(largestSway, 0.01f);
    EXPECT_NEAR(game.PlaceOf(0).z - start.z, 50, 0.2f) << "5 units per second";
    ExpectTidyRow(8);
}

// With `Spacing` taken in the runner's own scale, the step would shrink to 0.5 * 0.7 = 0.35.
TEST(DodorEvovuvRow, ItsSpacingDoesNotDependOnTheRunnersSize)
{
    SquadTest game;
    game.Start();
    game.Runners().front()->GetNode().SetLocalScale(0.7f);
    Recruit(game, AtHisRight, 2);
    game.Advance(0.6);
    ExpectTidyRow(2);
}

// The middle number is the first runner, and the two others join at his sides. In {2, 1, 1} the
// ones make a 2, which equals its new neighbour and merges again to 4. In {1, 1, 1} the left pair
// makes a 2, and the remaining 1 no longer matches.
TEST(DodorEvovuvRow, OnlyEqualNeighboursMerge)
{
    const std::pair<Powers, Powers> cases[] = {{{2, 1, 1}, {4}}, {{1, 2, 1}, {1, 2, 1}}, {{1, 1, 1}, {2, 1}}};
    for (const auto& [before, after] : cases)
    {
        SquadTest game;
        game.StartWithPower(before[1]);
        Recruit(game, AtHisLeft, before[0]);
        Recruit(game, AtHisRight, before[2]);
        game.Advance(3);
        EXPECT_EQ(game.Powers(), after);
        ExpectTidyRow(after.size());
    }
}

// The second change follows 0.1 seconds after the first. The text still has to settle at scale 1,
// and not at a size it had in between.
TEST(DodorEvovuvRow, ItsNumberKeepsItsSizeWhenItChangesQuickly)
{
    SquadTest game;
    game.StartWithPower(2);
    game.Advance(0.1);
    game.Runners().front()->SetPower(3);
    game.Advance(1);
    EXPECT_EQ(FindInScenes<SquadCount>(Search::Active)->GetNode().FindBelow("_text")->LocalScale(), Vector3(1));
}

// Half a screen is 3 units, so the further tenth adds 0.6. That takes the outer runner over the
// edge, while the inner one, half a unit nearer the middle, survives.
TEST(DodorEvovuvRow, ADragAcrossHalfTheScreenIsThreeUnitsAndTheEdgeKills)
{
    SquadTest game;
    game.Start();
    EXPECT_NEAR(game.PlaceOf(0).x, 0, 0.001f);
    const Ref<RunnerCharacter> outer = Recruit(game, AtHisRight, 2);
    game.Advance(0.5);
    const float before = game.PlaceOf(0).x;
    game.Slide(0.5f, 0.5);
    EXPECT_NEAR(game.PlaceOf(0).x - before, 3, 0.01f);
    game.Slide(0.1f, 0.2);
    game.Advance(0.1);
    EXPECT_TRUE(outer->HasDied());
    EXPECT_EQ(game.Powers(), Powers{1});
}

TEST(DodorEvovuvRow, WhoHitsABlockIsLostAndHisNeighboursCloseUp)
{
    // The post is so thin that it touches one runner and spares his neighbours, and with 9999
    // health the pellets cannot clear it away in time.
    const std::string thinPost = Thing("Blocks/Crate", 0, 20, R"("scale": [0.05, 1, 0.05])");
    SquadTest game{OnlyLevel({.Things = {thinPost}, .BlockHealth = 9999})};
    game.Start();
    Recruit(game, AtHisLeft, 2);
    Recruit(game, AtHisRight, 3);
    game.Advance(1);

    // Index 1 is the middle runner. Moving by the negative of his x brings him to x 0, where the
    // post stands. At x 0.12, for example, the slide is -0.12 / 6 = -0.02 of the screen.
    const float postSeenFromTheMiddle = -game.PlaceOf(1).x;
    game.Slide(postSeenFromTheMiddle / RunnerCharacter::UnitsPerScreen, 0.1);
    game.Advance(4);
    EXPECT_EQ(game.Powers(), (Powers{2, 3}));
    ExpectTidyRow(2);
}

TEST(DodorEvovuvRow, EverybodyWearsThePlayersHat)
{
    constexpr const char* crown = R"("AvatarsSaveState": { "UnlockedAvatarExtensions": {
        "Hats": { "UnlockedExtensions": ["crown"], "Current": "crown" } } })";
    const std::string stranger = Thing("Runner", 3, 30);
    SquadTest game{OnlyLevel({.Things = {stranger}}), {}, {.SavedState = crown}};
    const auto hats = []
    {
        return std::ranges::count_if(FindAllInScenes<RunnerCharacter>(Search::Active), [](const RunnerCharacter* runner)
                                     { return runner->GetNode().FindBelow("Prop Slot")->ChildCount() == 1; });
    };
    EXPECT_EQ(hats(), 1);
    game.Start();
    Recruit(game, AtHisRight);
    EXPECT_EQ(hats(), 2) << "the stranger has not joined";
}

// The rate goes from 1 to 1 + 2 = 3 and then to 1.5, and the powers 1 and 2 double to 2 and 4.
// Counted once for each of the two runners, the gates would give (1 + 4) / 4 = 1.25 and the powers
// 4 and 8.
TEST(DodorEvovuvGates, EachCountsOnceForTheWholeSquad)
{
    SquadTest game{
        OnlyLevel({.Things = {Thing("Gates/Plus", 0, 10), Thing("Gates/Half", 0, 15), Thing("Gates/LevelUp", 0, 20)}})};
    std::vector<std::string> labels;
    for (const GateBase* gate : FindAllInScenes<GateBase>(Search::Active))
    {
        labels.push_back(gate->label);
    }
    EXPECT_EQ(labels, (std::vector<std::string>{"Fire Rate +2", "Fire Rate / 2", "Multiplier+"}));

    game.Start();
    Recruit(game, AtHisRight, 2);
    game.Advance(5);
    EXPECT_EQ(game.Powers(), (Powers{2, 4}));
    for (const RunnerCharacter* runner : game.Runners())
    {
        EXPECT_FLOAT_EQ(runner->GetFireRate(), 1.5f) << "half of 1 + 2";
    }
}

// 0.25 is first rounded to 0.2, whose inverse is 5. 0.4 has the inverse 2.5, which goes to the
// even 2. The plus sign of an added value is fixed, hence "+-0.5".
TEST(DodorEvovuvGates, ValuesHaveOneDecimalAndHalvesGoToEven)
{
    const std::tuple<const char*, float, const char*> cases[] = {{"Multiply", 0.25f, "Fire Rate / 5"},
                                                                 {"Multiply", 0.4f, "Fire Rate / 2"},
                                                                 {"Multiply", 1.52f, "Fire Rate x 1.5"},
                                                                 {"Add", -0.5f, "Fire Rate +-0.5"}};
    std::vector<std::string> gates;
    for (const auto& [mode, value, label] : cases)
    {
        gates.push_back(
            Thing("Gates/Plus", 0, 10,
                  fmt::format(R"("FireRateGate": {{ "mode": "{}", "valueRangeCurve": [[0, {}]] }})", mode, value)));
    }
    SquadTest game{OnlyLevel({.Things = gates})};
    for (std::size_t i = 0; i < gates.size(); ++i)
    {
        EXPECT_EQ(FindAllInScenes<GateBase>(Search::Active).at(i)->label, std::get<2>(cases[i]));
    }
}

// The gate starts 190 units ahead, out of the way, and is put onto the grower once the other has
// left the row but has not yet given his power. If the doubling also covered the other's 1, the
// result would be 4.
TEST(DodorEvovuvGates, OnePassedInTheMiddleOfAMergeDoublesOnlyTheGrower)
{
    SquadTest game{OnlyLevel({.Things = {Thing("Gates/LevelUp", 0, 190)}})};
    game.Start();
    Recruit(game, AtHisRight);
    game.Await([&] { return game.Runners().size() == 1; }, "the merge begins");
    FindInScenes<GateBase>(Search::Active)->GetNode().SetPosition(game.PlaceOf(0));
    game.Advance(1);
    EXPECT_EQ(game.Powers(), Powers{3}) << "twice the grower's 1, and the other's 1";
}

// Both screens are 1920 high, so 360 pixels are the same way for a finger and have to move the
// squad by 6 / 3 = 2 units. Measured by the width of 3200, they would move it by only 6 * 360 /
// 3200 = 0.675.
TEST(DodorEvovuvRow, AWideScreenAsksForNoLongerWayOfTheFingerThanAPhone)
{
    constexpr int thirdOfPhone = 360;
    for (const Vector2Int& screen : {Vector2Int{1080, 1920}, Vector2Int{3200, 1920}})
    {
        SquadTest game{OnlyLevel(), {}, {.Engine = {.ScreenSize = screen}}};
        game.Start();
        const float before = game.PlaceOf(0).x;
        auto& input = game.GetEngine().Get<Input>();
        constexpr int finger = 0;
        const Vector2 start{screen.x / 2, 600};
        const Vector2 end = start + Vector2{thirdOfPhone, 0};
        input.Post(FingerDown{finger, start});
        game.Advance(0.1);
        input.Post(FingerMove{finger, end});
        game.Advance(0.1);
        input.Post(FingerUp{finger, end});
        EXPECT_NEAR(game.PlaceOf(0).x - before, RunnerCharacter::UnitsPerScreen / 3, 0.01f) << screen.x;
    }
}

TEST(DodorEvovuvRow, AFingerThatOnlyTouchesNeitherThrowsTheSquadNorStopsTheOtherOne)
{
    SquadTest game;
    game.Start();
    const float before = game.PlaceOf(0).x;
    game.Slide(0.1f);
    game.Drag(Vector2{900, 900}, Vector2{900, 1000}); // another finger, which does not move sideways
    game.Slide(0.1f);
    game.Advance(0.1);
    // The two slides add up to a fifth of the screen, 6 / 5 = 1.2 units, and the touch between
    // them must add nothing.
    EXPECT_NEAR(game.PlaceOf(0).x - before, RunnerCharacter::UnitsPerScreen / 5, 0.01f);
}

TEST(DodorEvovuvShooting, PelletsDoPowerAndUpgradeAndHitOnlyWhatIsAhead)
{
    SquadTest game{OnlyLevel({.Things = {Thing("Blocks/Crate", 2.5f, 6), Thing("Blocks/Crate", 0, 30),
                                         Thing("Blocks/Crate", 0, -0.6f)},
                              .BlockHealth = 100}),
                   R"("BaseAttributes": { "DamageLevel": 2 })"};
    const std::vector<Block*> blocks = FindAllInScenes<Block>(Search::Active);
    const Block &beside = *blocks[0], &ahead = *blocks[1], &behind = *blocks[2];
    game.StartWithPower(4);
    // The wait also ends when the block behind is hit, so a pellet that strikes there fails the
    // checks below at once.
    game.Await([&] { return ahead.health < 100 || behind.health < 100; }, "a block is hit");
    EXPECT_EQ(ahead.health, 100 - (4 + 2));
    EXPECT_NEAR(ahead.GetNode().Position().z - game.PlaceOf(0).z, 12, 1.8f)
        << "the pellet has flown 16 units, and the squad has run 4";
    EXPECT_EQ(beside.health, 100);
    EXPECT_EQ(behind.health, 100) << "it stands at the origin, where pellets become active";
    EXPECT_EQ(game.CountLogged("Created a pool for Pellet, start size 200"), 1);
}

// Four seconds at 60 frames per second are 240 frames, and a shot comes every 29 - level of them,
// but at least one frame apart. Level 14 gives 240 / 15 = 16 shots, level 27 gives 240 / 2 = 120,
// and from level 28 on it is 240.
TEST(DodorEvovuvShooting, ShotsFollowTheFireRateUpToOneInAFrame)
{
    // Each upgrade takes a frame off the 29 between two shots, up to the highest that is sold.
    for (const auto& [level, shotsInFourSeconds] :
         {std::pair{0, 8}, {14, 16}, {26, 80}, {27, 120}, {28, 240}, {29, 240}})
    {
        SquadTest game{OnlyLevel(), fmt::format(R"("BaseAttributes": {{ "FireRateLevel": {} }})", level)};
        game.Start();
        int heard = 0;
        const Subscription listening = game.SquadEngine().PlaySoundEvent().Subscribe([&] { ++heard; });
        game.Advance(4);
        EXPECT_NEAR(heard, shotsInFourSeconds, 1);
    }
}

// Coins need about a second, so 0.9 seconds after they set off nothing is paid, and at 1.1 the 20
// for the crate are. The enemy later adds 40, for 60 in all.
TEST(DodorEvovuvCoins, BlocksAndEnemiesPayWhenTheirCoinsArrive)
{
    SquadTest game{
        OnlyLevel({.Things = {Thing("Blocks/Crate", 0, 15), Thing("Blocks/Enemy", 0, 30)}, .BlockHealth = 1})};
    game.Start();
    game.Await([] { return FindInScenes<FlyingParticles>(Search::Active); }, "coins fly");
    game.Advance(0.9);
    EXPECT_EQ(game.SavedData().IngameCurrency, 0);
    game.Advance(0.2);
    EXPECT_EQ(game.SavedData().IngameCurrency, BlockReward);
    game.Advance(5);
    EXPECT_EQ(game.SavedData().IngameCurrency, BlockReward + EnemyReward);
    EXPECT_EQ(FindInScenes<FlyingParticles>(Search::All), nullptr);
}

TEST(DodorEvovuvCoins, TheyArriveAlsoWhenTheirCollectorIsAbsorbed)
{
    SquadTest game;
    game.Start();
    game.Advance(0.3);
    // The coins set off to the first runner. A newcomer at his right is the new middle, and soon absorbs him.
    const Ref<RunnerCharacter> collector = game.Runners().front();
    game.SquadEngine().OnKilledBlock({.Position = game.PlaceOf(0)});
    const Ref<FlyingParticles> coins = FindInScenes<FlyingParticles>(Search::Active);
    Recruit(game, AtHisRight);
    // The reference turns empty when the runner is destroyed, which is how the test notices the
    // end of the merge. The coins have to fly on and pay without the one they were sent to.
    game.Await([&] { return !collector; }, "the collector is absorbed");
    EXPECT_TRUE(coins->Active());
    game.Advance(1);
    EXPECT_EQ(game.SavedData().IngameCurrency, BlockReward);
}

// The powers 2, 8 and 4 differ, so nobody merges before the line. The one runner of 14 pays 12 for
// the walls and keeps 2, which makes him 1 + 2 * 0.05 = 1.1 in size, and earns 12 * 5 + 100 = 160
// coins.
TEST(DodorEvovuvFinalRun, AllLeapIntoOneWhoPaysForEachWallWithItsHealth)
{
    constexpr int wallsHealth = 12;
    SquadTest game{OnlyLevel({.Length = 20, .WallsHealth = wallsHealth})};
    game.StartWithPower(8);
    Recruit(game, AtHisRight, 4);
    Recruit(game, AtHisLeft, 2);
    game.Advance(0.6);
    // This moves the squad 1.8 units aside, so the later check of x 0 shows that the winner was
    // led back to the middle.
    game.Slide(0.3f, 0.3);
    game.Await([&] { return game.SquadEngine().IsFinalRun(); }, "the finish line is crossed");
    const float x = game.PlaceOf(1).x;
    game.Slide(0.1f, 0.1);
    EXPECT_NEAR(game.PlaceOf(1).x, x, 0.01f) << "steering is over";
    game.Advance(1.2);
    EXPECT_EQ(game.Powers(), Powers{8 + 4 + 2});

    const Ref<RunnerCharacter> winner = game.Runners().front();
    ASSERT_TRUE(game.AwaitResult());
    EXPECT_EQ(winner->GetPower(), 14 - wallsHealth);
    EXPECT_NEAR(winner->GetNode().Position().x, 0, 0.05f);
    EXPECT_NEAR(winner->GetNode().LocalScale().x, 1.1f, 0.001f) << "0.05 for each point of power that is left";
    EXPECT_TRUE(FindNode("_end/Portal")->IsActive());
    EXPECT_EQ(game.SavedData().IngameCurrency, wallsHealth * RewardPerWallHealth + FirstLevelsPrize);
    game.Advance(1);
    EXPECT_EQ(FindInScenes<ShootIntoDistance>(Search::All), nullptr) << "the monsters have flown";
}

TEST(DodorEvovuvFinalRun, AMergeThatCrossesTheFinishLineLosesNoPower)
{
    // Two weak runners merge beside a strong one. At his right, the grower is the one into whom the others leap. At his
    // left, the grower leaps himself.
    for (const float side : {AtHisRight, AtHisLeft})
    {
        SquadTest game{OnlyLevel({.Length = 100})};
        game.StartWithPower(8);
        game.Advance(1);
        Recruit(game, side);
        game.Advance(0.3);
        const float firstWeakOne = game.PlaceOf(side > 0 ? 1 : 0).x;
        Recruit(game, firstWeakOne + side);
        game.Await([&] { return game.Runners().size() == 2; }, "the merge begins");
        // The finish is moved under the squad while one weak runner has left the row but his power
        // is still on the way. Losing it would leave 9 instead of 10.
        FindNode("Finish")->SetPosition(game.PlaceOf(0));
        game.Advance(2);
        EXPECT_EQ(game.Powers(), Powers{8 + 1 + 1});
    }
}

// The two runners of power 1 merge to 2, and the last gate makes that 4. This pays for three walls
// of 1 but not for the last of 2, so three hits are asked for and the run is lost.
TEST(DodorEvovuvFinalRun, EachEventOfARunAsksForItsSoundsAndVibration)
{
    SquadTest game{
        OnlyLevel({.Things = {Thing("Gates/Half", 0, 10), Thing("Blocks/Enemy", 0, 32), Thing("Gates/LevelUp", 0, 34)},
                   .Length = 36,
                   .BlockHealth = 1})};
    std::string asked;
    const Subscription sounds = game.SquadEngine().PlaySoundEvent().Subscribe(
        [&](const Asset<AudioClip>& clip)
        {
            // The name is what follows the last slash. Without a slash `rfind` gives `npos`, and
            // adding 1 wraps to 0, so the whole key is taken.
            const std::string name = clip.Key().substr(clip.Key().rfind('/') + 1);
            asked += name == "Pellet" ? "" : name + " ";
        });
    const Subscription pulses = game.SquadEngine().PlayHapticsEvent().Subscribe(
        [&](HapticStrength strength) { asked += strength == HapticStrength::Light ? "light " : "medium "; });
    game.Start();
    Recruit(game, AtHisRight);
    EXPECT_FALSE(game.AwaitResult());
    EXPECT_EQ(asked, "light Pickup light Merge light Denied light Coin light PowerUp Go "
                     "medium Hit Clink medium Hit Clink medium Hit Clink ");
}

// A camera control that does nothing but record the path of the camera applied last.
struct AppliedCamera final : Shared::ICameraController
{
    void SetupFromCurrentScene() override {}
    Camera* RenderCamera() const override { return nullptr; }
    Task<> WaitForBlending(CancellationToken ct) override { return {}; }
    void ApplyCamera(VirtualCamera& camera) override { Path = camera.GetNode().Path(); }
    void SetCullingMask(std::uint32_t layers, bool isEnabled) override {}
    Utils::Scope PushCamera(VirtualCamera& camera) override { return {}; }
    void ReplaceCamera(VirtualCamera& camera, VirtualCamera& next) override {}

    std::string Path;
};

// Power 1 would fail at the walls, so the win comes from `StopFinalRun` alone.
TEST(DodorEvovuvFinalRun, ItCanBeEndedEarlyAndTheWinnerBeSentThroughThePortal)
{
    SquadTest game{ShortLevel()};
    game.Start();
    const Ref<RunnerCharacter> winner = game.Runners().front();
    game.Await([&] { return game.SquadEngine().IsFinalRun(); }, "the finish line is crossed");
    game.SquadEngine().StopFinalRun();
    ASSERT_TRUE(game.AwaitResult());

    AppliedCamera cameras;
    EndPortal& portal = *FindInScenes<EndPortal>(Search::Active);
    portal.PlayGoToHomeAnimation(cameras);
    game.SquadEngine().ScaleFinalRunCharacterToZero();
    game.Advance(0.2);
    EXPECT_TRUE(cameras.Path.ends_with("Portal/_camera")) << cameras.Path;
    EXPECT_EQ(portal.Get<Animator>()->State(), "Swallow");
    EXPECT_EQ(winner->GetNode().LocalScale(), Vector3{0});
}

// After three walls 4 - 3 = 1 point is left, too little for the 2 of the last. The 15 coins
// already paid stay, but there is no prize and the level is not counted.
TEST(DodorEvovuvFinalRun, TooWeakHeFallsAtAWallAndKeepsTheCoinsOfThoseBefore)
{
    SquadTest game{ShortLevel()};
    game.StartWithPower(4);
    EXPECT_FALSE(game.AwaitResult());
    EXPECT_EQ(FindInScenes<Block>(Search::Active)->health, 2) << "the last wall stands; the others had 1 each";
    EXPECT_EQ(game.SavedData().IngameCurrency, 3 * RewardPerWallHealth);
    EXPECT_EQ(game.SavedData().LevelIndex, 0);
}
}
}
