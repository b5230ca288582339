#include "Application/Scripts/Notifications/NotificationPermissionsWindowUI.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarInstaller.h"
#include "Application/Testing/RecordingFeatures.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Tasks/Flows.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

// Makes a game the running one.
struct PlayGame
{
    std::string Id;
    void Execute(ApplicationSaveState& state) const { state.CurrentGame = Id; }
};

// The bar without the features that it leads to: these only note what is asked of them.
class BottomMetaBar : public testing::Test, protected ScreenTest
{
protected:
    // The order matters: all bindings come before `Build`, and `Resolve` after it. The running
    // game has to be saved before the bar is used, as the bar names it in its requests: "Slide
    // Race" turns up there as "sliderace".
    BottomMetaBar()
    {
        // The recorders get this very list, so a test can read their notes without asking each of
        // them.
        _features->BindInstance(Requested);
        _features->BindInstance(Game.GetFiles());
        _features->BindInstance(Game.GetPlatform());
        _features->Bind<RecordingAnalytics, IAnalyticsController>();
        _features->Bind<RecordingBoostPass, IBoostPassController>();
        _features->Bind<RecordingCustomization, IPlayerCharacterCustomizationController>();
        _features->Bind<RecordingDailyLoginRewards, IDailyLoginRewardsController>();
        _features->Bind<RecordingGameSelection, IGameSelectionController>();
        _features->Bind<RecordingLoadingScreen, ILoadingScreenController>();
        _features->Bind<RecordingMissionRoad, IMissionRoadController>();
        _features->Bind<RecordingMissionSystem, IMissionSystemController>();
        _features->Bind<RecordingShop, IShopController>();
        _features->Bind<SaveStateController, ISaveStateController>();
        _features->Install<UniversalBottomMetaBarInstaller>();
        _features->Build();
        auto& saveState = _features->Resolve<ISaveStateController>();
        saveState.GetCurrentState();
        saveState.ModifyState(PlayGame{"Slide Race"});
        Bar().InitializeBar({}).Forget();
        Advance(1);
    }

    IUniversalBottomMetaBarController& Bar() { return _features->Resolve<IUniversalBottomMetaBarController>(); }
    void Choose(const char* game)
    {
        // Raises the event in place of the list of games, which is a recorder here and shows
        // nothing to tap.
        _features->Resolve<IGameSelectionController>().NextGameRequested().Raise(GameId{game});
    }

    // What was asked of other features since the last look.
    Requests Take() { return std::exchange(Requested, {}); }

    // Declared before `_features`, so it exists when the constructor binds it and is destroyed
    // after the recorders that write to it.
    Requests Requested;

private:
    ContainerPtr _features = Container::Create(&*Services);
};

TEST_F(BottomMetaBar, OpensTheScreenOfEachTabOnce)
{
    EXPECT_THAT(Take(), ElementsAre("ubm_progression_submenu_selected <none>"));
    Bar().ShowUI();
    Advance(0.3);
    // One continuous session: each row starts from the state that the row before it has left, so
    // rows cannot be reordered or removed singly. The second tap on the rewards asks for nothing
    // because that tab is open already. The games are first opened "from sliderace.bottom_bar",
    // but after the detour to the avatars the bar asks for "games again", since the list was not
    // closed in between.
    const struct
    {
        const char* Button;
        Requests Requested;
    } taps[] = {
        {"_rewardsButton", {"ubm_tab_selected Rewards", "rewards"}},
        {"_rewardsButton", {}},
        {"_avatarsButton", {"ubm_tab_selected Avatar", "avatar"}},
        {"_shopButton", {"ubm_tab_selected Store", "shop from sliderace.bottom_bar"}},
        {"_progressButton",
         {"ubm_tab_selected Progression", "ubm_progression_submenu_selected StarPass", "road of sliderace"}},
        {"_boostPassButton", {"ubm_progression_submenu_selected BoostPass", "boost pass of sliderace from bottom_bar"}},
        {"_missionsButton", {"ubm_progression_submenu_selected Missions", "missions"}},
        {"_progressButton", {}}, // closes the menu
        {"_progressButton",
         {"ubm_progression_submenu_selected <none>", "ubm_progression_submenu_selected StarPass", "road of sliderace"}},
        {"_gamesButton", {"ubm_tab_selected Games", "games from sliderace.bottom_bar"}},
        {"_avatarsButton", {"ubm_tab_selected Avatar", "avatar"}},
        {"_gamesButton", {"ubm_tab_selected Games", "games again"}},
        {"_continueButton", {"continue"}},
    };
    for (const auto& tap : taps)
    {
        SCOPED_TRACE(tap.Button);
        Tap(std::string{"UniversalBottomMetaBar/"} + tap.Button);
        EXPECT_EQ(Take(), tap.Requested);
        SavePicture(std::string{"BottomMetaBar"} + tap.Button);
    }
    // The last row has continued the game, which takes the tabs away.
    EXPECT_FALSE(IsShown("UniversalBottomMetaBar/_gamesButton"));
}

TEST_F(BottomMetaBar, LeadsBackToTheGamesByTheBackKey)
{
    Bar().ShowUI();
    Take();
    // The first press only puts the tabs away and asks for nothing. It takes the second one to
    // open the games.
    PressBack();
    EXPECT_FALSE(IsShown("UniversalBottomMetaBar/_gamesButton"));
    EXPECT_THAT(Take(), ElementsAre());
    PressBack();
    EXPECT_THAT(Take(), ElementsAre("ubm_tab_selected Games", "games from sliderace.bottom_bar"));

    // The list of games is still open, but the missions have taken its place.
    Bar().ShowMissions({}).Forget();
    Bar().HideUI();
    // Drops what showing the missions has noted, so that the next check sees the back key alone.
    Take();
    PressBack();
    EXPECT_THAT(Take(), ElementsAre("ubm_tab_selected Games", "games again"));
    PressBack();
    EXPECT_THAT(Take(), ElementsAre()) << "they are open already";
    EXPECT_FALSE(IsShown("UniversalBottomMetaBar/_gamesButton"));
    // The button for continuing can be tapped although the tabs are hidden, so the two are shown
    // independently of each other.
    Tap("UniversalBottomMetaBar/_continueButton");
    EXPECT_THAT(Take(), ElementsAre("continue"));
}

TEST_F(BottomMetaBar, ClosesWhatLiesOverTheGameEachTimeTheGamesAreOpened)
{
    // The second round shows that the question is closed again after a game has been chosen, and
    // not just the first time.
    for (const char* next : {"Home", "Slide Race"})
    {
        SCOPED_TRACE(next);
        // The handle is kept beyond the closing, because its state is what tells that the screen
        // is done.
        const auto question = Show<NotificationPermissionsWindowUIHandle>();
        PressBack();
        EXPECT_EQ(question->State(), UIState::Done);
        Choose(next);
        Advance(1);
    }
}

TEST_F(BottomMetaBar, LetsANewPlayerChooseBeforeContinuing)
{
    Take();
    // Stays empty until the flow below has finished, so the later comparison also proves that the
    // flow has returned.
    std::optional<GameId> chosen;
    Start(*Services, [&](CancellationToken ct) -> Task<>
          { chosen = co_await Bar().ShowGameSelectionFirstTime(GameId{"First Game"}, ct); });
    Advance(0.3);
    EXPECT_TRUE(IsShown("UniversalBottomMetaBar/_gamesButton"));
    // There is no game to go back to before the first choice, so the way to continue is withheld.
    EXPECT_FALSE(IsShown("UniversalBottomMetaBar/_continueButton"));
    Choose("Home");
    // No time is advanced after the choice: the result has to arrive while the event is being
    // raised.
    EXPECT_EQ(chosen, GameId{"Home"});
    // The game offered first gives its name to these events, not the running one from the fixture:
    // "First Game" appears as "firstgame" and "sliderace" nowhere. The chosen game appears only in
    // the last two entries.
    EXPECT_THAT(Take(), ElementsAre("uncovered", "ubm_show_first_game_selection firstgame", "ubm_tab_selected Games",
                                    "games from firstgame.bottom_bar", "ubm_game_selected Home First Game",
                                    "ubm_first_game_selection_result Home firstgame"));
    Bar().ShowUI();
    EXPECT_TRUE(IsShown("UniversalBottomMetaBar/_continueButton"));
}
}
}
