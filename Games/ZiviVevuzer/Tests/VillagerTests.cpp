/*
 * Plays small towns, each laid out in a few rows of letters, and checks how villagers take up
 * work, leave it, harvest and are replaced, and what is saved when the player goes. A test sets up
 * its town through `OasisTest`, acts by taps or by direct calls on workplaces and the pool, lets
 * game time pass, and then reads the pool, the scene or the record. The pool's idle count often
 * shows whether somebody was sent. The last test carries the saved text of one game into a second
 * one.
 */
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Scene/Scene.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/IdleBuildlerHarvestable.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/ZiviVevuzerVillager.h"
#include "Games/ZiviVevuzer/Tests/OasisTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// Goes into the saved state of the tests that switch to the example game, and names it as unlocked
// beside this one.
constexpr const char* BothGames = R"("UnlockedGames": ["zivivevuzer", "examplegame"])";
// Arguments of `CreateVillager`.
constexpr bool LookAtNextPos = true;
constexpr bool AlwaysCreate = true;

VillagerPool& Pool()
{
    return Mayor::Town().Villagers();
}

// Takes an idle villager out of the pool, as if he had work.
void KeepOneBusy()
{
    Pool().GetAvailableVillager();
}

// Counts by the scene tree: a villager is inside once his node hangs below that of the first block
// of this kind. `Search::All` is used rather than `Search::Active`, so that hidden ones are not
// missed.
int VillagersIn(const std::string& kind)
{
    return static_cast<int>(Mayor::First(kind).GetNode().GetAllBelow<ZiviVevuzerVillager>(Search::All).size());
}

// The whole text has to match, not just a part of it.
bool IsOnScreen(std::string_view text)
{
    return std::ranges::any_of(FindAllInScenes<Text>(Search::Active),
                               [&](Text* shown) { return shown->Value() == text; });
}

TEST(ZiviVevuzerVillagers, OneWhoIsAssignedWhileHeIsBornOrJumpsOutGoesToWork)
{
    OasisTest game{TownRecord({"Q..", "WH.", "..G"})};
    game.Advance(2);
    game.Works("Woodcutter").TryAddVillager();
    // One villager is at the woodcutter and the other is held here, so nobody is idle. The
    // quarry's two requests below can then be met only by the one who is jumping out and by the
    // newborn.
    KeepOneBusy();
    game.Advance(5);
    ASSERT_EQ(VillagersIn("Woodcutter"), 1);

    game.Works("Woodcutter").RemoveVillager();
    game.Advance(0.2); // in the middle of his jump
    game.Works("Quarry").TryAddVillager();

    // Born at the quarry itself, so that he is inside it when villagers without a floor are removed.
    Pool().CreateVillager({-1, -0.5f, 1}, {-1, -0.5f, 1.5f}, LookAtNextPos, AlwaysCreate);
    // No time passes between his creation and this request, so it reaches him while he is still
    // being born.
    game.Works("Quarry").TryAddVillager();
    game.Advance(8);

    EXPECT_EQ(VillagersIn("Quarry"), 2);
    EXPECT_EQ(Pool().Count(), 3) << "the first two, and the one who was born at the quarry";
}

TEST(ZiviVevuzerVillagers, OneWhoIsSentAwayAtAnyMomentStrollsAgainAtHisFullSize)
{
    OasisTest game{TownRecord({"WH."})};
    KeepOneBusy();
    const ZiviVevuzerVillager& villager = *FindAllInScenes<ZiviVevuzerVillager>(Search::All).back();
    // Each number is the time between assignment and dismissal. With 0.0 both happen without any
    // game time between them. The rounds share one game, so a size left wrong by one round would
    // carry over into the next.
    for (const double seconds : {0.0, 0.3, 0.7, 1.1, 1.6, 4.0})
    {
        SCOPED_TRACE(seconds);
        game.Works("Woodcutter").TryAddVillager();
        game.Advance(seconds);
        game.Works("Woodcutter").RemoveVillager();
        game.Advance(0.7);
        EXPECT_NEAR(villager.GetNode().WorldScale().y, 1, 1e-4);
        EXPECT_TRUE(game.AdvanceUntil([&] { return villager.Get<NavigationAgent>()->HasPath(); }, 5));
    }
}

TEST(ZiviVevuzerVillagers, OneWithoutAFloorIsRemovedAndReplaced)
{
    OasisTest game{TownRecord({"WH."})};
    // One of the two goes first, so that the stray fills his place and the town does not exceed
    // its number.
    Pool().RemoveVillager(*Pool().GetAvailableVillager());
    const Vector3 outsideTown{30, 0, 0};
    Pool().CreateVillager(outsideTown, outsideTown + Axis::Right, !LookAtNextPos, !AlwaysCreate);
    // A `Ref` turns false when its villager is destroyed, which is what is checked below. A plain
    // reference would dangle.
    const Ref<ZiviVevuzerVillager> lost = FindAllInScenes<ZiviVevuzerVillager>(Search::All).back();
    game.Advance(1.8);
    EXPECT_EQ(game.CountLogged("Villager not on navmesh, removing"), 1);
    EXPECT_FALSE(lost);
    EXPECT_TRUE(game.AdvanceUntil([] { return Pool().IdleCount() == Everybody; }, 8))
        << "beside a block, for want of a door";
}

TEST(ZiviVevuzerVillagers, TheHintToSendThemToWorkStaysUntilOneIsSent)
{
    OasisTest game{TownRecord({"WH."})};
    const UIGroup& hint = *UISystem::Find("ZiviVevuzerUI/_idlenessHint")->Get<UIGroup>();
    game.Advance(60);
    EXPECT_EQ(hint.Opacity(), 1);
    // Sending one is enough, although the other stays idle.
    game.Works("Woodcutter").TryAddVillager();
    game.Advance(1);
    EXPECT_EQ(hint.Opacity(), 0);
}

TEST(ZiviVevuzerVillagers, ATapThatCanSendNobodySaysWhy)
{
    OasisTest game{TownRecord({"WH.", "...", "r.p"})};
    game.TapBlock(game.First("Rock"));
    EXPECT_TRUE(game.AdvanceUntil([] { return IsOnScreen("Need LV 1 Quarry to harvest this"); }, 1));
    EXPECT_EQ(Pool().IdleCount(), Everybody);

    // Both villagers are taken out of the pool, so the palm, which needs no quarry, is refused for
    // want of hands alone.
    KeepOneBusy();
    KeepOneBusy();
    game.TapBlock(game.First("Palm"));
    EXPECT_TRUE(game.AdvanceUntil([] { return IsOnScreen("No available villagers"); }, 4));
}

TEST(ZiviVevuzerVillagers, APalmIsChoppedByATapOnItsLeavesToo)
{
    OasisTest game{TownRecord({"WH.", "...", "..p"})};
    // A point beside and above the palm's own position, to show that the leaves take the tap as
    // well as the trunk.
    const Vector3 leaf = game.First("Palm").GetNode().Position() + Vector3(-0.55f, 0.5f, 0);
    game.Tap(leaf);
    EXPECT_TRUE(game.AdvanceUntil([] { return Pool().IdleCount() == 1; }, 1));
}

TEST(ZiviVevuzerVillagers, APalmPaysOnceForTwoWhoChopItAndLeavesTheRecordWithItsYield)
{
    OasisTest game{TownRecord({"WH.", "...", "..p"}, {{"Wood", 1}})};
    const Ref<ZiviVevuzerBlock> palm = game.First("Palm");
    palm->ShowUpgradeNotification(false); // gives it a panel
    const Ref<ZiviVevuzerBuildingUI> panel = palm->BuildingUI();
    ASSERT_TRUE(panel);
    game.TapBlock(*palm);
    game.TapBlock(*palm);
    EXPECT_EQ(Pool().IdleCount(), 0);

    // Stops as soon as the wood is paid. The checks below need this moment, when the palm has left
    // the record but its object still exists. If it were still saved along with its yield, it
    // could pay again after a restart.
    ASSERT_TRUE(game.AdvanceUntil([&] { return game.Stock("Wood") > 1; }));
    EXPECT_EQ(game.SavedRecord().Blocks->size(), 2u) << "the woodcutter and the town hall";
    EXPECT_TRUE(palm) << "it is still in the air";
    game.Advance(4);
    EXPECT_FALSE(palm || panel);
    // The town began with 1 wood and the palm gives 6, so 7 is right. A payment for each of the
    // two choppers would make 13.
    EXPECT_EQ(game.Stock("Wood"), 1 + 6);
    EXPECT_EQ(Pool().IdleCount(), Everybody);
}

TEST(ZiviVevuzerVillagers, AFieldYieldsFourTimesAndMakesRoomForOneAtTheFirstPrice)
{
    OasisTest game{TownRecord({"WH.", "...", "..F"}, {}, {{"Town Hall", 1}})};
    game.TapBlock(game.First("Melon Field"));
    for (const int dates : {5, 10, 15, 20})
    {
        // Four strokes and a pause take 3 seconds. The first time, the way to the field is added.
        const double seconds = dates == 5 ? 8 : 3.3;
        // The stock must be met exactly. If a harvest gave 10 instead of 5, the stock would jump
        // past the awaited number and the wait would run out.
        ASSERT_TRUE(game.AdvanceUntil([&] { return game.Stock("Dates") == dates; }, seconds));
    }
    game.Advance(1);
    EXPECT_EQ(game.Count("Melon Field"), 0);
    EXPECT_EQ(Pool().IdleCount(), Everybody);
    // The price is read from the card in the build menu, which therefore has to be open. The
    // cleared field must no longer count as a copy.
    game.Tap(Mayor::BuildButton);
    EXPECT_EQ(game.TextOf("_buildMenu/Melon Field/_resourceParent"), "10") << "the price of a first copy";
}

TEST(ZiviVevuzerVillagers, AnInstantHarvestableDrawsNobodyAndComesToRestAfterAnyBlows)
{
    // The palm's template is replaced for this game alone, so that its harvestable is of the
    // instant type.
    OasisTest game{TownRecord({"WH.", "...", "..p"}), {.Assets = R"({"key": "ZiviVevuzer/Palm", "template": {
        "base": "ZiviVevuzer/Harvestable", "ZiviVevuzerBlock": {"blockName": "Palm"},
        "IdleBuildlerHarvestable": {"harvestableType": "Instant"}}})"}};
    const Node& palm = game.First("Palm").GetNode();
    game.TapBlock(game.First("Palm"));
    EXPECT_EQ(Pool().IdleCount(), Everybody);

    const Node& model = *palm.FindBelow("_modelContainer");
    for (const bool isLarge : {true, false, true})
    {
        palm.Get<IdleBuildlerHarvestable>()->PlayDamageAnimation({}, isLarge);
        // The next blow falls while the model is still deformed by the last one, as the check
        // below proves. An animation that took this deformed state as its resting pose would never
        // bring the model back to scale 1 and upright.
        game.Advance(0.1);
        EXPECT_NE(model.LocalScale(), Vector3(1));
    }
    game.Advance(1);
    EXPECT_EQ(model.WorldScale(), Vector3(1));
    EXPECT_NEAR(model.Up().y, 1, 1e-4);
}

// Brings a game to the moment at which the player leaves it, and returns what is saved then.
std::string RecordAfterLeaving(const std::function<void(OasisTest&)>& reachMoment)
{
    OasisTest game{TownRecord({"2..", "WH.", "..p"}, {{"Wood", 60}, {"Dates", 10}}), {.SavedState = BothGames}};
    reachMoment(game);
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    // Nothing of the town may outlive the switch, not even blocks or panels that were in the
    // middle of an animation.
    EXPECT_FALSE(FindInScenes<ZiviVevuzerBlock>(Search::All));
    EXPECT_FALSE(FindInScenes<ZiviVevuzerBuildingUI>(Search::All));
    return game.SavedFiles().at(RecordFile);
}

TEST(ZiviVevuzerLeaving, WhatLiesInTheStoresIsHisOnce)
{
    constexpr int dates = 3; // the saved number of that resource
    constexpr int batch = 3;
    const std::pair<const char*, std::function<void(OasisTest&)>> ways[] = {
        {"for another game", [](OasisTest& game) { Shared::LeaveForGame(game, "ExampleGame"); }},
        {"by closing the program", [](OasisTest&) {}},
        {"after he has collected", [](OasisTest& game) { game.Collect(game.First("Date Grove")); }},
    };
    for (const auto& [name, leave] : ways)
    {
        SCOPED_TRACE(name);
        OasisTest game{TownRecord({"WHG"}, {{"Dates", 1}}), {.SavedState = BothGames}};
        game.Await([&] { return game.Works("Date Grove").StoredResources() == batch; }, "the grove has borne", 12);
        leave(game);
        // For the second way, which does nothing itself, this restart is the closing of the
        // program.
        game.RestartApplication();
        // All three ways must end at 1 + 3 = 4. A lost batch would leave 1, and one that was paid
        // twice would give 7.
        EXPECT_EQ(game.SavedRecord().Resources->at(dates), 1 + batch);
    }
}

TEST(ZiviVevuzerLeaving, ItCanBeLeftAtAnyMomentAndWhatWasBegunIsFinishedOnReturn)
{
    // Each entry brings the town into some unfinished state. `RecordAfterLeaving` runs it in a
    // game of its own, so the moments do not affect each other.
    const std::pair<const char*, std::function<void(OasisTest&)>> moments[] = {
        {"chopping", [](OasisTest& game) { game.TapBlock(game.First("Palm")); }},
        {"with an icon in the air", [](OasisTest& game) { game.First("Palm").Get<IdleBuildlerHarvestable>()->Kill(); }},
        {"hopping in", [](OasisTest& game) { game.Works("Woodcutter").TryAddVillager(); }},
        {"with a popup open", [](OasisTest& game) { game.TapBlock(game.First("Town Hall")); }},
        {"building",
         [](OasisTest& game)
         {
             game.Tap(game.BuildButton);
             game.Build("Date Grove", {0, 0, -1});
         }},
        {"upgrading", [](OasisTest& game) { game.Town().UpgradeBuilding(game.First("Town Hall")); }},
        {"with water in the air",
         [](OasisTest& game)
         {
             game.Town().UpgradeBuilding(game.First("Town Hall"));
             game.SkipTimer(game.First("Town Hall"));
         }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        OasisTest game{RecordAfterLeaving(reach)};
        // Both sides must agree. If the 10 dates are gone, the upgrade was paid for and the new
        // land must be open; if some are left, the land must still have its first size. This
        // catches a paid upgrade that got lost as well as land that was opened for nothing.
        EXPECT_EQ(game.OpenSpaces() > Mayor::FirstLand, game.Stock("Dates") == 0)
            << "land for who has paid the town hall";
        EXPECT_TRUE(std::ranges::all_of(game.Town().Blocks().All(), [](const auto& block) { return block->Ready(); }));
    }
}
}
}
