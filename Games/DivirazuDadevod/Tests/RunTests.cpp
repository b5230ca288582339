/*
 * Checks the course of an attempt and what outlives it. Points lead to a level, a level opens an
 * offer, the offer slows the clock to a standstill, and picking a card sets it going again.
 * Upgrades and monsters end with the attempt, while the level, its points and crystals on the
 * ground stay. Many tests stage this in a SiegeTest and read the labels on the screen; others
 * start the real game in a ShellTest or load small assets of their own.
 */
#include "Engine/UI/Slider.h"
#include "Games/DivirazuDadevod/Tests/SiegeTest.h"
#include "Shared/Testing/BreakFirstScene.h"
#include "Shared/Testing/MetaPlay.h"

#include <functional>
#include <set>
#include <string>
#include <tuple>
#include <utility>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr const char* Cards[] = {"First", "Second", "Third"};

// Gives every other upgrade up to its last level, so that all offers have only "Speed".
void GiveAllButSpeed()
{
    // These are 10 + 7 + 8 + 5 = 30 levels. With the five of Speed there are 35, the total that a
    // test below expects.
    GiveUpgrade("Damage", 10);
    GiveUpgrade("Fire Rate", 7);
    GiveUpgrade("Health", 8);
    GiveUpgrade("Shotgun", 5);
}

// Empty while none is shown.
std::string ComboText()
{
    std::string shown;
    // Texts that show at the same time are joined, so an old and a new one together would read
    // "2x3x" and fail the comparison.
    for (const Text* text : FindNode("_comboScoreTextParent")->GetAllBelow<Text>(Search::Active))
    {
        shown += text->Value();
    }
    return shown;
}
}

TEST(DivirazuDadevodOffers, ALevelUpDropsTheSurplusAndSlowsTheWorldUntilACardIsPicked)
{
    SiegeTest game;
    game.Run().AddXP(2);
    EXPECT_EQ(game.Label("_playerXPText"), "2/3");
    game.PressKey(Key::X);
    game.Advance(0.8);
    // The 2 points he already had are not carried over: the new level starts at 0, and its price
    // has risen from 3 to 4.
    EXPECT_EQ(game.Label("_playerXPText"), "0/4");
    EXPECT_EQ(game.Label("_playerLevelText"), "1");
    EXPECT_EQ(game.TimeScale(), 1);
    std::set<std::string> names;
    for (const std::string card : Cards)
    {
        names.insert(game.Label(card + "/_name"));
    }
    // The set drops equal names, so a size of 3 means that no upgrade is offered twice.
    EXPECT_EQ(names.size(), 3u);

    game.Advance(0.45);
    // 0.8 + 0.45 = 1.25 seconds is the middle of the slowing down. An even fall would stand at 0.5
    // here; the expected 0.25 belongs to one that is steeper at first.
    EXPECT_NEAR(game.TimeScale(), 0.25, 0.12) << "after a second, the world slows down for half a second";
    game.Advance(5);
    EXPECT_EQ(game.TimeScale(), 0);

    game.Tap(Survivor::FirstCard);
    EXPECT_EQ(game.TimeScale(), 1);
    EXPECT_EQ(game.UpgradeCount(), 1);
    EXPECT_FALSE(game.IsShown(SiegeTest::Offer));
}

TEST(DivirazuDadevodOffers, TwoLevelsGiveOnePickAndAQuickOneDoesNotStopTheSlowingDown)
{
    SiegeTest game;
    game.GainLevel();
    game.GainLevel();
    game.Tap(Survivor::FirstCard);
    // The card was picked before the world began to slow down. The slowing still runs its course,
    // and afterwards the clock must return to 1 without another pick.
    EXPECT_TRUE(game.AdvanceUntil([&] { return game.TimeScale() < 0.2; }, 2));
    game.Advance(1);
    EXPECT_EQ(game.TimeScale(), 1);
    EXPECT_EQ(game.Run().PlayerLevel(), 2);
    EXPECT_EQ(game.UpgradeCount(), 1);
    EXPECT_FALSE(game.IsShown(SiegeTest::Offer));
}

TEST(DivirazuDadevodOffers, OnlyUpgradesWithANextEntryAreOfferedAndWithoutAnyTheGameGoesOn)
{
    SiegeTest game;
    GiveAllButSpeed();
    GiveUpgrade("Speed", 4);
    game.GainLevel();
    game.Advance(0.5);
    EXPECT_EQ(game.Label("First/_name"), "Speed");
    EXPECT_EQ(game.Label("First/_level"), "LV. 5");
    EXPECT_EQ(game.Label("First/_effectAmount"), "50%");
    // Only Speed has an entry left, so the other cards stay hidden instead of repeating it.
    EXPECT_FALSE(game.IsShown("DivirazuDadevodUI/Second"));
    game.Tap(Survivor::FirstCard);
    game.Advance(2);
    EXPECT_EQ(game.UpgradeCount(), 35) << "all levels of all upgrades";

    game.GainLevel();
    // With nothing left to offer, the level still rises, but for three seconds neither the clock
    // nor the screen may change.
    EXPECT_FALSE(game.AdvanceUntil([&] { return game.TimeScale() != 1 || game.IsShown(SiegeTest::Offer); }, 3));
    EXPECT_EQ(game.Label("_playerLevelText"), "2");
}

TEST(DivirazuDadevodOffers, OneThatOutlivesADeathShowsWhatThePickWillGive)
{
    SiegeTest game;
    GiveAllButSpeed();
    GiveUpgrade("Speed", 2);
    game.KillHero();
    game.Advance(0.5);
    // The level comes half a second after his death, and the next attempt begins under the open
    // offer. That ends his two levels of Speed, so the card must say 1 where it would have said 3.
    game.GainLevel();
    game.Advance(2);
    EXPECT_EQ(game.Label("First/_level"), "LV. 1");
}

TEST(DivirazuDadevodOffers, OneThatHeDiesUnderStaysUntilHePicksAndThePickIsForTheNextAttempt)
{
    // Before the world slows down, and while it does.
    for (const double secondsToDeath : {0.8, 1.3})
    {
        SiegeTest game;
        game.Advance(3);
        EXPECT_FALSE(game.IsShown("DivirazuDadevodUI/_fallenBanner"));
        GiveAllButSpeed();
        GiveUpgrade("Speed", 2);
        game.GainLevel();
        game.Advance(secondsToDeath);
        game.KillHero();
        // The clock stands still under the offer, so even five seconds must not bring the next
        // attempt. It waits for the pick.
        game.Advance(5);
        EXPECT_TRUE(game.Run().IsGameOver());
        EXPECT_EQ(game.TimeScale(), 0);
        EXPECT_TRUE(game.IsShown("DivirazuDadevodUI/_fallenOfferTitle"));
        EXPECT_FALSE(game.IsShown("DivirazuDadevodUI/_fallenBanner"));
        EXPECT_EQ(game.Label("First/_level"), "LV. 3");

        game.Tap(Survivor::FirstCard);
        EXPECT_FALSE(game.IsShown(SiegeTest::Offer));
        // He may pick once more before the next attempt, because crystals were still flying to him.
        GiveUpgrade("Speed");
        game.Await([&] { return !game.Run().IsGameOver(); }, "the next attempt begins", 2);
        // The card takes Speed to 3 and the second pick to 4. The 30 levels of the other upgrades
        // have ended with the attempt and no longer count. The fourth entry adds 1.8 to the basic
        // speed of 4, which makes 5.8.
        EXPECT_EQ(game.UpgradeCount(), 4) << "Speed goes on from the level that the card has shown";
        EXPECT_EQ(game.CountLogged("Speed Upgrade: 1.8 Speed: 5.8"), 1);
    }
}

TEST(DivirazuDadevodRun, UpgradesReplaceTheirLastAmountAndEndWithTheAttemptWhileLevelAndCrystalsStay)
{
    SiegeTest game;
    SurvivorEngine& run = game.Run();
    game.GainLevel();
    game.Tap(Survivor::FirstCard);
    game.Advance(2);
    game.BeginAnew();
    run.AddXP(1);
    game.Hero().TakeDamage(30);

    // Each upgrade counts with the second entry in its list, and no longer with the first.
    for (const char* name : {"Damage", "Fire Rate", "Speed", "Health", "Shotgun"})
    {
        GiveUpgrade(name, 2);
    }
    EXPECT_FLOAT_EQ(run.ProjectileDamage(), 3);
    EXPECT_FLOAT_EQ(run.ShootInterval(), 0.225f);
    EXPECT_FLOAT_EQ(run.MoveSpeed(), 5.4f);
    EXPECT_EQ(run.ShotCount(), 4);
    EXPECT_EQ(game.CountLogged("Speed Upgrade: 1.4 Speed: 5.4"), 1);
    game.Hero().TakeDamage(30);
    const Slider& healthBar = *FindNode("_playerHealthSlider")->Get<Slider>();
    // The first 30 points of damage no longer show, because gaining Health has filled him up to
    // 190. Only the second 30 are missing, which leaves 160.
    EXPECT_FLOAT_EQ(healthBar.Value(), 160.0f / 190);

    // A crystal on the ground and a living brute are left for the new attempt: the crystal must
    // still be there afterwards, the brute must not.
    game.KillMonsterAt({8, 0, 0});
    PlaceMonster("Brute", {0, 0, -20});
    game.BeginAnew();
    EXPECT_EQ(std::tuple(run.ProjectileDamage(), run.ShootInterval(), run.MoveSpeed(), run.ShotCount()),
              std::tuple(1.0f, 0.5f, 4.0f, 1));
    EXPECT_EQ(game.Hero().Health(), 100);
    EXPECT_EQ(healthBar.Value(), 1);
    EXPECT_EQ(game.Label("_playerLevelText"), "1");
    EXPECT_EQ(game.Label("_playerXPText"), "1/4");
    EXPECT_EQ(game.Count<SurvivorEnemy>(), 0);
    EXPECT_EQ(game.Count<DivirazuDadevodPickup>(), 1);
}

TEST(DivirazuDadevodRun, MonstersGrowOutOfTheGroundRoundHimUntilEnoughLive)
{
    // In the scene, a monster comes every 1.1 seconds, 13 units away from him, until so many live.
    constexpr std::size_t mostMonsters = 350;
    SiegeTest game;
    game.ToggleShooting();
    game.ToggleSpawning();
    const auto& enemies = game.Run().Enemies();
    ASSERT_TRUE(game.AdvanceUntil([&] { return !enemies.empty(); }, 1.1));
    EXPECT_NEAR(glm::length(enemies[0]->GetNode().Position()), 13, 0.2);
    // It is caught just after it has appeared, when it has hardly begun to grow.
    EXPECT_LT(enemies[0]->GetNode().LocalScale().x, 0.1);
    game.Advance(2.6);
    // At one every 1.1 seconds, two more come within 2.6 seconds, after 1.1 and 2.2.
    EXPECT_EQ(enemies.size(), 3u);

    // Fills the yard by hand, since waiting for 350 monsters would take about 350 * 1.1 = 385
    // seconds. They stand far off and one unit apart, so they neither reach him nor share a place.
    for (float x = -300; enemies.size() < mostMonsters; ++x)
    {
        PlaceMonster("Walker", {x, 0, 200});
    }
    // Longer than the 1.1 seconds between two monsters, so one would have come if the limit did
    // not hold.
    game.Advance(1.5);
    EXPECT_EQ(enemies.size(), mostMonsters);
}

TEST(DivirazuDadevodRun, ThePriceOfALevelAndWhatIsPaidOfItOutliveHim)
{
    SiegeTest game;
    for (int level = 0; level < 20; ++level)
    {
        game.GainLevel();
    }
    // Twenty levels have raised the price to 3 + 20 = 23. As 15 is less, the points stay as a part
    // payment and bring no further level.
    game.Run().AddXP(15);
    game.Tap(Survivor::FirstCard);
    game.Advance(2);
    EXPECT_EQ(game.Label("_playerXPText"), "15/23") << "the first level costs 3, and each one 1 more than the last";
    game.BeginAnew();
    EXPECT_EQ(game.Label("_playerXPText"), "15/23");
}

TEST(DivirazuDadevodRun, AllPlacedMonstersWalkToHimAndLeaveRoomForOthers)
{
    Application::ShellTest shell{{.RealGame = "DivirazuDadevod"}};
    Survivor{shell}.AwaitStart();
    // A copy, because new monsters join the engine's list while the clock advances, and the
    // distances are matched by index.
    const std::vector placed = Survivor::Run().Enemies();
    std::vector<float> distances;
    for (const Ref<SurvivorEnemy>& enemy : placed)
    {
        distances.push_back(glm::length(enemy->GetNode().Position()));
    }
    shell.Advance(3);
    for (std::size_t i = 0; i < placed.size(); ++i)
    {
        const Vector3 place = placed[i]->GetNode().Position();
        ASSERT_LT(glm::length(place), distances[i] - 2) << i;
        ASSERT_NEAR(place.y, 0, 0.1) << i;
    }
    EXPECT_GT(Survivor::Run().Enemies().size(), placed.size());
}

TEST(DivirazuDadevodEndurance, WhoOnlyWaitsFallsWithinAQuarterOfAnHour)
{
    Application::ShellTest shell{{.RealGame = "DivirazuDadevod"}};
    Survivor survivor{shell};
    survivor.AwaitStart();
    // Wait fails by throwing once its 900 seconds are over, so getting through without an
    // exception means that he has fallen in time.
    EXPECT_NO_THROW(survivor.Wait("he falls", [] { return Survivor::Run().IsGameOver(); }, 15 * 60));
}

TEST(DivirazuDadevodRun, KillsWithinTwoSecondsOfEachOtherMakeACombo)
{
    SiegeTest game;
    for (const char* expected : {"", "2x", "3x"})
    {
        game.KillMonsterAt({4, 0, -4});
        EXPECT_EQ(ComboText(), expected);
        EXPECT_EQ(FindNode("ScoreTextParent")->GetBelow<Text>(Search::Active)->Value(), "+1");
        // Just within the two seconds, so the next kill still belongs to the combo, yet long
        // enough for the "+1" to vanish.
        game.Advance(1.8);
    }
    EXPECT_EQ(FindNode("ScoreTextParent"), nullptr);
    // With the 1.8 seconds before, 2.3 have passed since the third kill, and the combo is over.
    // The next kill is the first of a new one and shows no text of its own; the one after it shows
    // "2x".
    game.Advance(0.5);
    for (const char* expected : {"3x", "2x"}) // the old one floats away until the new one shows
    {
        game.KillMonsterAt({4, 0, -4});
        EXPECT_EQ(ComboText(), expected);
    }
    game.Advance(3.3);
    game.KillMonsterAt({4, 0, -4});
    EXPECT_EQ(ComboText(), "");
}

TEST(DivirazuDadevodRun, AnEngineWithoutLevelsOrEnemiesIsRefused)
{
    for (const std::string list : {"levels", "enemyTemplates"})
    {
        // "Empty" takes everything from "Sound" and replaces a single list by an empty one. As
        // "Sound" loads without an error, that list alone must be the cause.
        const std::string assets = R"([ { "key": "Sound", "template": { "SurvivorEngine": { "killFeedback": null,
            "pickupTemplate": null, "levels": ["DivirazuDadevod/Level"], "enemyTemplates": ["DivirazuDadevod/Brute"] } } },
            { "key": "Empty", "template": { "base": "Sound", "SurvivorEngine": { ")" +
                                   list + R"(": [] } } } ])";
        const std::string fault = list + ": at least one";
        Application::ShellTest shell{{.Assets = assets, .ExpectedErrors = {fault}}};
        const AssetHandle sound = Assets::Current().Load("Sound");
        const AssetHandle empty = Assets::Current().Load("Empty");
        shell.Advance(0.1);
        EXPECT_EQ(sound.Error(), "");
        EXPECT_TRUE(empty.Error().contains(fault)) << empty.Error();
    }
}

TEST(DivirazuDadevodLeaving, TheGameCanBeLeftInTheMiddleOfAnything)
{
    // So slow that the moment lasts until the game has been left.
    constexpr double almostStill = 0.01;
    const std::pair<const char*, std::function<void(SiegeTest&)>> moments[] = {
        {"standing still under an offer",
         [](SiegeTest& game)
         {
             game.GainLevel();
             game.Await([&] { return game.TimeScale() == 0; }, "the world stands still");
         }},
        {"dead, with a bomb that ticks and a crystal in the air",
         [](SiegeTest& game)
         {
             game.PressKey(Key::F);
             game.KillMonsterAt({1, 0, 0});
             game.Advance(0.2);
             game.KillHero();
             game.GetEngine().GetClock().SetTimeScale(almostStill);
         }},
        {"on the way into the truck",
         [](SiegeTest& game)
         {
             game.Tap(Survivor::CarButton);
             game.GetEngine().GetClock().SetTimeScale(almostStill);
         }},
        {"driving",
         [](SiegeTest& game)
         {
             game.GetIn();
             game.Press(Survivor::ForwardPedal);
         }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        // Each moment needs a game of its own, because the round ends by leaving it.
        SiegeTest game;
        reach(game);
        Shared::LeaveForGame(game, "ExampleGame");
        game.Advance(3);
        // The clock may have been at 0 or 0.01 when he left. It must run normally again, or the
        // next game would hardly move.
        EXPECT_EQ(game.TimeScale(), 1);
        EXPECT_EQ(game.Count<Body>(), 0);
        EXPECT_FALSE(game.IsShown(Survivor::CarButton));
    }
}

TEST(DivirazuDadevodLeaving, ASceneWithoutTheEngineIsNamedAndTheGameBeginsAnew)
{
    Application::ShellTest shell{{.ExpectedErrors = {"SurvivorEngine"}, .RealGame = "DivirazuDadevod"}};
    const Subscription breaking = Shared::BreakFirstSceneWith<SurvivorEngine>();
    shell.AwaitShown("GenericErrorPopupUI/_continueButton", 20);
    shell.Tap("GenericErrorPopupUI/_continueButton");
    // The game must start after the button is tapped, although its first scene was broken.
    Survivor{shell}.AwaitStart();
    // A second message would mean that the new start had met the same fault.
    EXPECT_EQ(shell.CountLogged("SurvivorEngine"), 1);
}
}
