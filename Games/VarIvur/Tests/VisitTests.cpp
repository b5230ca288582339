/*
 * Takes the game through whole visits, from the card at its start to the way out into another
 * game, and runs the shared checks of assets, pictures, random touches, standstill and restarts on
 * it. The tests of leaving bring the game into an awkward state first, under the card, in the
 * middle of a death or without one of its engines, and end in LeaveAndExpectNothingLeft. Most use
 * the plain ShellTest, as MeadowTest replaces the animals, plants and scenery.
 */
#include "Application/Testing/ScreenTest.h"
#include "Engine/Testing/CheckAssets.h"
#include "Engine/Testing/CheckPictures.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/VarIvur/Scripts/Entities/HealthBar.h"
#include "Games/VarIvur/Scripts/Plants/Plant.h"
#include "Games/VarIvur/Scripts/UI/ExampleUI.h"
#include "Games/VarIvur/Tests/MeadowTest.h"
#include "Shared/Testing/CheckRestarts.h"
#include "Shared/Testing/CheckStandstill.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::VarIvur
{
using namespace Application;

namespace
{
// The player may leave for another game.
ShellOptions WithWayOut(std::string assets = {})
{
    // Both games are unlocked in the saved state, under their names in lower case, and the other
    // one is added to the program, so that there is somewhere to go.
    return {.SavedState = R"("UnlockedGames": ["raraduvavad", "varivur"])",
            .Assets = std::move(assets),
            .Games = {"RaraDuvavad"},
            .RealGame = "VarIvur"};
}

void LeaveAndExpectNothingLeft(ShellTest& game)
{
    // Needs the list of games or the games button within reach, and gives the game two seconds to
    // clear away its entities, bars and screen.
    Shared::LeaveForGame(game, "RaraDuvavad");
    game.Advance(2);
    EXPECT_EQ(FindInScenes<Entity>(Search::All), nullptr);
    EXPECT_EQ(FindInScenes<HealthBar>(Search::All), nullptr);
    EXPECT_EQ(FindInScenes<ExampleUIRoot>(Search::All), nullptr);
}

TEST(VarIvurAssets, AllWork)
{
    // The shared checks return their findings as text, so an empty one means success and a failure
    // prints what was found.
    EXPECT_EQ(CheckAssets(), "");
}

TEST(VarIvurAssets, AllCanBeSeen)
{
    EXPECT_EQ(CheckPictures(), "");
}

TEST(VarIvurFingers, RandomOnesDoNoHarm)
{
    EXPECT_EQ(CheckRandomFingers("VarIvur", /*seconds=*/120), "");
}

TEST(VarIvurStandstill, NothingHappensBelowTheListOfGames)
{
    // The screen goes on counting frames.
    EXPECT_EQ(Shared::CheckStandstill("VarIvur", {"_frameCountText"}), "");
}

TEST(VarIvurRestarts, KeepTheTimePlayed)
{
    EXPECT_EQ(Shared::CheckPlayTimeRestarts("VarIvur"), "");
}

TEST(VarIvurVisit, EndsByTheGamesButtonAndLeavesNoFileOrEvent)
{
    ShellTest game{WithWayOut()};
    // The shell has reported the start by the time of the first tap.
    std::optional<std::size_t> reportsAtFirstTap;
    std::size_t reportsInLastFight = 0;
    // Keeps the number of the first touch, since value_or takes the new number just while there is
    // none.
    game.OnTouch = [&] { reportsAtFirstTap = reportsAtFirstTap.value_or(game.Reports().size()); };
    // Follows the number for as long as a slime lives, so in the end it is that of the last frame
    // with one. If it equals the number at the first touch, nothing was reported in between.
    game.OnFrame = [&] { reportsInLastFight = FindPet("Slime") ? game.Reports().size() : reportsInLastFight; };
    PlayThrough::Find("VarIvur")->Play(game);
    EXPECT_TRUE(Shared::IsRunning("RaraDuvavad"));
    EXPECT_EQ(game.CountLogged("VarIvur!"), 1);
    EXPECT_EQ(game.CountLogged("Hello World!"), 1);
    EXPECT_FALSE(game.SavedFiles().contains("varivur.json"));
    EXPECT_EQ(reportsInLastFight, reportsAtFirstTap);
}

TEST(VarIvurVisit, TheJoystickRestsUnderTheCardWhichCountsFramesAndDoesNotComeBack)
{
    ShellTest game{{.RealGame = "VarIvur"}};
    game.AwaitShown(ExitButton, 20);
    EXPECT_EQ(FindAllInScenes<Plant>(Search::Active).size(), 80u) << "5 times 6 in one patch, and 5 times 5 in two";

    EXPECT_EQ(game.TextOf("ExampleUI/_frameCountText"), std::to_string(game.GetEngine().GetClock().FrameCount()));
    const Vector3 start = PlaceOf("Character");
    // Under the card the drag must not reach the joystick. The same player walks as soon as the
    // card is closed.
    game.Drag(start, start + Vector3(0, 0, 3), 1);
    EXPECT_LT(glm::distance(PlaceOf("Character"), start), 0.05f);

    game.Tap(ExitButton);
    game.Steer(-1, 0);
    game.Advance(8);
    EXPECT_NEAR(PlaceOf("Character").x, -19.6f, 0.1f) << "the rim holds him";
    EXPECT_FALSE(game.IsShown(ExitButton));
}

TEST(VarIvurVisit, TheBackKeyClosesTheCard)
{
    struct Callbacks final : VarIvurUIHandle::ICallbacks
    {
        // The back key must close the card without pressing its log button, so a call of this
        // fails the test.
        void OnLog() override { ADD_FAILURE(); }
    } callbacks;
    ScreenTest screens;
    const ReadOnlyProperty<int> frameCount{7};
    const auto card = screens.Show<VarIvurUIHandle>(frameCount, callbacks);
    screens.PressBack();
    screens.Advance(1);
    EXPECT_EQ(card->State(), UIState::Done);
}

TEST(VarIvurLeaving, IsPossibleUnderTheCard)
{
    ShellTest game{WithWayOut()};
    game.AwaitShown(ExitButton, 20);
    game.Advance(1);
    game.Back();
    game.Await(Shared::IsSelectionReady, "the games are shown");
    LeaveAndExpectNothingLeft(game);
}

TEST(VarIvurLeaving, IsPossibleWhileAnimalsFightDieAndDig)
{
    // The slimes die one after the other, so that there soon is a dying one whenever the player has closed the card.
    std::string animals =
        R"({ "base": "VarIvur/Dog", "position": [0, 0, -12], "PetBehavior": { "holeDigChance": 1 } })";
    for (int i = 0; i < 10; ++i)
    {
        // Ten pairs stand 4 units apart, from x = -18 to 18, with a slime one unit before its
        // sheep. The slimes have 4 to 13 health, and the sheep have 99 to outlast them.
        animals += fmt::format(
            R"(, {{ "name": "Slime", "base": "VarIvur/Slime", "position": [{0}, 0, 10], "Entity": {{ "health": {1} }} }},
            {{ "name": "Sheep", "base": "VarIvur/Sheep", "position": [{0}, 0, 11], "Entity": {{ "health": 99 }} }})",
            i * 4 - 18, 4 + i);
    }
    ShellTest game{WithWayOut(R"({ "key": "VarIvur/Animals", "template": { "children": [ )" + animals + " ] } }")};
    game.Tap(ExitButton);
    bool wasDying = false;
    game.OnFrame = [&]
    {
        const PetBehavior* const slime = FindPet("Slime");
        // Once the sheep are gone with the scene, the last value stays. It thus tells whether the
        // first slime was dying in the last frame in which the game was there, and the final check
        // relies on that.
        wasDying = FindPet("Sheep") ? slime && slime->Get<Entity>()->Health() <= 0 : wasDying;
    };
    // A slime is dying only for a moment. The list of games stops the game in that moment.
    game.Await([&] { return wasDying; }, "one dies");
    game.Back();
    game.Await(Shared::IsSelectionReady, "the games are shown");
    LeaveAndExpectNothingLeft(game);
    EXPECT_TRUE(wasDying);
}

TEST(VarIvurLeaving, ASceneWithoutAnEngineSaysSoOnceAndCanBeLeft)
{
    // In each case one engine is there and the other is not. MeadowTest could not be used, as it
    // waits for a PetEngine.
    const std::pair<std::string, std::string> cases[] = {
        {"has no PetEngine.", R"("VarIvurEngine": { "healthBarPrefab": "VarIvur/HealthBar", "HealthBarCanvas": "." })"},
        {"has no VarIvurEngine.",
         R"("PetEngine": { "navMesh": "Ground", "PlayerTransform": "Character", "holePrefab": "VarIvur/Models/Hole" })"},
    };
    for (const auto& [error, otherEngine] : cases)
    {
        SCOPED_TRACE(error);
        ShellTest game{WithWayOut(R"({ "key": "VarIvur/Main", "scene": [
            { "base": "Shared/Camera" }, { "base": "Shared/PlayerCharacter" }, { "name": "Ground", "base": "VarIvur/Ground" },
            { "name": "A", "base": "VarIvur/Dog" }, { "base": "VarIvur/Bear", "position": [1, 0, 0] }, { "Canvas": {}, )" +
                                  otherEngine + " } ] }")};
        game.ExpectError(error);
        game.Tap(ExitButton);
        // The blow makes the dog need its health bar and its death, which must work out even with
        // an engine absent.
        EntityOf("A").TakeDamage(99, *FindNode("Character"));
        LeaveAndExpectNothingLeft(game);
        // Two animals and a deadly blow give several occasions to complain, but the log may hold
        // one entry.
        EXPECT_EQ(game.CountLogged(" has no "), 1);
    }
}
}
}
