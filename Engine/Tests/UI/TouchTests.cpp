/*
 * Checks who gets a touch: which element lies on top, what counts as a click or a drag, and which
 * taps are dropped because a screen has just opened or closed. The helpers of the fixture steer
 * one finger; a second finger and pauses are posted to Input by hand, and a frame has to run
 * before their effect is checked. Buttons passed to Count share the counter Clicks, so a zero
 * speaks for all of them, and tests that go through several rounds set it back in between.
 */
#include "Engine/Tests/UI/UIPlay.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/Graphic.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta
{
namespace
{
// A pixel that every button of `AddInCorner` covers.
constexpr Vector2 Corner{50, 50};

// Seconds between two taps. After the long pause they no longer count as a row of quick taps.
constexpr double ShortPause = 0.55;
constexpr double LongPause = 0.75;

// Catches everything but a rectangle, as a tutorial does.
class Highlight final : public Graphic, public ITouchFilter
{
public:
    Vector2 ContentSize(float) const override { return Vector2(0); }
    bool CatchesAt(Vector2 pixel) const override { return !Hole.Contains(pixel); }

    // The right and upper edges are no longer part of the hole: it covers x from 100 to 399 and y
    // from 200 to 299.
    Rect Hole{{100, 200}, {300, 100}};
};

class DragLog final : public Component, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement>;

    void OnDragBegin(const PointerEvent& event) override
    {
        // Returning before the count keeps Begins to the drags that were accepted. One that is
        // passed on goes to the scroll view around the slot, and neither Way nor Ends changes.
        if (PassesOn)
        {
            event.PassOn();
            return;
        }
        ++Begins;
    }
    // Adds up the steps of successive drags until a test clears it, so a second drag continues the
    // sum of the first.
    void OnDrag(const PointerEvent& event) override { Way += event.Movement; }
    void OnDragEnd(const PointerEvent&) override { ++Ends; }

    bool PassesOn = false;
    int Begins = 0;
    int Ends = 0;
    Vector2 Way{0};
};

class TouchTest : public UIPlay
{
protected:
    Button& AddInCorner(const char* name, Node* parent = nullptr)
    {
        return Add<Button>(name, {0, 0}, {100, 100}, parent);
    }

    void Count(Button& button)
    {
        button.Clicked.Subscribe(&button, [this] { ++Clicks; });
    }

    // Runs whole frames until the time is reached, so a pause can last a little longer than asked.
    // The two pauses above need to keep some distance from the limit between them for that reason.
    void Wait(double seconds)
    {
        const double end = Game.GetClock().Now(TimeBase::Unscaled) + seconds;
        while (Game.GetClock().Now(TimeBase::Unscaled) < end)
        {
            Game.RunFrame();
        }
    }

    int Clicks = 0;
};

TEST_F(TouchTest, OverlaysLieOverTheCanvasesOfCameras)
{
    const auto touched = [this]() -> const std::string&
    { return Game.Get<UISystem>().HitTest(Corner)->GetNode().Name(); };
    AddInCorner("Overlay");
    Node::Create("View").Add<Camera>();
    Canvas& screen = Node::Create("Screen").Add<Canvas>();
    screen.SetMode(CanvasMode::Camera);
    // Even an order of 7 must not lift this canvas over the overlay, whose order is never set
    // here.
    screen.SetSortingOrder(7);
    AddInCorner("Before the camera", &screen.GetNode());
    EXPECT_EQ(touched(), "Overlay");

    // A canvas below another one is where that one is, and has only its order for itself.
    Canvas& list = Add<Canvas>("List", {0, 0}, {100, 100}, &screen.GetNode());
    list.SetSortingOrder(9);
    AddInCorner("In the list", &list.GetNode());
    // The overlay has to go first, or it would win both comparisons below, 9 against 7 and then 6
    // against 7.
    Root.SetEnabled(false);
    EXPECT_EQ(touched(), "In the list");
    list.SetSortingOrder(6);
    EXPECT_EQ(touched(), "Before the camera");
}

TEST_F(TouchTest, AHighlightLetsTouchesThroughOnlyAtItsHole)
{
    Count(Add<Button>("Below", {0, 0}, WholeScreen));
    Add<Highlight>("Highlight", {0, 0}, WholeScreen);

    // The hole's first and last pixel, one to the right of the hole and one above it.
    const struct
    {
        Vector2 Pixel;
        int Clicks;
    } cases[] = {{{100, 200}, 1}, {{399, 299}, 1}, {{400, 250}, 0}, {{250, 300}, 0}};
    for (const auto& c : cases)
    {
        Clicks = 0;
        Tap(c.Pixel);
        EXPECT_EQ(Clicks, c.Clicks) << c.Pixel.x << ", " << c.Pixel.y;
    }
}

TEST_F(TouchTest, ADragInAScrollViewGoesToTheSlotThatWantsItAndATapStillClicks)
{
    const struct
    {
        const char* Name;
        bool IsSlotEnabled;
        bool PassesOn;
        bool SlotDrags;
    } cases[] = {{"off", false, false, false}, {"on", true, false, true}, {"passed on", true, true, false}};
    ScrollView& view = Make<ScrollView>("ScrollView");
    DragLog& slot = Add<DragLog>("Slot", {0, 0}, {200, 4000}, &view.Content().GetNode());
    Count(slot.GetNode().Add<Button>());
    Game.RunFrame();
    const Vector2 start = MiddleOf(view);

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        view.SetVerticalPosition(0.5f);
        slot.SetEnabled(c.IsSlotEnabled);
        slot.PassesOn = c.PassesOn;
        slot.Way = Vector2(0);
        Clicks = 0;

        Press(start);
        MoveTo(start + Vector2(0, 5));
        EXPECT_EQ(view.Position().Get().y, 0.5f);
        MoveTo(start + Vector2(0, 20));
        Release(start + Vector2(0, 30));
        // The steps from 5 to 20 and from 20 to 30 make 25, as the place where the finger is
        // lifted counts as movement too.
        EXPECT_EQ(slot.Way.y, c.SlotDrags ? 25 : 0) << "the first 5 pixels were not yet a drag";
        // A finger that moves up pulls the content along, which lowers the vertical position.
        EXPECT_EQ(view.Position().Get().y < 0.5f, !c.SlotDrags);
        // The flag is compared as 0 or 1: when the scroll view takes the drag the click is lost,
        // when the slot takes it the button on the same node still gets its click.
        EXPECT_EQ(Clicks, c.SlotDrags) << "what is dragged itself is still clicked";

        view.SetVelocity(Vector2(0)); // a tap on a gliding list would only stop it
        Clicks = 0;
        Press(start);
        Release(start + Vector2(0, 4));
        EXPECT_EQ(Clicks, 1);
    }
    // Only the round with the slot switched on adds to this. In the first round the slot is
    // disabled, and in the third it passes the drag on before counting.
    EXPECT_EQ(slot.Begins, 1);
    EXPECT_EQ(slot.Ends, 1);
}

TEST_F(TouchTest, AFingerThatIsStillDownWhenAScreenHidesThePlayDragsNothingMore)
{
    const DragLog& area = Add<DragLog>("Steering", {0, 0}, WholeScreen);

    Press({100, 100});
    MoveTo({200, 100});
    {
        // Stands until the end of the block. The drag ends while it exists, and its disappearance
        // must not bring the drag back.
        const Standstill listOfGames;
        MoveTo({500, 100});
        EXPECT_EQ(area.Way.x, 100);
        EXPECT_EQ(area.Ends, 1);
    }
    MoveTo({600, 100});
    Release({700, 100});
    EXPECT_EQ(area.Way.x, 100) << "the finger has to be put down anew";
    EXPECT_EQ(area.Ends, 1);

    const Standstill listOfGames;
    Press({100, 100});
    Release({200, 100});
    EXPECT_EQ(area.Way.x, 200) << "what hides the play can be dragged itself";
}

TEST_F(TouchTest, ADeactivatedElementForgetsItsFinger)
{
    Button& button = AddInCorner("Button");
    int releases = 0;
    Count(button);
    button.Released.Subscribe(&button, [&] { ++releases; });

    Press(Corner);
    EXPECT_TRUE(button.IsPressed());
    // No frame is run between these two calls, so the button has to forget the finger on being
    // deactivated and not at some later update.
    button.GetNode().SetActive(false);
    button.GetNode().SetActive(true);
    Release(Corner);
    EXPECT_EQ(Clicks + releases, 0);

    Tap(Corner);
    EXPECT_EQ(Clicks, 1);
}

TEST_F(TouchTest, AFingerThatIsDownWhenTheGameGoesOutOfSightCountsAsLiftedAndClicksNothing)
{
    Button& button = AddInCorner("Button");
    DragLog& area = Add<DragLog>("Steering", {0, 200}, {1080, 1000});
    Count(button);

    // Finger 1 holds the button while the finger of Press and MoveTo drags the area, so the pause
    // has to end a press and a drag at once.
    Game.Get<Input>().Post(FingerDown{1, Corner});
    Press({100, 300});
    MoveTo({200, 300});
    Game.Get<Input>().Post(PauseChange{.IsPaused = true});
    Game.RunFrame();
    EXPECT_FALSE(button.IsPressed());

    Game.Get<Input>().Post(PauseChange{.IsPaused = false});
    // The finger moves on after the pause but counts as lifted, so these 300 pixels must not be
    // added to the 100.
    MoveTo({500, 300});
    EXPECT_EQ(area.Way.x, 100);
    EXPECT_EQ(area.Ends, 1);
    EXPECT_EQ(Clicks, 0);
}

TEST_F(TouchTest, AButtonThatTwoFingersHoldIsReleasedByTheLast)
{
    const Button& button = AddInCorner("Button");
    Press(Corner);
    // The second finger comes and goes on the same button. Neither event may release it while the
    // first finger is still down.
    for (const InputEvent& event : {InputEvent{FingerDown{1, {60, 50}}}, InputEvent{FingerUp{1, {60, 50}}}})
    {
        Game.Get<Input>().Post(event);
        Game.RunFrame();
        EXPECT_TRUE(button.IsPressed());
    }
    Release(Corner);
    EXPECT_FALSE(button.IsPressed());
}

TEST_F(TouchTest, OnlyAFingerThatStaysInItsPlaceClicks)
{
    Button& button = Add<Button>("Button", {0, 0}, {400, 100});
    std::string told;
    Count(button);
    button.FingerLeft.Subscribe(&button, [&] { told += "left "; });
    button.Released.Subscribe(&button, [&] { told += "released "; });
    // The allowed distance grows with the screen. 30 pixels are little at a width of 1080, but at
    // 360 they are as much as 90 there. The button is still 133 pixels wide then, so at 130 the
    // finger is on it and only the distance makes it leave. In the last case the finger returns to
    // where it began, which does not undo its leaving.
    const struct
    {
        const char* Name;
        Vector2Int Screen;
        float Farthest; // how far to the right the finger gets, which begins at 100
        float End;      // where the finger is lifted
        const char* Told;
        int Clicks;
    } cases[] = {{"trembles", {1080, 1920}, 130, 110, "released ", 1},
                 {"trembles as far on a small screen", {360, 640}, 130, 130, "left released ", 0},
                 {"steers", {1080, 1920}, 160, 160, "left released ", 0},
                 {"steers and comes back", {1080, 1920}, 900, 100, "left released ", 0}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Game.Get<Screen>().Size = c.Screen;
        Clicks = 0;
        told.clear();
        Press({100, 10});
        MoveTo({c.Farthest, 10});
        Release({c.End, 10});
        EXPECT_EQ(told, c.Told);
        EXPECT_EQ(Clicks, c.Clicks);
    }
}

TEST_F(TouchTest, TheTapAfterTheOneThatClosesAScreenDoesNotHitWhatLiesBelow)
{
    Count(AddInCorner("Buy"));
    Count(Add<Button>("Elsewhere", {500, 0}, {100, 100}));
    const auto closePopup = [this]
    {
        Node& popup = Node::Create("Popup");
        popup.Add<Canvas>().SetSortingOrder(1);
        Button& close = AddInCorner("Close", &popup);
        // The local name is a reference, so the listener is bound to the node itself and stays
        // valid after closePopup has returned.
        close.Clicked.Subscribe(&close, [&popup] { Destroy(popup); });
        Tap(Corner);
    };

    closePopup();
    // Ten pixels beside the last tap and right after it, this one still belongs to the row that
    // closed the popup.
    Tap({60, 50});
    EXPECT_EQ(Clicks, 0);
    Wait(LongPause);
    Tap({60, 50});
    EXPECT_EQ(Clicks, 1) << "the pause has ended the row";

    closePopup();
    Tap({550, 50});
    EXPECT_EQ(Clicks, 2) << "too far away to belong to the same row of taps";
}

TEST_F(TouchTest, ARowOfTapsThatClosesAScreenHitsNoMenuButGoesOnThroughCelebrations)
{
    // The short pause follows each tap, so the taps of successive calls form one row.
    const auto tapOn = [&](int taps)
    {
        for (; taps > 0; --taps)
        {
            Tap(Corner);
            Wait(ShortPause);
        }
    };
    for (const bool isCelebration : {false, true})
    {
        SCOPED_TRACE(isCelebration);
        Node& result = Node::Create("Result");
        result.Add<Canvas>().SetSortingOrder(1);
        Button& close = AddInCorner("Close", &result);
        close.Clicked.Subscribe(&close, [&] { Destroy(result); });
        tapOn(2);

        Node& next = Node::Create("Next");
        next.Add<Canvas>();
        if (isCelebration)
        {
            next.Add<LateControls>();
        }
        Clicks = 0;
        Count(AddInCorner("Buy", &next));

        // These taps come roughly 0, 0.55, 1.1 and 1.65 seconds after the screen has opened.
        // LateControls refuses touches of the first second, so the later two can reach the button.
        // Without it none of the four may click, but the fifth has to.
        tapOn(4);
        EXPECT_EQ(Clicks > 0, isCelebration);
        tapOn(1);
        EXPECT_GT(Clicks, 0) << "in the end everybody is answered";

        Wait(LongPause);
        Clicks = 0;
        Tap(Corner);
        EXPECT_EQ(Clicks, 1);
        Destroy(next);
        Wait(LongPause);
    }
}

TEST_F(TouchTest, WhoTapsOnALoadingScreenDoesNotHitTheMenuThatItUncovers)
{
    for (const bool isImpatient : {false, true})
    {
        SCOPED_TRACE(isImpatient);
        Node& result = Node::Create("Result");
        result.Add<Canvas>();
        Button& again = AddInCorner("Again", &result);
        again.Clicked.Subscribe(&again, [&] { Destroy(result); });
        Tap(Corner);

        Node& loading = Node::Create("Loading");
        loading.Add<Canvas>().SetSortingOrder(1);
        Add<Image>("Cover", {0, 0}, WholeScreen, &loading);
        Node& menu = Node::Create("Menu");
        menu.Add<Canvas>();
        Clicks = 0;
        Count(AddInCorner("Buy", &menu));

        Wait(2);
        // The impatient tap comes 1 second before the cover goes and about 1.55 seconds before the
        // tap on the menu. That is more than LongPause, and still the menu must not be hit. In the
        // patient round the last tap is about 3.55 seconds back, so the click counts.
        if (isImpatient)
        {
            Tap(Corner);
        }
        Wait(1);
        Destroy(loading);
        Wait(ShortPause);
        Tap(Corner);
        EXPECT_EQ(Clicks, isImpatient ? 0 : 1);
        Destroy(menu);
        Wait(1);
    }
}

TEST_F(TouchTest, AnInvisiblePanelBlocksUntilItsGroupLetsTouchesThrough)
{
    Count(AddInCorner("Button"));
    // An empty hole leaves no gap, so the panel catches at the corner as well.
    Add<Highlight>("Panel", {0, 0}, WholeScreen).Hole = {};
    // Child 1 is the panel, as the button was added before it.
    UIGroup& group = Root.GetNode().Child(1).Add<UIGroup>();
    group.SetOpacity(0);
    Tap(Corner);
    EXPECT_EQ(Clicks, 0);
    group.SetLettingTouchesThrough(true);
    Tap(Corner);
    EXPECT_EQ(Clicks, 1);
}

TEST_F(TouchTest, AButtonThatMayNotBeUsedStillCatchesTheFingerAndObeysCode)
{
    Button& button = AddInCorner("Button");
    Count(button);
    button.SetInteractable(false);

    Tap(Corner);
    EXPECT_EQ(Clicks, 0);
    // The button is still what the hit test finds, so the finger does not fall through to
    // something below it.
    EXPECT_EQ(Game.Get<UISystem>().HitTest(Corner), button.Get<UIElement>());
    button.Click();
    EXPECT_EQ(Clicks, 1);
}

TEST_F(TouchTest, CanvasesAreTouchedByTheirOrderAndOnlyWhileEnabled)
{
    // No order is set at first, and then the canvas that was made later lies on top.
    Canvas& popup = Node::Create("Popup").Add<Canvas>();
    AddInCorner("Low");
    AddInCorner("High", &popup.GetNode());
    const auto touched = [&] { return Game.Get<UISystem>().HitTest(Corner)->GetNode().Name(); };
    EXPECT_EQ(touched(), "High");
    Root.SetSortingOrder(1);
    EXPECT_EQ(touched(), "Low");
    Root.SetEnabled(false);
    EXPECT_EQ(touched(), "High");
}

TEST_F(TouchTest, FingersKnowWhetherTheyBeganAndAreOverTheUI)
{
    AddInCorner("Button");
    // Looks at the first finger in the list, so there has to be one, even in the frame in which a
    // pause has ended it.
    const auto look = [this]
    {
        const Finger finger = Game.Get<Input>().Fingers().front();
        return std::pair(finger.HasBegunOverUI, finger.IsOverUI);
    };
    Press(Corner);
    EXPECT_EQ(look(), std::pair(true, true));
    MoveTo({500, 50});
    EXPECT_EQ(look(), std::pair(true, false));
    Release({500, 50});
    Press({500, 50});
    MoveTo({50, 50});
    EXPECT_EQ(look(), std::pair(false, true));
    // Having left the button, the finger is no longer over the UI. The true that is expected below
    // therefore comes from the pause and not from its place.
    MoveTo({500, 50});
    Game.Get<Input>().Post(PauseChange{.IsPaused = true});
    Game.RunFrame();
    EXPECT_EQ(look(), std::pair(false, true)) << "a game must build nothing where the finger was";
}

TEST_F(TouchTest, LateControlsTakeNoTouchThatBeganInTheirFirstSecondAndHideWhatLiesBelow)
{
    Count(Add<Button>("Below", {0, 0}, WholeScreen));
    Image& popup = Add<Image>("Popup", {0, 0}, WholeScreen);
    popup.GetNode().Add<LateControls>();
    Count(AddInCorner("Buy", &popup.GetNode()));

    // Clicks counts the button below the popup too, so the zero further down also means that the
    // popup let nothing through.
    Tap(Corner);
    Wait(0.85);
    // The press comes about 0.85 seconds after the popup, the release at about 1.1. The moment the
    // finger came down decides, so this is no click.
    Press(Corner);
    Wait(0.25);
    Release(Corner);
    EXPECT_EQ(Clicks, 0) << "the finger came down too early";
    Tap(Corner);
    EXPECT_EQ(Clicks, 1);
}

class Shop final : public Component
{
public:
    // Waits for a click on either button, notes it and waits anew, without an end. Both buttons
    // have to be set before it is called.
    Task<> Run()
    {
        while (true)
        {
            // The await binds more tightly than the comparison, and that more tightly than the
            // choice, so it is the clicked button that is compared.
            Log += co_await FirstClick(_buy, _close) == _buy ? "buy " : "close ";
        }
    }

    Ref<Button> _buy;
    Ref<Button> _close;
    std::string Log;
};

TEST_F(TouchTest, AWaitForAClickSeesOnlyLaterOnes)
{
    Shop& shop = Root.GetNode().Add<Shop>();
    Button& buy = AddInCorner("Buy");
    shop._buy = buy;
    shop._close = Add<Button>("Close", {100, 0}, {100, 100});
    // Starts the wait from inside a click, and only once: exchange returns true the first time and
    // false from then on, and mutable lets the lambda change its own flag. The click that is still
    // being handled must not end the wait.
    buy.Clicked.Subscribe(&shop,
                          [&, isFirst = true]() mutable
                          {
                              if (std::exchange(isFirst, false))
                              {
                                  shop.Run().Forget();
                              }
                          });

    Tap(Corner);
    EXPECT_EQ(shop.Log, "") << "the wait began during this click";
    // This takes away listeners such as the one above but not the running wait, which still has to
    // see the click from code below.
    buy.RemoveClickListeners();
    Tap({150, 50});
    buy.GetNode().SetActive(false);
    // A click from code is noted even though the button is inactive.
    buy.Click();
    EXPECT_EQ(shop.Log, "close buy ");
}

TEST_F(TouchTest, ElementsAreFoundByScreenAndNameAtAnyDepth)
{
    Button& hidden = Add<Button>("_buyHatButton", {0, 0}, {10, 10});
    hidden.GetNode().SetActive(false);
    Node& row = Node::Create("Row", &Root.GetNode());
    const auto find = [] { return UISystem::Find("Canvas/_buyHatButton"); };
    EXPECT_EQ(find(), hidden.Get<UIElement>());
    const Button& shown = Add<Button>("_buyHatButton", {0, 0}, {10, 10}, &row);
    // The hidden button was found while it was the only one of its name. Now the active one is
    // preferred, although it lies a level deeper.
    EXPECT_EQ(find(), shown.Get<UIElement>());
    EXPECT_EQ(UISystem::Find("Row/Lost"), nullptr);
}
}
}
