/*
 * Drives the screen manager through whole lives of screens: loading, showing, idling, hiding, and
 * ending by an answer, a cancellation or a failure. A small quiz screen made from JSON templates
 * stands in for real ones. Its handle carries settings into the screen and brings notes and the
 * covered state back, so tests need only the handle. Around it they check input blocking, sounds,
 * frame-rate requests, game time, sorting and the delivery of queries.
 */
#include "Application/Scripts/UI/UIController.h"

#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UISystem.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

// The queries of these tests: a screen writes notes down, and says how many it has.
struct Note
{
    std::string Text;
};
// Needs no members, because the type alone picks the handler.
struct CountNotes
{
};

enum class QuizKind
{
    Popup, // blocks the screens below
    Panel, // lets the screens below be touched
    Bar    // a panel that floats on top
};

// Both the order to the screen manager and the test's view of the screen. The kind decides whether
// the screen blocks those below and whether it floats, and the key picks the template.
class QuizUIHandle final : public UIHandleWithResult<bool>
{
public:
    explicit QuizUIHandle(std::string key = "Quiz", QuizKind kind = QuizKind::Popup) : _key(std::move(key)), _kind(kind)
    {
    }
    std::string_view AddressableKey() const override { return _key; }
    bool IsBlockingLowerUI() const override { return _kind == QuizKind::Popup; }
    bool IsFloatedOnTop() const override { return _kind == QuizKind::Bar; }

    bool HasBrokenData = false;   // `Init` fails
    Asset<AudioClip> ResultSound; // played when the screen appears, if there is one

    // What the screen tells the test.
    std::vector<std::string> Notes;
    // Filled in by `Init`, so it may be used only once the screen has loaded.
    Ref<Canvas> Place;
    bool IsCovered = false;

private:
    std::string _key;
    QuizKind _kind;
};

// Takes notes in two ways, at once and after a delay, so that tests can tell a direct query from
// one that is waited for. It keeps what it learns in the handle and not in itself.
class QuizUIRoot final : public UIRootWithResult<QuizUIHandle, bool>,
                         public IUIDirectQueryHandler<Note>,
                         public IUIQueryHandler<Note>,
                         public IUIQueryHandlerWithResult<CountNotes, std::size_t>
{
public:
    void Fields(FieldVisitor& visit) override;

    void HandleQuery(const Note& note) override { Handle().Notes.push_back(note.Text); }
    Task<> HandleQuery(Note note, CancellationToken ct) override
    {
        // The pause leaves time in which a test can see the order of the handlers, or close the
        // screen before the note is written.
        co_await Delay(0.5);
        Handle().Notes.push_back(note.Text + ", later");
    }
    Task<std::size_t> HandleQuery(CountNotes, CancellationToken ct) override { co_return Handle().Notes.size(); }

protected:
    void Init() override
    {
        if (Handle().HasBrokenData)
        {
            throw std::runtime_error{"broken data"};
        }
        Handle().Place = *Get<Canvas>();
        // Mirrors the covered state into the handle at each change. The subscription is bound to
        // this component.
        IsBlockedByHigherUI().Subscribe(this, [this](bool isBlocked) { Handle().IsCovered = isBlocked; });
    }
    Task<> Show(CancellationToken ct) override
    {
        if (Handle().ResultSound)
        {
            // Playing it here puts it before the sound that all screens share, which one of the
            // tests relies on.
            Services().Sounds.Play(Handle().ResultSound);
        }
        return {};
    }
    Task<bool> IdleWithResult(CancellationToken ct) override
    {
        // Gives true for the yes button and false for the close button. The task stays open until
        // one of them is clicked.
        co_return co_await FirstClick(_yesButton, _closeButton) == _yesButton;
    }

private:
    Ref<Button> _yesButton;
    Ref<Button> _closeButton;
};
COMPONENT(QuizUIRoot, UIRootWithResult, _yesButton, _closeButton)

constexpr const char* Templates = R"([
    { "key": "Quiz", "template": { "base": "Popup", "QuizUIRoot": {},
      "children": [ { "name": "_yesButton", "base": "Button" } ] } },
    { "key": "Fading quiz", "template": { "base": "Quiz", "QuizUIRoot": { "hasTransition": true } } },
    { "key": "No screen", "template": {} } ])";

// Adds the quiz templates to the screen test. "Fading quiz" is the same screen with a transition,
// for tests that must catch it while it is being shown or hidden. "No screen" loads but has no
// root component, which makes it a failure case.
class ScreenManager : public testing::Test, protected ScreenTest
{
protected:
    ScreenManager() { AddAssets(Templates); }

    // Runs the game until the screen is in that state. If it has to close for that, the back key is pressed.
    void AdvanceTo(UIState state, const UIHandle& handle)
    {
        // The limit of 100 frames turns a state that never comes into a failed expectation instead
        // of an endless loop.
        for (int frame = 0; handle.State() != state && frame < 100; ++frame)
        {
            // A screen does not leave the idle state by itself, so the key is pressed only there.
            // Pressing it earlier would test something else.
            if (handle.State() == UIState::Idle)
            {
                Game.Get<Input>().Post(KeyChange{Key::Escape, true});
            }
            Game.RunFrame();
            // Releases the key after every frame, so that the next press counts as a new one.
            Game.Get<Input>().Post(KeyChange{Key::Escape, false});
        }
        EXPECT_EQ(handle.State(), state);
    }
};

TEST_F(ScreenManager, LetsThePlayerActOnlyWhileABlockingScreenIsIdle)
{
    const struct
    {
        const char* Name;
        QuizKind Kind;
        // One entry for each of Load, Show, Idle, Hide and Done, in that order. The popup lets the
        // player act only in its idle state and after its end, while the panel never blocks.
        std::vector<UIBlockType> Blocks; // in each state
    } cases[] = {
        {"popup",
         QuizKind::Popup,
         {UIBlockType::Blocked, UIBlockType::Blocked, UIBlockType::None, UIBlockType::Blocked, UIBlockType::None}},
        {"panel",
         QuizKind::Panel,
         {UIBlockType::None, UIBlockType::None, UIBlockType::None, UIBlockType::None, UIBlockType::None}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        const auto handle = std::make_shared<QuizUIHandle>("Quiz", c.Kind);
        std::vector<UIState> states;
        std::vector<UIBlockType> blocks;
        // Subscribed before the screen is opened, so that Load is not missed. The block is read
        // inside the callback, so it must already fit the new state when the change is announced.
        handle->State().OnChange(CancellationToken{},
                                 [&](UIState state)
                                 {
                                     states.push_back(state);
                                     blocks.push_back(Blocker.CurrentBlockType());
                                 });
        // A game may have stopped its own time.
        Game.GetClock().SetTimeScale(0);
        Open(handle);
        Advance(1);
        // A screen at rest must not keep a frame-rate request.
        EXPECT_THAT(FrameRates.Held, ElementsAre());
        Tap("Quiz/_yesButton");
        EXPECT_EQ(handle->Result(), true);
        EXPECT_THAT(states, ElementsAre(UIState::Load, UIState::Show, UIState::Idle, UIState::Hide, UIState::Done));
        EXPECT_EQ(blocks, c.Blocks);
        EXPECT_FALSE(IsShown("Quiz/_yesButton"));
    }
}

TEST_F(ScreenManager, TakesNoTouchForASecondUnlessThePlayerAskedForTheScreen)
{
    const struct
    {
        const char* Name;
        // Must go from the longest ago to the latest, since the loop below waits for the
        // difference between neighbours.
        std::vector<double> Clicks; // of the player, in seconds before the screen is requested
        bool IsAnsweredAtOnce;
        int FrameRate = 60;
    } cases[] = {{"by itself", {}, false},
                 {"long after a click", {1}, false},
                 {"a click's answer", {0}, true},
                 {"the answer comes a little later", {0.05}, true},
                 {"the answer comes a slow frame later", {0.1}, true, 10},
                 {"after two slow frames", {0.2}, false, 10},
                 {"the player taps on and on", {0.2, 0}, false}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Game.GetClock().SetFrameTime(1.0 / c.FrameRate);
        // Separates this case from the taps of the one before.
        Advance(1);
        for (std::size_t i = 0; i < c.Clicks.size(); ++i)
        {
            Game.Get<UISystem>().Touched.Raise(nullptr, TouchKind::Click);
            const double next = i + 1 < c.Clicks.size() ? c.Clicks[i + 1] : 0;
            // Waits until the next click is due, or until the screen is requested after the last
            // one. For {0.2, 0} it waits 0.2 seconds between the clicks and then not at all. For
            // {0.1} at 10 frames per second it waits one frame.
            Advance(c.Clicks[i] - next);
        }

        const auto quiz = std::make_shared<QuizUIHandle>("Fading quiz");
        UI.ShowUI(quiz, {}).Forget();
        AdvanceTo(UIState::Idle, *quiz);
        // Closes the screen if it takes input already.
        Game.Get<Input>().Post(KeyChange{Key::Escape, true});
        Game.Get<Input>().Post(KeyChange{Key::Escape, false});
        Advance(0.3);
        EXPECT_EQ(quiz->State() == UIState::Done, c.IsAnsweredAtOnce);
        // Only a screen that ignored the early key is still open here, and the tap shows that it
        // takes input in the end.
        if (!c.IsAnsweredAtOnce)
        {
            Tap("Fading quiz/_yesButton");
            EXPECT_EQ(quiz->State(), UIState::Done);
        }
    }
}

TEST_F(ScreenManager, ARowOfTapsThatClosesAPopupHitsNothingBelow)
{
    for (const double secondsBetween : {0.12, 0.3})
    {
        SCOPED_TRACE(secondsBetween);
        // Shown first, so it lies below the celebration and would get each tap that falls through.
        const auto offer = Show<QuizUIHandle>();
        const auto celebration = Show<QuizUIHandle>("Fading quiz");

        // Both have their button in the same place. The second quick tap comes while the celebration still fades out.
        const Vector2 pixel = UISystem::Find("Fading quiz/_yesButton")->ScreenCenter();
        // Eight taps go on well after the celebration has been answered. At 0.3 seconds apart they
        // last 2.4 seconds, so a pause of one second counted from the first tap alone would not
        // protect the offer.
        for (int tap = 0; tap < 8; ++tap)
        {
            Game.Get<Input>().Post(FingerDown{0, pixel});
            Game.Get<Input>().Post(FingerUp{0, pixel});
            Advance(secondsBetween);
        }
        EXPECT_EQ(celebration->State(), UIState::Done);
        EXPECT_EQ(offer->State(), UIState::Idle);

        Advance(1);
        Tap("Quiz/_yesButton");
        EXPECT_EQ(offer->State(), UIState::Done) << "the pause has ended the row";
    }
}

// Of two sounds at once, only the first is heard.
TEST_F(ScreenManager, PlaysAScreensOwnSoundBeforeTheOneThatAllHave)
{
    const auto handle = std::make_shared<QuizUIHandle>("Fading quiz");
    handle->ResultSound = Game.Get<Assets>().Load<AudioClip>("Sounds/Fanfare");
    Open(handle);
    Advance(1);
    // The screen's own sound has to come first in the list, and the shared one still follows.
    EXPECT_THAT(Sounds.Played, ElementsAre("Sounds/Fanfare", Sounds.DefaultUIShowSound().Key()));
}

TEST_F(ScreenManager, CancelledInAnyStateAScreenLeavesNothingBehind)
{
    for (const UIState end : {UIState::Load, UIState::Show, UIState::Idle, UIState::Hide})
    {
        SCOPED_TRACE(static_cast<int>(end));
        CancellationSource source;
        const auto handle = std::make_shared<QuizUIHandle>();
        Task<bool> answer = UI.ShowUIWithResult(handle, source.Token());
        // To reach Hide this presses the back key as soon as the screen is idle, while the earlier
        // states come by themselves.
        AdvanceTo(end, *handle);
        source.Cancel();
        // No frame runs between the cancellation and these checks, so the state, the block and the
        // picture must be cleared within `Cancel` itself.
        EXPECT_EQ(handle->State(), UIState::Cancelled);
        EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);
        EXPECT_FALSE(UI.HasBlockingUIRoots());
        EXPECT_FALSE(IsShown("Quiz/_yesButton"));
        EXPECT_TRUE(answer.IsDone());
        answer.Forget();
        // The frame-rate request may last one frame longer than the screen, so it is checked only
        // after this one.
        Game.RunFrame();
        EXPECT_THAT(FrameRates.Held, ElementsAre());
    }
}

TEST_F(ScreenManager, EndsAScreenThatFailsAndSaysWhy)
{
    const struct
    {
        const char* Key;
        bool HasBrokenData;
        // Empty for the broken data, because that exception goes to whoever awaits `ShowUI` and is
        // not logged. The other two cases are logged and not thrown.
        std::vector<const char*> Errors; // the engine's own, then that of the screen manager
        bool IsThrown;
    } cases[] = {
        {"Nowhere", false, {"There is no asset 'Nowhere'", "asset with key Nowhere failed"}, false},
        {"No screen", false, {"Unable to get ui root component from game object with key: No screen"}, false},
        {"Quiz", true, {}, true},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Key);
        const auto handle = std::make_shared<QuizUIHandle>(c.Key);
        handle->HasBrokenData = c.HasBrokenData;
        bool isThrown = false;
        // The coroutine refers to locals of this loop, so it has to finish before the iteration
        // ends. The short advance below gives it time to do so.
        Start(*Services,
              [&](CancellationToken ct) -> Task<>
              {
                  try
                  {
                      co_await UI.ShowUI(handle, ct);
                  }
                  catch (const std::runtime_error&)
                  {
                      isThrown = true;
                  }
              });
        Advance(0.1);
        EXPECT_EQ(isThrown, c.IsThrown);
        // A failed screen also ends as Done and lifts its block. Otherwise the player would be
        // locked out by a screen that never came.
        EXPECT_EQ(handle->State(), UIState::Done);
        EXPECT_EQ(Blocker.CurrentBlockType(), UIBlockType::None);
        // Has to stop the test when the counts differ, because the loop indexes both lists.
        ASSERT_EQ(Errors.size(), c.Errors.size());
        for (std::size_t i = 0; i < c.Errors.size(); ++i)
        {
            EXPECT_THAT(Errors[i], HasSubstr(c.Errors[i]));
        }
        // The list is shared by all cases, so what one leaves would count against the next.
        Errors.clear();
    }
}

TEST_F(ScreenManager, HoldsPlayBelowABlockingScreenOfTheShellAndKeepsItsTimeScale)
{
    constexpr double timeScale = 0.5;
    const struct
    {
        const char* Name;
        UILayer Layer;
        QuizKind Kind;
        // Game seconds in one real second: 0 while play is held, and otherwise 0.5 from the time
        // scale.
        double PlayedInASecond;
    } cases[] = {{"the shell's popup", UILayer::Shell, QuizKind::Popup, 0},
                 {"the shell's panel", UILayer::Shell, QuizKind::Panel, timeScale},
                 {"the game's popup", UILayer::Game, QuizKind::Popup, timeScale}};
    const auto playedInASecond = [this]
    {
        const double start = Game.GetClock().Now();
        Advance(1);
        return Game.GetClock().Now() - start;
    };
    Game.GetClock().SetTimeScale(timeScale);
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        const auto handle = std::make_shared<QuizUIHandle>("Quiz", c.Kind);
        handle->SetLayer(c.Layer);
        Open(handle);
        Advance(0.1);
        EXPECT_NEAR(playedInASecond(), c.PlayedInASecond, 0.02);
        PressBack();
        EXPECT_EQ(handle->State(), UIState::Done);
        // After closing, the scale must be 0.5 again. Resetting it to 1 would show here as a full
        // second.
        EXPECT_NEAR(playedInASecond(), timeScale, 0.02);
    }
}

TEST_F(ScreenManager, PutsLaterScreensOnTopAndFloatingOnesAboveThem)
{
    const auto bar = Show<QuizUIHandle>("Quiz", QuizKind::Bar);
    // The bar has order 1 while it is alone. It moves up to 3 when two ordinary screens take 1 and
    // 2, though it was opened before them.
    EXPECT_EQ(bar->Place->SortingOrder(), 1);

    const auto first = std::make_shared<QuizUIHandle>();
    const auto second = std::make_shared<QuizUIHandle>();
    Open(first);
    Open(second);
    Advance(1);
    EXPECT_EQ(first->Place->SortingOrder(), 1);
    EXPECT_EQ(second->Place->SortingOrder(), 2);
    // The camera sees 1000 units far. The first screen is 10 units nearer than that, and each later one another 10.
    EXPECT_EQ(second->Place->PlaneDistance(), 980);
    EXPECT_EQ(bar->Place->SortingOrder(), 3);
    // Only a blocking screen covers the ones below it. The second popup covers the first, but the
    // bar above it is a panel and covers nothing.
    EXPECT_TRUE(first->IsCovered);
    EXPECT_FALSE(second->IsCovered);
    EXPECT_FALSE(bar->IsCovered);
    EXPECT_TRUE(UI.HasBlockingUIRoots());

    // The floating screen gets the back key first, and then the topmost of the others.
    PressBack();
    EXPECT_EQ(bar->State(), UIState::Done);
    EXPECT_EQ(second->State(), UIState::Idle);
    PressBack();
    EXPECT_EQ(second->State(), UIState::Done);
    EXPECT_FALSE(first->IsCovered);
    // The new popup gets the order that the closed one has freed, directly after the first.
    EXPECT_EQ(Show<QuizUIHandle>()->Place->SortingOrder(), 2) << "where the second was";
}

TEST_F(ScreenManager, KeepsTheBackKeyFromAScreenWhileInputIsBlockedOrAnotherOneComes)
{
    const auto below = Show<QuizUIHandle>("Quiz", QuizKind::Panel);
    {
        const auto block = Blocker.AddUIBlock(UIBlockType::Blocked);
        // The panel is idle and would close on this key, so only the block keeps it open. The
        // block ends with this scope, before the next part.
        PressBack();
    }
    // A panel blocks nothing by its kind. What keeps the key from the screen below is only that
    // another screen is on its way.
    const auto coming = std::make_shared<QuizUIHandle>("Fading quiz", QuizKind::Panel);
    Open(coming);
    AdvanceTo(UIState::Show, *coming);
    Game.Get<Input>().Post(KeyChange{Key::Escape, true});
    Game.RunFrame();
    EXPECT_EQ(below->State(), UIState::Idle);
}

TEST_F(ScreenManager, BringsQueriesToIdleScreensTheNewestFirst)
{
    const auto first = Show<QuizUIHandle>("Quiz", QuizKind::Panel);
    const auto second = Show<QuizUIHandle>("Quiz", QuizKind::Panel);
    const auto coming = std::make_shared<QuizUIHandle>("Fading quiz", QuizKind::Panel);
    Open(coming);
    AdvanceTo(UIState::Show, *coming);

    std::vector<std::size_t> counts;
    Start(*Services,
          [&](CancellationToken ct) -> Task<>
          {
              // The direct query returns when the idle screens have handled it, while the two
              // awaited ones go on over several frames.
              UI.SendQuery(Note{"now"});
              co_await UI.SendQuery(Note{"slowly"}, ct);
              counts = co_await UI.SendQueryWithResult<std::size_t>(CountNotes{}, ct);
          });
    // No frame has run yet: `Start` carries the coroutine to its first wait, which lies behind the
    // direct query.
    EXPECT_THAT(first->Notes, ElementsAre("now"));
    // This screen is still being shown, so it is passed over.
    EXPECT_THAT(coming->Notes, ElementsAre());

    // Each screen takes half a second to write the slow note down, and they do it one after the other.
    Advance(0.7);
    // The second screen writes from 0 to 0.5 seconds and the first from 0.5 to 1. After 0.7 only
    // the second is done, and after 1.4 both are.
    EXPECT_THAT(first->Notes, ElementsAre("now"));
    EXPECT_THAT(second->Notes, ElementsAre("now", "slowly, later"));
    Advance(0.7);
    EXPECT_THAT(first->Notes, ElementsAre("now", "slowly, later"));
    // The idle screens are looked up anew for each query, so the screen that missed the notes is
    // asked for its count. The results come newest first.
    EXPECT_THAT(counts, ElementsAre(0, 2, 2)) << "the newest screen is idle by now, and has no notes";
}

TEST_F(ScreenManager, EndsAQueryWithTheScreenThatHandlesIt)
{
    const auto handle = Show<QuizUIHandle>();
    Task<> query = UI.SendQuery(Note{"late"}, {});
    PressBack();
    // The handler is still in its half-second wait when the screen closes. The query must end with
    // it, as its sender would otherwise wait for a screen that is gone.
    EXPECT_TRUE(query.IsDone());
    EXPECT_THAT(handle->Notes, ElementsAre());
    query.Forget();
}

TEST_F(ScreenManager, WaitsForAStateUntilTheShowingOrTheWaiterIsCancelled)
{
    CancellationSource showing;
    const auto handle = std::make_shared<QuizUIHandle>();
    std::string log;
    // Starts a waiter that writes its name when the wait succeeds, or "no" and its name when it is
    // cancelled. The name and the method are captured by value because the waiter outlives this
    // call.
    const auto note = [&](const char* name, Task<> (UIHandle::*wait)(CancellationToken) const)
    {
        Start(*Services,
              [&, name, wait](CancellationToken ct) -> Task<>
              {
                  try
                  {
                      co_await (*handle.*wait)(ct);
                      log += fmt::format("{} ", name);
                  }
                  catch (const Cancelled&)
                  {
                      log += fmt::format("no {} ", name);
                  }
              });
    };
    Open(handle, showing.Token());
    note("loaded", &UIHandle::WaitUntilLoaded);
    note("shown", &UIHandle::WaitUntilShown);
    note("hides", &UIHandle::WaitUntilHide);
    note("hidden", &UIHandle::WaitUntilHidden);
    Advance(1);
    // Taking the text also empties the log, so that each check sees only what is new. The two
    // waits for hiding are still open.
    EXPECT_EQ(std::exchange(log, ""), "loaded shown ");
    showing.Cancel();
    // Both open waits end as cancelled, and either may be told first.
    EXPECT_THAT(std::exchange(log, ""), testing::AnyOf("no hidden no hides ", "no hides no hidden "));
    note("hidden", &UIHandle::WaitUntilHidden);
    // A wait that begins after the end succeeds at once, even though the screen was cancelled.
    // Only a wait that was open at that time is cancelled.
    EXPECT_EQ(log, "hidden ");
}
}
}
