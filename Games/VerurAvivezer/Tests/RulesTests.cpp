/*
 * Checks the game's rules at three depths. Formulas and save commands run on plain values and
 * records; the controllers for cards, notification dots and enemy waves run inside a TussleTest
 * that starts from a prepared record; and fights are staged by spawning units at chosen places on
 * the lane. In the lane tests time passes either through a running lane, which must be stopped
 * once the outcome is there, or through single calls of `UpdateCycle`, which keep the units where
 * they were put. One test goes through the real content instead and checks what the code relies on
 * there.
 */
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Content/Asset.h"
#include "Engine/Json/Records.h"
#include "Engine/Random/Random.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/EnemyPlayerBattleController.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardDraw.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"
#include "Games/VerurAvivezer/Scripts/NotificationDots/NotificationDotsController.h"
#include "Games/VerurAvivezer/Tests/TussleTest.h"

#include <algorithm>
#include <array>
#include <climits>
#include <fmt/format.h>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include <gtest/gtest.h>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

TEST(VerurAvivezerRules, PricesGrowByAFactorAndRoundUp)
{
    AgeConfig age;
    // The price is A times B to the power of the level: 100 * 1.5 * 1.5 is 225 for level 2, and
    // one more factor gives 337.5.
    age.FoodUpgradeCosts = {.A = 100, .B = 1.5};
    EXPECT_EQ(age.GetFoodProductionUpgradeCost(2), 225);
    EXPECT_EQ(age.GetFoodProductionUpgradeCost(3), 338) << "337.5 rounded up";
    // 1.5 to the power of 5000 is too large even for a double, so the limit has to be applied
    // before the number is turned into an int.
    EXPECT_EQ(age.GetFoodProductionUpgradeCost(5000), INT_MAX);
}

// At level 1 the linear formula gives 10 + 5 * 1 = 15 and the exponential one 8 * 2 = 16. As the
// results differ, each aggregator has to pick a different formula.
TEST(VerurAvivezerRules, BaseHealthFollowsTheHigherOrTheLowerOfTwoFormulas)
{
    const LinearProgressionFormula fifteen{.A = 10, .B = 5}; // at level 1
    const ExponentialProgressionFormula sixteen{.A = 8, .B = 2};
    EXPECT_EQ((CombinedProgressionFormula{Aggregator::Max, fifteen, sixteen}.Evaluate(1)), 16);
    EXPECT_EQ((CombinedProgressionFormula{Aggregator::Min, fifteen, sixteen}.Evaluate(1)), 15);
}

TEST(VerurAvivezerRules, CoinsStopAtTheLargestNumber)
{
    VerurAvivezerSaveState record;
    // One below the limit, so a plain addition of 50 would overflow a signed int, which C++ leaves
    // undefined.
    record.GameCurrency = INT_MAX - 1;
    EndBattleSaveStateCommand{.CurrencyReward = 50}.Execute(record);
    EXPECT_EQ(record.GameCurrency, INT_MAX);
    // The ad doubles the coins, and the doubled amount is held at the same limit.
    EXPECT_EQ((BattleResult{.CoinsGenerated = INT_MAX, .HasWatchedDoubleCoinsAd = true}.CoinsPaid()), INT_MAX);
}

// Dividing by zero would give infinity here, so a total of zero is answered with 0.
TEST(VerurAvivezerRules, AShareOfNothingIsNothing)
{
    EXPECT_EQ(RatioOf(5, 0), 0);
}

TEST(VerurAvivezerRules, EvolvingTakesAllCoinsAndKeepsCardsAndUnknownKeys)
{
    auto record = FromJson<VerurAvivezerSaveState>(Json::Parse(R"({
        "GameCurrency": 950, "UnlockedEnemyAgeIndex": 2, "HasSecondUnit": true, "CurrentAgeFoodUpgradeIndex": 3,
        "CurrentAgeCompletedBattlesCount": 4, "TotalBattlesCompletedCount": 4, "CardData": [1, 2, 3], "Later": 1 })"));
    // One coin short: the command returns false and must leave the record alone, or the next
    // evolution would start from a changed one.
    EXPECT_FALSE(EvolvePlayerAgeSaveStateCommand{{.Cost = 951}}.Execute(record));
    // The price is 900, but all 950 coins go.
    EXPECT_TRUE(EvolvePlayerAgeSaveStateCommand{{.Cost = 900}}.Execute(record));
    // The progress within the age is reset: enemies, second unit, food upgrade and the age's own
    // count of battles. The total count and the cards stay, and so does `Later`, a key that the
    // record does not know but has to write back.
    EXPECT_EQ(ToJson(record), Json::Parse(R"({
        "UnlockedPlayerAgeIndex": 1, "CardData": [1, 2, 3], "TotalBattlesCompletedCount": 4, "Later": 1 })"))
        << "what is left out is 0 or false again";
}

TEST(VerurAvivezerRules, CopiesOfACardPayForItsUpgrade)
{
    VerurAvivezerSaveState record;
    record.CardData.Edit() = {9, 9}; // torn: a card needs three numbers
    // The first summon adds card 4 without a spare copy and brings the progress to 1. The second
    // adds a spare copy and brings it to 2, which completes the level: the index rises to 1 and
    // the progress starts again at 0.
    const SummonCardSaveStateCommand summon{.CardIndex = 4, .RequiredSummonsForNextLevel = 2};
    summon.Execute(record);
    summon.Execute(record);
    EXPECT_EQ(record.CurrentSummoningLevelIndex, 1);
    EXPECT_EQ(record.CurrentSummoningProgress, 0);

    const UpgradeCardSaveStateCommand upgrade{.CardIndex = 4, .Cost = 1};
    EXPECT_TRUE(upgrade.Execute(record));
    EXPECT_FALSE(upgrade.Execute(record)) << "the only spare copy is used up";
    // The price is 0, so nothing but the missing card can be the reason for the refusal.
    EXPECT_FALSE((UpgradeCardSaveStateCommand{.CardIndex = 5, .Cost = 0}.Execute(record))) << "he does not own it";
    // The two torn numbers are gone. Had they stayed in front, the triples after them would be
    // read from the wrong places.
    EXPECT_EQ(*record.CardData, (std::vector{4, 1, 0})) << "index, level and spare copies";
}

TEST(VerurAvivezerRules, ADrawGoesByTheLevelThatItsStreakWouldReach)
{
    TussleTest test;
    VerurAvivezerConfig config = test.Config();
    // The first summon is fixed to card 3. The second is fixed to a card that does not exist, so
    // it has to fall back on the roll.
    config.Summoning.FirstSummonCardIndexes = {3, 99};
    const struct
    {
        const char* Name;
        // Level in the record, counted from 0. One beyond the last level is treated as the last.
        int Level;
        int Streak; // cards that the same purchase has drawn before
        float Roll; // from 0 for a common card to 1 for a legendary one
        CardRarity Rarity;
        // Empty at the last level, as no other follows.
        std::optional<int> Goal; // summons from this level to the next
    } cases[] = {
        {"a first summon is fixed", 0, 0, 0.99f, CardRarity::Common, 15},
        {"unless it names no card", 0, 1, 0.99f, CardRarity::Epic, 15},
        {"the last of the first level, where 80% are common", 0, 14, 0.75f, CardRarity::Common, 15},
        {"the first of the second, where 70% are", 0, 15, 0.75f, CardRarity::Rare, 30},
        {"a level beyond the last", INT_MAX, 9, 0.96f, CardRarity::Legendary, std::nullopt},
    };
    // The record's own progress is 0 in each case, so the streak alone decides the level. With 14
    // cards drawn before, this is the 15th and still belongs to the first level, where 0.75 lies
    // below 0.8 and is common. With 15 drawn before, it is the first card of the second level,
    // where 0.75 lies above 0.7 and is rare.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        VerurAvivezerSaveState record;
        record.CurrentSummoningLevelIndex = c.Level;
        Random random(1);
        // The queued number is what the draw gets as its roll, so the result does not depend on
        // the seed.
        random.QueueUnits({c.Roll});
        const SummonCardSaveStateCommand draw = SummonCard(config, record, c.Streak, random);
        EXPECT_EQ(config.TryGetCard(draw.CardIndex)->Rarity, c.Rarity);
        EXPECT_EQ(draw.RequiredSummonsForNextLevel, c.Goal);
    }
}

TEST(VerurAvivezerRules, WithoutLevelsASummonIsRefusedBeforeItIsPaid)
{
    TussleTest test("", {.SavedState = R"("PremiumCurrency": 30)", .ExpectedErrors = {"no summoning levels"}});
    // A copy, so clearing its levels leaves the loaded content as it is.
    VerurAvivezerConfig config = test.Config();
    config.Summoning.SummoningLevels.clear();
    const TweenedIconsTargetKey nowhere{"nowhere"};
    test.Finish(GameService<CardsController>().SummonSingleCard(config, nowhere, {}));
    // A summon that took its price before it looked for a level would leave less than 30.
    EXPECT_EQ(test.Get<IPremiumCurrencyController>().CurrentAmount().Get(), 30);
}

// In `CardData` each card has three numbers: its index, its level and its spare copies.
TEST(VerurAvivezerRules, DamageMultipliesHealthAddsAndUnknownCardsCountForNothing)
{
    const std::string damage = "0,0,0, 5,0,0"; // +5% and +10%
    const std::string health = "1,0,0, 6,0,0"; // +5% and +10%
    TussleTest test(R"("CardData": [)" + damage + ", " + health + ", 77,1,1]");
    const CardsController& cards = GameService<CardsController>();
    // The two damage cards give 1.05 * 1.1 = 1.155. Adding them up would give 1.15, so the two
    // ways can be told apart.
    EXPECT_FLOAT_EQ(cards.CalculateUnitDamageMultiplier(test.Config()), 1.05f * 1.1f);
    // Health adds the shares instead: 1 + 0.05 + 0.1.
    EXPECT_FLOAT_EQ(cards.CalculateUnitHealthMultiplier(test.Config()), 1.15f);
    // No owned card raises coins, so the multiplier is a neutral 1.
    EXPECT_EQ(cards.CalculateCoinMultiplier(test.Config()), 1);
}

// Card 6 has a negative level and negative copies, which both become 0, and both ages lie beyond
// the last one, whose index is 6.
TEST(VerurAvivezerRules, ImpossibleNumbersInARecordBecomeTheNearestPossibleOnes)
{
    TussleTest test(R"("CardData": [6,-3,-1, 77,1,1], "UnlockedPlayerAgeIndex": 9, "UnlockedEnemyAgeIndex": 8)");
    EXPECT_EQ(*test.General.Record().CardData, (std::vector{6, 0, 0, 77, 1, 1})) << "an unknown card stays as it is";
    // Card 6 counts with its first level, +10%; the unknown card 77 adds nothing.
    EXPECT_FLOAT_EQ(GameService<CardsController>().CalculateUnitHealthMultiplier(test.Config()), 1.1f);
    EXPECT_EQ(test.Battle().PlayerAge->DisplayName, "Space");
    // The label counts from 1, so index 6 is shown as 7.
    EXPECT_EQ(test.TextOf("MainMenuUI/_ageLabel"), "Age 7");
}

TEST(VerurAvivezerRules, SpendingPutsOnlyTheDotOfTheEvolutionOut)
{
    constexpr int priceOfEvolution = 2200;
    const std::string fiveCopiesOfFirstCard = R"(, "CardData": [0, 0, 5])";
    TussleTest test(Veteran + fmt::format(R"(, "GameCurrency": {})", priceOfEvolution) + fiveCopiesOfFirstCard);
    // This is the property and not its value, so each `Get` below sees the dots after the latest
    // step.
    const auto& dots = GameService<NotificationDotsController>().CurrentActiveDots();
    EXPECT_EQ(dots.Get(), Dots::UpgradesRelated) << "the first card never lights a dot";

    // Leaves a single coin. The evolution is out of reach again and its dot goes out, while the
    // dot of the upgrades stays until the player has looked at them.
    test.Modify(UpgradeBaseHealthSaveStateCommand{{.Cost = priceOfEvolution - 1}});
    EXPECT_EQ(dots.Get(), Dots::AgeUpgrades) << "although one coin buys no upgrade";

    test.General.ReachMenu();
    // Opening the section counts as having looked, which puts out the remaining dot.
    test.Tap("MainMenuUI/_progressionSectionButton");
    EXPECT_EQ(dots.Get(), Dots::None);
}

// In a new age the player has neither shooters nor heavy toys until he has bought them again.
TEST(VerurAvivezerRules, NoMissionIsLostWhenANewAgeBegins)
{
    for (const int mission : {8, 9}) // "Send 60 shooters", "Send 4 heavy toys"
    {
        // The record names no bought units, so they are missing as after an evolution. The mission
        // stands at 3, and neither its index nor this progress may change when the game starts.
        const TussleTest test(
            R"("UnlockedPlayerAgeIndex": 2)",
            {.SavedState = fmt::format(R"("VisitedGames": ["veruravivezer"], "MissionSystemSaveState": {{
                "CurrentMissionIndex": {}, "CurrentMissionGameId": "veruravivezer", "IntValue": 3 }})",
                                       mission)});
        EXPECT_EQ(test.State().MissionSystemSaveState->CurrentMissionIndex, mission);
        EXPECT_EQ(test.State().MissionSystemSaveState->IntValue, 3);
    }
}

TEST(VerurAvivezerRules, TheContentHoldsWhatTheCodeTakesForGranted)
{
    TussleTest test;
    const VerurAvivezerConfig& config = test.Config();
    const auto waves = Assets::Current().Load<WaveConfig>("VerurAvivezer/WaveConfig");
    test.Advance(0.1);
    std::set<std::string> names;
    // Null for the first age, which has no predecessor and passes the comparison below.
    std::array<const TroopData*, 3> before{};
    for (const Asset<AgeConfig>& age : config.Ages)
    {
        SCOPED_TRACE(age->DisplayName);
        const auto units = age->Units();
        const auto isStronger = [](const TroopData* unit, const TroopData* old)
        { return !old || (unit->Damage > old->Damage && unit->Health > old->Health); };
        // `std::exchange` hands over the previous age's units and stores the present ones for the
        // next turn. The units are compared place by place, first with first, and each has to beat
        // its predecessor in both damage and health.
        EXPECT_TRUE(std::ranges::equal(units, std::exchange(before, units), isStronger))
            << "as the player is told before he evolves";
        EXPECT_LT(age->StartingFood, age->FirstUnit->FoodCost) << "a battle opens with a short look around";

        // Ages and units share one set, so an age may not be named like a unit either. `second` is
        // false if the name was there before.
        EXPECT_TRUE(names.insert(age->DisplayName).second) << "waves are found by the age's name";
        for (const TroopData* unit : units)
        {
            EXPECT_TRUE(names.insert(unit->DisplayName).second) << "models are found by the unit's name";
        }

        const WavesForAge* const own = waves->GetWavesForAge(*age);
        // ASSERT leaves the test here, as the loop below could not read a missing list of waves.
        ASSERT_TRUE(own && !own->Waves.empty());
        for (const Wave& wave : own->Waves)
        {
            EXPECT_FALSE(wave.Companies.empty());
            for (const Company& company : wave.Companies)
            {
                // The unit must be one of the age's three, and exactly once among them.
                EXPECT_EQ(std::ranges::count(units, company.Unit.Get()), 1) << "only the age's own models are loaded";
            }
        }
    }

    std::set<CardRarity> rarities;
    for (const Asset<CardConfig>& card : config.Cards)
    {
        rarities.insert(card->Rarity);
    }
    EXPECT_EQ(rarities.size(), 4u) << "a card of each can be drawn";
    for (const CardSummoningLevelConfig& level : config.Summoning.SummoningLevels)
    {
        // The weights are fractions that need not add up to exactly 1 in floating point, hence the
        // small tolerance.
        EXPECT_NEAR(level.CommonWeight + level.RareWeight + level.EpicWeight + level.LegendaryWeight, 1, 1e-6)
            << "the player sees them as percentages";
    }
}

TEST(VerurAvivezerLane, AUnitInRangeComesBeforeTheBaseUnlessTheSceneHasThemStormIt)
{
    // The distances between the two units frame the shooter's reach. At 0.8 the enemy is in range,
    // at 1.4 it is seen but out of range, and at 1.7 it is not seen. The second case is the one
    // where the scene matters: the enemy is in range, but the scene's setting turns the shooter to
    // the nearer base.
    const struct
    {
        const char* Name;
        float ShooterX;
        float EnemyX;
        // With the scene's `PenaltyForBase`, which makes bases attractive.
        TroopState State;
        bool AimsAtUnit;
        bool AimsAtUnitByDefault;
    } cases[] = {
        {"the unit beside it", 0.5f, 0.45f, TroopState::Targeting, true, true},
        {"in range, but the base is nearer", 0.9f, 0.1f, TroopState::Targeting, false, true},
        {"out of range, unlike the base", 0.9f, -0.6f, TroopState::Targeting, false, false},
        {"seen, but out of range", -1, 0.4f, TroopState::MovingToTarget, true, true},
        {"not seen", -1, 0.7f, TroopState::Moving, false, false},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        TussleTest test;
        TroopBehaviour& shooter = test.Spawn(Side::Player, c.ShooterX, Shooter);
        TroopBehaviour& enemy = test.Spawn(Side::Enemy, c.EnemyX);
        // The empty braces leave out the scene's setting, so this is the choice by default.
        Targeting().LookForTarget(shooter, {}, {test.BaseOf(Side::Enemy), enemy});
        EXPECT_EQ(shooter.Target() == &enemy, c.AimsAtUnitByDefault);

        // Otherwise the target just found would still be set when the lane makes its own choice.
        shooter.ResetTarget();
        test.Lane().UpdateCycle();
        EXPECT_EQ(shooter.State(), c.State);
        EXPECT_EQ(shooter.Target() == &enemy, c.AimsAtUnit);
    }
}

// Three shooters may share the nearer enemy; the fourth goes for the one twice as far away. All
// four choose in a single cycle, so each choice has to take account of those made just before it.
TEST(VerurAvivezerLane, TheFourthShooterPrefersAnotherTarget)
{
    TussleTest test;
    const TroopBehaviour& near = test.Spawn(Side::Enemy, 0.5f);
    const TroopBehaviour& far = test.Spawn(Side::Enemy, 1);
    std::vector<const TroopBehaviour*> shooters;
    for (int i = 0; i < 4; ++i)
    {
        shooters.push_back(&test.Spawn(Side::Player, 0, Shooter));
    }
    test.Lane().UpdateCycle();
    EXPECT_EQ(shooters[2]->Target(), &near);
    EXPECT_EQ(shooters[3]->Target(), &far);
}

TEST(VerurAvivezerLane, NeitherShotsNorHealthBarsOfTheFallenHangOverADecidedBattle)
{
    // Counts active nodes only, so shots that are switched off do not matter.
    const auto countShots = [](const TussleTest& test)
    { return test.Lane().GetNode().GetAllBelow<ProjectileBehaviour>(Search::Active).size(); };
    TussleTest test;
    test.RunLane();
    test.Spawn(Side::Player, 0.5f, Shooter);
    test.Await([&] { return countShots(test) == 1; }, "it has shot");
    // Covers the second way to leave a shot behind: at the end the first shooter's shot is in the
    // air, while this one is about to let go of another.
    TroopBehaviour& late = test.Spawn(Side::Player, 0.5f, Shooter);
    test.Await([&] { return late.State() == TroopState::Attacking; }, "another winds up");
    TroopBehaviour& loser = test.Spawn(Side::Enemy, -1);
    loser.TakeDamage({"test"}, 1); // shows its health bar

    // With its base fallen, the enemy's side has lost, and this decides the battle.
    test.Fell(test.BaseOf(Side::Enemy));
    test.Await([&] { return test.Lane().WinningSide()->has_value(); }, "the battle is decided");
    test.StopLane();
    test.Advance(1);
    EXPECT_EQ(countShots(test), 0);
    EXPECT_TRUE(loser.GetNode().GetAllBelow<HealthBar>(Search::Active).empty());
}

TEST(VerurAvivezerLane, TheFallenFinishTheirFallWhenABattleEndsAndDoNotFallAgain)
{
    // A unit shrinks to nothing as it falls, so a scale of 0 means that its fall is finished.
    const auto size = [](const TroopBehaviour& unit) { return unit.GetNode().FindBelow("Tilt")->LocalScale(); };
    TussleTest test;
    test.RunLane();
    TroopBehaviour& early = test.Spawn(Side::Enemy, 0);
    test.Fell(early);
    test.Advance(0.5); // a fall takes a little less
    TroopBehaviour& late = test.Spawn(Side::Player, 0);
    test.Fell(late);
    test.Advance(0.1);

    test.Fell(test.BaseOf(Side::Enemy));
    test.Await([&] { return test.Lane().WinningSide()->has_value(); }, "the battle is decided");
    test.StopLane();
    test.Advance(0.1);
    // Had the end of the battle started this fall again, the unit would still be visible after a
    // tenth of a second.
    EXPECT_EQ(size(early), Vector3(0)) << "fell before the end";
    // Together with the two tenths before, this gives the late unit at least 0.6 seconds, more
    // than a fall takes.
    test.Advance(0.4);
    EXPECT_EQ(size(late), Vector3(0)) << "was falling at the end";
}

TEST(VerurAvivezerLane, UnitsOnOneSpotAreSeenSideBySide)
{
    TussleTest test;
    test.General.ReachMenu();
    test.Battle().State->BattlePauseSpeed.Set(1); // unlike `RunLane`, this lets nobody walk
    const TroopBehaviour* const units[] = {&test.Spawn(Side::Player, 0), &test.Spawn(Side::Player, 0)};
    test.Advance(1);
    // Both keep the same position for the rules of the battle; they are moved apart only where
    // they are seen.
    EXPECT_EQ(units[0]->Position(), units[1]->Position());
    EXPECT_GT(glm::distance(units[0]->SeenAt(), units[1]->SeenAt()), 0.15f);
}

// Equal units would strike each other down together. The player's is left with one health, so an
// even fight goes to him.
TEST(VerurAvivezerLane, OfTwoEqualFightersThePlayersKeepsOneHealth)
{
    TussleTest test;
    test.RunLane();
    const TroopBehaviour& own = test.Spawn(Side::Player, 0);
    const TroopBehaviour& enemy = test.Spawn(Side::Enemy, 0.3f);
    test.Await([&] { return enemy.IsDead(); }, "the enemy has fallen");
    test.StopLane();
    EXPECT_EQ(own.Health(), 1);
}

TEST(VerurAvivezerLane, TheSplashOfAThrowerWhoHasGoneHitsOnlyTheOtherSide)
{
    TussleTest test;
    const TroopBehaviour& own = test.Spawn(Side::Player, 0);
    TroopBehaviour& target = test.Spawn(Side::Enemy, 0);
    const TroopBehaviour& beside = test.Spawn(Side::Enemy, 0.1f);
    // Lies 0.2 from the target, outside the splash of 0.15, while the one beside it at 0.1 is
    // inside.
    const TroopBehaviour& apart = test.Spawn(Side::Enemy, 0.2f);
    // Taken before the hit. All four units start with the same health, so this one number serves
    // for each of them.
    const float unhurt = own.Health();

    // No unit with this id is on the lane. The shot carries its side and damage itself, and the
    // side spares the player's unit although it stands right on the target.
    const Shot shot{.Thrower = {"P-7", FighterType::Projectile}, .ThrowerSide = Side::Player, .Damage = 5};
    test.Lane().OnProjectileHit(shot, target, /*splashRadius=*/0.15f);
    EXPECT_EQ((std::vector{own.Health(), target.Health(), beside.Health(), apart.Health()}),
              (std::vector{unhurt, unhurt - 5, unhurt - 5, unhurt}));
}

TEST(VerurAvivezerLane, WavesEndWithAMarkedUnitAndStartOverWhereTheyLoop)
{
    for (const bool loop : {true, false})
    {
        // Two waves replace the real ones: the first has a company of three and a company of one,
        // the second a single unit. A company without `UnitsSpawned` sends one.
        TussleTest test("", {.Assets = fmt::format(R"({{ "key": "VerurAvivezer/WaveConfig", "WaveConfig": {{
            "WavesLoop": {}, "WavesForAge": [{{ "Age": "VerurAvivezer/Clay/Age", "Waves": [
                {{ "Companies": [{{ "Unit": "VerurAvivezer/Clay/Melee", "UnitsSpawned": 3 }}, {{ "Unit": "VerurAvivezer/Clay/Melee" }}] }},
                {{ "Companies": [{{ "Unit": "VerurAvivezer/Clay/Melee" }}] }}] }}] }} }})",
                                                   loop)});
        auto& enemy = GameService<EnemyPlayerBattleController>();
        std::vector<std::string> texts;
        // Registered before the setup, so that the first text is caught as well.
        test.Battle().State->WaveText.OnChange(&enemy, [&](const auto& text) { texts.push_back(*text); });
        enemy.SetupForBattle(*test.Battle().EnemyAge);
        enemy.UpdateCycle(6.9f);
        EXPECT_TRUE(texts.empty()) << "the first company comes after seven seconds";

        for (int company = 0; company < 4; ++company)
        {
            // Longer than any wait between companies, yet each call sends just one. There are
            // three companies, so the fourth call shows whether the waves start over.
            enemy.UpdateCycle(100);
            test.Advance(0.3); // its units come one after the other
        }
        // A unit's id names its wave, its company and itself. Only companies are counted from 1.
        std::string units;
        for (const TroopBehaviour* unit : test.Lane().GetNode().GetAllBelow<TroopBehaviour>(Search::Active))
        {
            units += unit->Id() + (unit->LastOfItsWave() ? "! " : " ");
        }
        // The mark follows the last unit of a wave's last company, so E-0-1-2 has none although it
        // ends its own company. After the loop the ids begin again with the first wave.
        const std::string once = "E-0-1-0 E-0-1-1 E-0-1-2 E-0-2-0! E-1-1-0! ";
        EXPECT_EQ(units, loop ? once + "E-0-1-0 E-0-1-1 E-0-1-2 " : once);
        // A text comes with a new wave and not with each company, so the second company of the
        // first wave adds none. The last wave is called final even if the waves loop.
        EXPECT_EQ(texts, loop ? (std::vector<std::string>{"Wave 1", "Final Wave", "Wave 1"})
                              : (std::vector<std::string>{"Wave 1", "Final Wave"}));
    }
}
}
