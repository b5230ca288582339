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
// Catches everything but a rectangle, as a tutorial does.
class Highlight final : public Graphic, public ITouchFilter
{
public:
    Vector2 ContentSize(float) const override { return Vector2(0); }
    bool CatchesAt(Vector2 pixel) const override { return !Hole.Contains(pixel); }

    Rect Hole{{100, 200}, {300, 100}};
};

class DragLog final : public Component, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement>;

    void OnDragBegin(const PointerEvent& event) override
    {
        if (PassesOn)
        {
            event.PassOn();
            return;
        }
        ++Begins;
    }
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
    void Count(Button& button)
    {
        button.Clicked.Subscribe(&button, [this] { ++Clicks; });
    }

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
    { return Game.Get<UISystem>().HitTest({50, 50})->GetNode().Name(); };
    Add<Button>("Overlay", {0, 0}, {100, 100});
    Node::Create("View").Add<Camera>();
    Canvas& screen = Node::Create("Screen").Add<Canvas>();
    screen.SetMode(CanvasMode::Camera);
    screen.SetSortingOrder(7);
    Add<Button>("Before the camera", {0, 0}, {100, 100}, &screen.GetNode());
    EXPECT_EQ(touched(), "Overlay");

    // A canvas below another one is where that one is, and has only its order for itself.
    Canvas& list = Add<Canvas>("List", {0, 0}, {100, 100}, &screen.GetNode());
    list.SetSortingOrder(9);
    Add<Button>("In the list", {0, 0}, {100, 100}, &list.GetNode());
    Root.SetEnabled(false);
    EXPECT_EQ(touched(), "In the list");
    list.SetSortingOrder(6);
    EXPECT_EQ(touched(), "Before the camera");
}

TEST_F(TouchTest, AHighlightLetsTouchesThroughOnlyAtItsHole)
{
    Count(Add<Button>("Below", {0, 0}, {1080, 1920}));
    Add<Highlight>("Highlight", {0, 0}, {1080, 1920});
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
        EXPECT_EQ(slot.Way.y, c.SlotDrags ? 25 : 0);
        EXPECT_EQ(view.Position().Get().y < 0.5f, !c.SlotDrags);
        // What is dragged itself is still clicked.
        EXPECT_EQ(Clicks, c.SlotDrags);

        view.SetVelocity(Vector2(0)); // a tap on a gliding list would only stop it
        Clicks = 0;
        Press(start);
        Release(start + Vector2(0, 4));
        EXPECT_EQ(Clicks, 1);
    }
    EXPECT_EQ(slot.Begins, 1);
    EXPECT_EQ(slot.Ends, 1);
}

TEST_F(TouchTest, AFingerThatIsStillDownWhenAScreenHidesThePlayDragsNothingMore)
{
    const DragLog& area = Add<DragLog>("Steering", {0, 0}, {1080, 1920});
    Press({100, 100});
    MoveTo({200, 100});
    {
        const Standstill list;
        MoveTo({500, 100});
        EXPECT_EQ(area.Way.x, 100);
        EXPECT_EQ(area.Ends, 1);
    }
    MoveTo({600, 100});
    Release({700, 100});
    EXPECT_EQ(area.Way.x, 100) << "It has to be put down anew.";
    EXPECT_EQ(area.Ends, 1);

    const Standstill list;
    Press({100, 100});
    Release({200, 100});
    EXPECT_EQ(area.Way.x, 200) << "The list itself can be dragged.";
}

TEST_F(TouchTest, ADeactivatedElementForgetsItsFinger)
{
    Button& button = Add<Button>("Button", {0, 0}, {100, 100});
    int releases = 0;
    Count(button);
    button.Released.Subscribe(&button, [&] { ++releases; });
    Press({50, 50});
    EXPECT_TRUE(button.IsPressed());
    button.GetNode().SetActive(false);
    button.GetNode().SetActive(true);
    Release({50, 50});
    EXPECT_EQ(Clicks + releases, 0);
    Tap({50, 50});
    EXPECT_EQ(Clicks, 1);
}

TEST_F(TouchTest, AFingerThatIsDownWhenTheGameGoesOutOfSightCountsAsLiftedAndClicksNothing)
{
    Button& button = Add<Button>("Button", {0, 0}, {100, 100});
    DragLog& area = Add<DragLog>("Steering", {0, 200}, {1080, 1000});
    Count(button);
    Game.Get<Input>().Post(FingerDown{1, {50, 50}});
    Press({100, 300});
    MoveTo({200, 300});
    Game.Get<Input>().Post(PauseChange{true});
    Game.RunFrame();
    EXPECT_FALSE(button.IsPressed());
    Game.Get<Input>().Post(PauseChange{false});
    MoveTo({500, 300});
    EXPECT_EQ(area.Way.x, 100);
    EXPECT_EQ(area.Ends, 1);
    EXPECT_EQ(Clicks, 0);
}

TEST_F(TouchTest, AButtonThatTwoFingersHoldIsReleasedByTheLast)
{
    const Button& button = Add<Button>("Button", {0, 0}, {100, 100});
    Press({50, 50});
    for (const InputEvent& event : {InputEvent{FingerDown{1, {60, 50}}}, InputEvent{FingerUp{1, {60, 50}}}})
    {
        Game.Get<Input>().Post(event);
        Game.RunFrame();
        EXPECT_TRUE(button.IsPressed());
    }
    Release({50, 50});
    EXPECT_FALSE(button.IsPressed());
}

TEST_F(TouchTest, OnlyAFingerThatStaysInItsPlaceClicks)
{
    Button& button = Add<Button>("Button", {0, 0}, {400, 100});
    std::string told;
    Count(button);
    button.FingerLeft.Subscribe(&button, [&] { told += "left "; });
    button.Released.Subscribe(&button, [&] { told += "released "; });
    const struct
    {
        const char* Name;
        Vector2Int Screen;
        float Turn;
        float End;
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
        MoveTo({c.Turn, 10});
        Release({c.End, 10});
        EXPECT_EQ(told, c.Told);
        EXPECT_EQ(Clicks, c.Clicks);
    }
}

TEST_F(TouchTest, TheTapAfterTheOneThatClosesAScreenDoesNotHitWhatLiesBelow)
{
    Count(Add<Button>("Buy", {0, 0}, {100, 100}));
    Count(Add<Button>("Elsewhere", {500, 0}, {100, 100}));
    Node& popup = Node::Create("Popup");
    popup.Add<Canvas>().SetSortingOrder(1);
    Button& close = Add<Button>("Close", {0, 0}, {100, 100}, &popup);
    close.Clicked.Subscribe(&close, [&] { Destroy(popup); });
    Tap({50, 50});
    Tap({60, 50});
    EXPECT_EQ(Clicks, 0);
    Tap({550, 50});
    EXPECT_EQ(Clicks, 1);
    Wait(0.75);
    Tap({60, 50});
    EXPECT_EQ(Clicks, 2);
}

TEST_F(TouchTest, ARowOfTapsThatClosesAScreenHitsNoMenuButGoesOnThroughCelebrations)
{
    const auto tapOn = [&](int taps)
    {
        for (; taps > 0; --taps)
        {
            Tap({50, 50});
            Wait(0.55);
        }
    };
    for (const bool isCelebration : {false, true})
    {
        SCOPED_TRACE(isCelebration);
        Node& result = Node::Create("Result");
        result.Add<Canvas>().SetSortingOrder(1);
        Button& close = Add<Button>("Close", {0, 0}, {100, 100}, &result);
        close.Clicked.Subscribe(&close, [&] { Destroy(result); });
        tapOn(2);
        Node& next = Node::Create("Next");
        next.Add<Canvas>();
        if (isCelebration)
        {
            next.Add<LateControls>();
        }
        Clicks = 0;
        Count(Add<Button>("Buy", {0, 0}, {100, 100}, &next));
        tapOn(4);
        EXPECT_EQ(Clicks > 0, isCelebration);
        tapOn(1);
        EXPECT_GT(Clicks, 0) << "in the end everybody is answered";
        Wait(0.75);
        Clicks = 0;
        Tap({50, 50});
        EXPECT_EQ(Clicks, 1);
        Destroy(next);
        Wait(0.75);
    }
}

TEST_F(TouchTest, WhoTapsOnALoadingScreenDoesNotHitTheMenuThatItUncovers)
{
    for (const bool isImpatient : {false, true})
    {
        SCOPED_TRACE(isImpatient);
        Node& result = Node::Create("Result");
        result.Add<Canvas>();
        Button& again = Add<Button>("Again", {0, 0}, {100, 100}, &result);
        again.Clicked.Subscribe(&again, [&] { Destroy(result); });
        Tap({50, 50});
        Node& loading = Node::Create("Loading");
        loading.Add<Canvas>().SetSortingOrder(1);
        Add<Image>("Cover", {0, 0}, {1080, 1920}, &loading);
        Node& menu = Node::Create("Menu");
        menu.Add<Canvas>();
        Clicks = 0;
        Count(Add<Button>("Buy", {0, 0}, {100, 100}, &menu));
        Wait(2);
        if (isImpatient)
        {
            Tap({50, 50});
        }
        Wait(1);
        Destroy(loading);
        Wait(0.4);
        Tap({50, 50});
        EXPECT_EQ(Clicks, isImpatient ? 0 : 1);
        Destroy(menu);
        Wait(1);
    }
}

TEST_F(TouchTest, AnInvisiblePanelBlocksUntilItsGroupLetsTouchesThrough)
{
    Button& button = Add<Button>("Button", {0, 0}, {100, 100});
    Count(button);
    Add<Highlight>("Panel", {0, 0}, {1080, 1920}).Hole = {};
    UIGroup& group = Root.GetNode().Child(1).Add<UIGroup>();
    group.SetOpacity(0);
    Tap({50, 50});
    EXPECT_EQ(Clicks, 0);
    group.SetLettingTouchesThrough(true);
    Tap({50, 50});
    EXPECT_EQ(Clicks, 1);

    // A button that may not be used still catches the finger.
    button.SetInteractable(false);
    Tap({50, 50});
    EXPECT_EQ(Clicks, 1);
    EXPECT_EQ(Game.Get<UISystem>().HitTest({50, 50}), button.Get<UIElement>());
    button.Click();
    EXPECT_EQ(Clicks, 2);
}

TEST_F(TouchTest, CanvasesAreTouchedByTheirOrderAndOnlyWhileEnabled)
{
    Canvas& popup = Node::Create("Popup").Add<Canvas>();
    Add<Button>("Low", {0, 0}, {100, 100});
    Add<Button>("High", {0, 0}, {100, 100}, &popup.GetNode());
    const auto touched = [&] { return Game.Get<UISystem>().HitTest({50, 50})->GetNode().Name(); };
    EXPECT_EQ(touched(), "High");
    Root.SetSortingOrder(1);
    EXPECT_EQ(touched(), "Low");
    Root.SetEnabled(false);
    EXPECT_EQ(touched(), "High");
}

TEST_F(TouchTest, FingersKnowWhetherTheyBeganAndAreOverTheUI)
{
    Add<Button>("Button", {0, 0}, {100, 100});
    const auto look = [this]
    {
        const Finger finger = Game.Get<Input>().Fingers().front();
        return std::pair(finger.HasBegunOverUI, finger.IsOverUI);
    };
    Press({50, 50});
    EXPECT_EQ(look(), std::pair(true, true));
    MoveTo({500, 50});
    EXPECT_EQ(look(), std::pair(true, false));
    Release({500, 50});
    Press({500, 50});
    MoveTo({50, 50});
    EXPECT_EQ(look(), std::pair(false, true));
    MoveTo({500, 50});
    Game.Get<Input>().Post(PauseChange{true});
    Game.RunFrame();
    EXPECT_EQ(look(), std::pair(false, true)) << "a game must build nothing where the finger was";
}

TEST_F(TouchTest, LateControlsTakeNoTouchThatBeganInTheirFirstSecondAndHideWhatLiesBelow)
{
    Count(Add<Button>("Below", {0, 0}, {1080, 1920}));
    Image& popup = Add<Image>("Popup", {0, 0}, {1080, 1920});
    popup.GetNode().Add<LateControls>();
    Count(Add<Button>("Buy", {0, 0}, {100, 100}, &popup.GetNode()));
    Tap({50, 50});
    Wait(0.85);
    Press({50, 50});
    Wait(0.25);
    Release({50, 50});
    EXPECT_EQ(Clicks, 0);
    Tap({50, 50});
    EXPECT_EQ(Clicks, 1);
}

class Shop final : public Component
{
public:
    Task<> Run()
    {
        while (true)
        {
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
    Button& buy = Add<Button>("Buy", {0, 0}, {100, 100});
    shop._buy = buy;
    shop._close = Add<Button>("Close", {100, 0}, {100, 100});
    buy.Clicked.Subscribe(&shop,
                          [&, isFirst = true]() mutable
                          {
                              if (std::exchange(isFirst, false))
                              {
                                  shop.Run().Forget();
                              }
                          });
    Tap({50, 50});
    EXPECT_EQ(shop.Log, "");
    buy.RemoveClickListeners();
    Tap({150, 50});
    buy.GetNode().SetActive(false);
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
    EXPECT_EQ(find(), shown.Get<UIElement>());
    EXPECT_EQ(UISystem::Find("Row/Lost"), nullptr);
}
}
}
