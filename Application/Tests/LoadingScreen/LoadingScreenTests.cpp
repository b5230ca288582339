/*
 * Drives the loading screen's controller and looks at the cover that it fades in and out. The
 * fixture puts one cover into the test's scene and makes one controller; a test then sends
 * requests, moves time on with `Advance`, and reads the cover's opacity, its background and the
 * input block. Requests are mostly forgotten instead of awaited, because the tests care about what
 * can be seen at a given moment of the fade. Each fade takes a fraction of a second, so the
 * amounts given to `Advance` decide which phase is checked.
 */
#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"
#include "Application/Scripts/LoadingScreen/LoadingScreenController.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/UI/UIGroup.h"

namespace Corvalenta::Application
{
namespace
{
// A game whose cover shows `Picture`, if it has one.
class TestGame final : public IGameInfo
{
public:
    const GameId& GetGameId() const override { return _id; }
    std::string DisplayName() const override { return "Slide Race"; }
    std::string ShortCode() const override { return "sr"; }
    Task<std::optional<GamePicture>> LoadGameBanner(CancellationToken ct) const override { return {}; }
    Task<std::optional<GamePicture>> LoadGameIcon(CancellationToken ct) const override { return {}; }
    Task<Asset<IGamePreviewConfig>> LoadGamePreviewConfig(CancellationToken ct) const override { return {}; }
    // Reads `Picture` when the task runs, so a test can change the picture between two requests
    // and keep using the same game.
    Task<std::optional<GamePicture>> LoadGameLoadingScreen(CancellationToken ct) const override { co_return Picture; }

    // Has three states: empty when the game offers no picture, a default `GamePicture` when there
    // is one that shows nothing, and a real picture. The cover treats the first two differently.
    std::optional<GamePicture> Picture;

private:
    GameId _id{"Slide Race"};
};

class LoadingScreen : public testing::Test, protected ScreenTest
{
protected:
    LoadingScreen()
    {
        _picture = Game.Get<Assets>().Load<Node>("Application/Fair");
        const auto cover = Game.Get<Assets>().Load<LoadingScreenBehaviour>("Application/LoadingScreen");
        Game.RunFrame();
        _cover = Template<LoadingScreenBehaviour>(cover).Instantiate();
        // The cover does not wait for a game that stands still.
        Game.GetClock().SetTimeScale(0);
    }

    // Asks for full opacity, so a cover in the middle of a fade doesn't count, although it is
    // active.
    bool IsCovering() const { return _cover->IsActive() && _cover->Get<UIGroup>()->Opacity() == 1; }
    std::string Look() const
    {
        // The first active background in this order wins. An answer of `_gameSpecificBackground`
        // thus also says that the two others are switched off.
        for (const char* look : {"_primaryBackground", "_secondaryBackground", "_gameSpecificBackground"})
        {
            if (_cover->GetNode().FindBelow(look)->IsActive())
            {
                return look;
            }
        }
        return "none";
    }

    Ref<LoadingScreenBehaviour> _cover;
    GamePicture _picture;
    // Initialized before the constructor's body runs, so the controller exists before the cover is
    // instantiated. It is handed the frame rates and the blocker, but not the cover.
    Owned<LoadingScreenController> _controller = MakeOwned<LoadingScreenController>(FrameRates, Blocker);
};

TEST_F(LoadingScreen, ShowsAsMuchOfTheNextGameAsThereIs)
{
    TestGame game;
    const struct
    {
        const char* Name;
        const IGameInfo* Game;
        std::optional<GamePicture> Picture;
        const char* Look;
        const char* Title;
        bool HasPicture;
    } cases[] = {
        {"NoGame", nullptr, {}, "_secondaryBackground", "", false},
        {"GameWithoutPicture", &game, {}, "_secondaryBackground", "", false},
        {"GameWithBrokenPicture", &game, GamePicture{}, "_gameSpecificBackground", "Slide Race", false},
        {"Game", &game, _picture, "_gameSpecificBackground", "Slide Race", true},
    };
    // Nothing hides the cover between the cases. From the second one on, a request has to change a
    // cover that already stands, and what an earlier case left on it must not show.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        game.Picture = c.Picture;
        _controller->ShowLoadingScreenWithGameInfo(c.Game, {}).Forget();
        // Checked before any time passes: input is blocked by the request itself, not by the first
        // frame of the fade.
        EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::Blocked);
        Advance(0.4);
        EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);
        EXPECT_TRUE(IsCovering());
        EXPECT_EQ(Look(), c.Look);
        EXPECT_EQ(_cover->GetNode().FindBelow("_gameSpecificIcon")->ChildCount() > 0, c.HasPicture);
        // A hidden label counts as an empty title, whatever text it may still hold.
        EXPECT_EQ(IsShown("LoadingScreen/_gameTitleLabel") ? TextOf("LoadingScreen/_gameTitleLabel") : "", c.Title);
        Advance(0.6);
        SavePicture(c.Name);
    }
}

TEST_F(LoadingScreen, ComesOnceForAllWhoAskForTheSameGame)
{
    TestGame game;
    game.Picture = _picture;
    // The cover takes 0.3 seconds to fade in.
    Task<> first = _controller->ShowLoadingScreenWithGameInfo(&game, {});
    Advance(0.2);
    Task<> second = _controller->ShowLoadingScreenWithGameInfo(&game, {});
    Advance(0.05);
    // At 0.25 seconds the fade is still running, so the second caller has to wait as well.
    EXPECT_FALSE(second.IsDone());
    Advance(0.15);
    // Now 0.4 seconds have passed since the first request. Had the second one started a fade of
    // its own at 0.2, it would last until 0.5 and this would fail.
    EXPECT_TRUE(first.IsDone() && second.IsDone());
    EXPECT_TRUE(_controller->ShowLoadingScreenWithGameInfo(&game, {}).IsDone()) << "the cover is there already";

    _controller->HideLoadingScreen({}).Forget();
    Advance(1);
    // Two callers share one fade, and the first gives up. Its cancellation must not take the cover
    // away from the second, who still wants it.
    CancellationSource givenUp;
    _controller->ShowLoadingScreenWithGameInfo(&game, givenUp.Token()).Forget();
    _controller->ShowLoadingScreenWithGameInfo(&game, {}).Forget();
    givenUp.Cancel();
    Advance(0.5);
    EXPECT_TRUE(IsCovering());
}

TEST_F(LoadingScreen, CanBeBroughtBackWhileItGoesAndWhenItHasGone)
{
    _cover->PlayInitialTransition();
    EXPECT_EQ(Look(), "none");
    _controller->ShowLoadingScreen(LoadingScreenType::Primary, {}).Forget();
    Advance(1);
    SavePicture("Start");
    EXPECT_TRUE(IsCovering());

    CancellationSource source;
    _controller->HideLoadingScreen(source.Token()).Forget();
    // Leaves the cover partly faded, which is the state that the next call has to respect.
    Advance(0.1);
    _controller->EnforceLoadingScreen();
    EXPECT_FALSE(IsCovering()) << "the call does nothing while the cover fades out";
    // No time passes between this and the checks below, so the jump to the end and the release of
    // the input block happen within `Cancel`.
    source.Cancel();
    EXPECT_FALSE(_cover->IsActive()) << "a cancelled transition jumps to its end";
    EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);

    _controller->EnforceLoadingScreen();
    // The same call that did nothing during the fade now brings the cover back at once, without a
    // fade, and with the look that was last requested.
    EXPECT_TRUE(IsCovering());
    EXPECT_EQ(Look(), "_primaryBackground");

    // A cover that is requested again while it fades out stays, even if that request is cancelled.
    _controller->HideLoadingScreen({}).Forget();
    Advance(0.1);
    CancellationSource show;
    _controller->ShowLoadingScreen(LoadingScreenType::Secondary, show.Token()).Forget();
    Advance(0.1);
    show.Cancel();
    Advance(1);
    EXPECT_TRUE(IsCovering());
    // The look belongs to the cancelled request, not to the primary one before it: cancelling ends
    // the fade early but doesn't undo the choice of background.
    EXPECT_EQ(Look(), "_secondaryBackground");
}
}
}
