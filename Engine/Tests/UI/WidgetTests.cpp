/*
 * Plays controls through posted finger, key, text and wheel events and compares what they tell and
 * where they lie. A test makes a control with `Make` or `Add`, subscribes handlers that append to
 * the string `Told`, and checks its exact text, which covers number, order and values at once.
 * `Press`, `MoveTo` and `Release` run one frame per event. Where several events have to fall into
 * the same frame, a test posts them to `Input` itself and runs the frame afterwards.
 */
#include "Engine/Tests/UI/UIPlay.h"

#include "Engine/Testing/CheckAssets.h"
#include "Engine/UI/Carousel.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/Toggle.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta
{
namespace
{
TEST(EngineAssets, AllOfThemWork)
{
    // Compared with an empty text instead of tested for emptiness, so that a failure prints what
    // was found.
    EXPECT_EQ(CheckAssets(), "");
}

class WidgetTest : public UIPlay
{
protected:
    // Everything that a control tells, as one text.
    template <class T>
    void Listen(ValueControl<T>& control)
    {
        // The space after each value keeps neighbours apart, so 1 followed by 0 reads "1 0 " and
        // not "10".
        control.Changed.Subscribe(&control, [this](const T& value) { Told += fmt::format("{} ", value); });
    }

    // Handlers only append here. A test with several parts reads it with `std::exchange`, which
    // empties it for the next part.
    std::string Told;
};

TEST_F(WidgetTest, ControlsTellEveryChangeButQuietOnes)
{
    Toggle& toggle = Make<Toggle>("Toggle");
    Listen(toggle);
    // The toggle starts off, so this tap tells the first "true". The quiet change to false tells
    // nothing, `Set(false)` then changes nothing and is silent too, and `Set(true)` tells the
    // second one.
    Tap(MiddleOf(toggle));
    toggle.SetQuietly(false);
    toggle.Set(false);
    toggle.Set(true);
    EXPECT_EQ(std::exchange(Told, ""), "true true ");
    toggle.SetInteractable(false);
    Tap(MiddleOf(toggle));
    EXPECT_EQ(Told, "");
    // The slider is made in the same place, the middle of the screen.
    Destroy(toggle.GetNode());

    Slider& slider = Make<Slider>("Slider");
    slider.SetRange(10, 20);
    // Subscribed after the range is set, so whatever that does to the value stays out of `Told`.
    Listen(slider);
    Press(MiddleOf(slider));
    // The finger leaves the slider downwards but still leads it: only x counts. The right edge of
    // the screen gives 20, the left edge 10. `Set(99)` is then limited to 20, which is told
    // because the value was 10.
    MoveTo({1080, 0});
    Release({0, 960});
    slider.Set(99);
    EXPECT_EQ(Told, "15 20 10 20 ") << "the middle, both ends, and the end that is nearest to 99";
}

TEST_F(WidgetTest, OnlyOneToggleOfAGroupIsOn)
{
    Node& bar = Make<ToggleGroup>("TabBar").GetNode();
    const auto asset = Game.Get<Assets>().Load<Toggle>("Tab");
    Game.RunFrame();
    Toggle& first = Template<Toggle>(asset).Instantiate(bar);
    Toggle& second = Template<Toggle>(asset).Instantiate(bar);
    Game.RunFrame();
    // The second toggle is tapped twice on purpose: a tap on the one that is on must not turn it
    // off and leave the group without any.
    for (Toggle* toggle : {&first, &second, &second})
    {
        Tap(MiddleOf(*toggle));
        EXPECT_EQ(first.Value(), toggle == &first);
        EXPECT_EQ(second.Value(), toggle == &second);
    }
}

TEST_F(WidgetTest, AnInputFieldTakesTextOnlyWhileItHasFocus)
{
    InputField& field = Make<InputField>("InputField");
    field.Submitted.Subscribe(&field, [this](const std::string& text) { Told += text; });

    Type("lost");
    Tap(MiddleOf(field));
    Type("Jörg");
    // Backspace has to take whole characters. "Jörg" has five bytes in UTF-8, so three single
    // bytes less would leave "J" and half of the "ö"; three characters less leave "J".
    PressKey(Key::Backspace);
    PressKey(Key::Backspace);
    PressKey(Key::Backspace);
    Type("ö");
    EXPECT_EQ(field.Value(), "Jö");

    // A tap beside the field takes its focus away, and that submits the text.
    Tap({10, 10});
    EXPECT_EQ(Told, "Jö");
    Type("lost");
    EXPECT_EQ(field.Value(), "Jö");
}

TEST_F(WidgetTest, ADropdownIsOpenedAndChosenFromByTaps)
{
    Dropdown& dropdown = Make<Dropdown>("Dropdown");
    Tap(MiddleOf(dropdown)); // there is nothing to choose yet
    dropdown.SetOptions({"Easy", "Normal", "Hard"});
    // Subscribed after the options are set, so that `Told` holds nothing but choices made by taps.
    Listen(dropdown);
    // The last option comes first, then the first one, so that both taps change the value and are
    // told.
    for (const int option : {2, 0})
    {
        Tap(MiddleOf(dropdown));
        Node& lines = *dropdown.GetNode().FindBelow("_content");
        ASSERT_EQ(lines.ChildCount(), 4) << "the line that is copied, and three options";
        // Child 0 is the line that the others are copied from, so option 2 is child 3.
        Tap(MiddleOf(*lines.Child(option + 1).Get<Button>()));
        // A choice closes the list and removes the three copies.
        EXPECT_EQ(lines.ChildCount(), 1);
    }
    // Opened once more and left by a tap elsewhere: nothing is told and "Easy" stays chosen.
    Tap(MiddleOf(dropdown));
    Tap({10, 10});
    EXPECT_EQ(Told, "2 0 ");
    EXPECT_EQ(dropdown.ChosenOption(), "Easy");
}

TEST_F(WidgetTest, AScrollViewFollowsTheFingerGlidesAndComesBack)
{
    ScrollView& view = Make<ScrollView>("ScrollView");
    Add<Image>("Tall", {0, 0}, {100, 5000}, &view.Content().GetNode());
    Game.RunFrame();
    // The height that does not fit into the view, which is the whole way the content can travel.
    // Position 1 is the upper end of that way and 0 the lower one.
    const float hidden = view.Content().Size().y - view.Get<UIElement>()->Size().y;
    const auto position = [&] { return view.Position().Get().y; };
    EXPECT_FLOAT_EQ(position(), 1) << "at its upper end";
    view.SetVerticalPosition(0.5f);
    // At 0.5 half of the hidden height hangs below the view, whose lower edge is at pixel 0.
    EXPECT_FLOAT_EQ(view.Content().ScreenRect().Min.y, -hidden / 2);

    Press({500, 500});
    for (int y = 500; y <= 900; y += 40)
    {
        // The content goes up with the finger, 400 pixels in all, which shows lower parts of it.
        // So the position falls, by the share that 400 has in the hidden height.
        MoveTo({500, y});
    }
    EXPECT_NEAR(position(), 0.5f - 400 / hidden, 1e-4);
    Release({500, 900});
    const float released = position();
    Game.RunFrame();
    EXPECT_LT(position(), released) << "it glides on";
    // A new touch has to stop the glide at once, before the finger moves.
    Press({500, 500});
    EXPECT_EQ(view.Velocity(), Vector2(0));
    Release({500, 500});

    Game.Get<Input>().Post(WheelTurn{{500, 500}, {1, -1}});
    Game.RunFrame();
    EXPECT_EQ(view.Content().ScreenRect().Min.x, 0) << "A touchpad also turns sideways a little.";

    // Beyond the upper end, which is 1. The view has to bring itself back within the 60 frames.
    view.SetVerticalPosition(1.2f);
    for (int i = 0; i < 60; ++i)
    {
        Game.RunFrame();
    }
    EXPECT_FLOAT_EQ(position(), 1);
}

TEST_F(WidgetTest, AFlickThatALongFrameHoldsAsAWholeLetsAListGlide)
{
    const ScrollView& view = Make<ScrollView>("ScrollView");
    Add<Image>("Tall", {0, 0}, {100, 5000}, &view.Content().GetNode());
    Game.GetClock().SetFrameTime(0.1);

    // Down and move are only posted; `Release` adds the third event and runs the one frame that
    // handles them together. A speed taken from the finger's places at the ends of frames would
    // miss the flick. The true one is 4000 units per second, and the limit below leaves room for
    // some slowing.
    Game.Get<Input>().Post(FingerDown{0, {500, 500}});
    Game.Get<Input>().Post(FingerMove{0, {500, 800}});
    Release({500, 900});
    EXPECT_GT(view.Velocity().y, 3000) << "400 units in a tenth of a second";
}

TEST_F(WidgetTest, AWheelThatTurnsDownLeadsOnInAListThatMovesSideways)
{
    const ScrollView& view = Make<ScrollView>("HorizontalScrollView");
    Add<Image>("Wide", {0, 0}, {5000, 100}, &view.Content().GetNode());
    Game.RunFrame();
    // The wheel turns on its y axis alone, yet the list has to move along x, away from its start
    // at 0.
    Game.Get<Input>().Post(WheelTurn{MiddleOf(view), {0, -1}});
    Game.RunFrame();
    EXPECT_GT(view.Position()->x, 0);
}

TEST_F(WidgetTest, ATouchThatStopsAGlidingListClicksNothingThatGlidesAlong)
{
    ScrollView& view = Make<ScrollView>("ScrollView");
    // The page button lies in a carousel within the list, so the touch has to be kept from a
    // button two levels below the view that glides.
    const Carousel& pages = Add<Carousel>("Pages", {0, 0}, {1080, 5000}, &view.Content().GetNode());
    Add<Button>("Page", {0, 0}, {1080, 5000}, &pages.GetNode()).Clicked.Subscribe(&view, [this] { Told += "page "; });
    // A child of the view itself and not of its content, so it keeps its place while the list
    // moves.
    Add<Button>("Back", {0, 0}, {1080, 100}, &view.GetNode()).Clicked.Subscribe(&view, [this] { Told += "back "; });
    Game.RunFrame();

    const Vector2 onBack{500, 50};
    const Vector2 onPage{500, 500};
    // The first round ends with a tap on "Back", which clicks. The second ends with a tap on the
    // page, which only stops the list, so `Told` is the same after both.
    for (const Vector2& touched : {onBack, onPage})
    {
        Press(onPage);
        for (int to = 500; to <= 900; to += 40)
        {
            MoveTo({500, to});
        }
        Release({500, 900});
        Tap(touched);
        EXPECT_EQ(Told, "back ") << "only this button does not glide along";
    }
    // The tap before this one has stopped the list, so the same touch is now an ordinary click.
    Tap(onPage);
    EXPECT_EQ(std::exchange(Told, ""), "back page ");

    view.SetVerticalPosition(1.2f);
    Tap(onPage);
    EXPECT_EQ(Told, "") << "The list is on its way back to its end.";
}

TEST_F(WidgetTest, AListFollowsASecondFingerThatStaysLonger)
{
    ScrollView& view = Make<ScrollView>("ScrollView");
    Add<Image>("Tall", {0, 0}, {1080, 5000}, &view.Content().GetNode());
    Game.RunFrame();
    // Moves finger 1, as the helpers of the fixture only know finger 0, and returns the lower edge
    // of the content after the frame.
    const auto moveSecond = [&](float y)
    {
        Game.Get<Input>().Post(FingerMove{1, {700, y}});
        Game.RunFrame();
        return view.Content().ScreenRect().Min.y;
    };

    Press({300, 500});
    MoveTo({300, 600});
    // Only posted: it is handled in the frame that the next line runs, before the move to 540.
    Game.Get<Input>().Post(FingerDown{1, {700, 500}});
    moveSecond(540);
    // Lifted 100 pixels further up, which would send the list gliding if no other finger held it.
    Release({300, 700});
    const float before = moveSecond(580);
    // From 580 to 600 the finger moves 20 pixels. A glide in the same frame would add to them.
    EXPECT_NEAR(moveSecond(600), before + 20, 0.01) << "the list does not glide at the same time";
}

TEST_F(WidgetTest, ACarouselTurnsItsPagesInACircle)
{
    Carousel& carousel = Make<Carousel>("Carousel");
    carousel.ShowNextPage(); // without any page
    carousel.CurrentPage().OnChange(&carousel, [this](int page) { Told += fmt::format("{} ", page); });
    for (const char* name : {"a", "b"})
    {
        carousel.AddPage(Add<Image>(name, {0, 0}, {10, 10}).GetNode());
    }

    // With two pages this goes from 0 to 1, and the next call from 1 round to 0.
    carousel.ShowNextPage();
    carousel.ShowNextPage();
    // The page on show stays "a", but its index grows from 0 to 1, and that is told as well.
    carousel.AddPage(Add<Image>("first", {0, 0}, {10, 10}).GetNode(), 0);
    EXPECT_EQ(carousel.Page(carousel.CurrentPage())->Name(), "a");
    for (int i = 0; i < 60; ++i)
    {
        Game.RunFrame();
    }
    EXPECT_EQ(MiddleOf(*carousel.Page(1)->Get<Image>()), MiddleOf(carousel));

    Press({800, 960});
    // To the left leads on, from page 1 to page 2.
    MoveTo({600, 960});
    Release({400, 960});
    EXPECT_EQ(std::exchange(Told, ""), "1 0 1 2 ")
        << "on, round to the first page, a page put before that, and a swipe";

    Press({400, 960});
    for (int x = 405; x <= 480; x += 5)
    {
        // Sixteen moves of 5 pixels in one frame. Each is tiny, but their sum of 80 has to count
        // as a swipe, here to the right and so back from page 2 to 1.
        Game.Get<Input>().Post(FingerMove{0, {x, 960}});
    }
    Release({480, 960});
    EXPECT_EQ(Told, "1 ") << "A mouse may report a quick swipe in many small steps.";
}

TEST_F(WidgetTest, AQuickSwipeTurnsAPageOnSlowAndFastMachines)
{
    Carousel& carousel = Make<Carousel>("Carousel");
    for (const char* name : {"a", "b"})
    {
        carousel.AddPage(Add<Image>(name, {0, 0}, {10, 10}).GetNode());
    }

    // The finger moves for `movement` seconds, stays for `rest` seconds, and is lifted.
    const auto pageAfterSwipe = [&](double frameTime, double firstFrameEnd, double movement, double rest)
    {
        carousel.ShowPage(0);
        // The clock counts no more than a third of a second of this frame, so the turn has to end
        // within that.
        Game.GetClock().SetFrameTime(1); // the last turn ends
        Game.RunFrame();
        Game.GetClock().SetFrameTime(frameTime);
        Press({800, 960});
        constexpr double secondsBetweenReports = 0.008; // of a mouse
        double frameEnd = firstFrameEnd;
        for (double now = 0; now < movement + rest; now += secondsBetweenReports)
        {
            // Runs the frames that end before this report. At 20 frames per second about six
            // reports share a frame; at 144 some reports have a whole frame between them.
            for (; frameEnd < now; frameEnd += frameTime)
            {
                Game.RunFrame();
            }
            // After `movement` seconds the place stays at 680, but reports go on, as from a hand
            // that rests.
            Game.Get<Input>().Post(FingerMove{0, {800 - 120 * std::min(now / movement, 1.0), 960}});
        }
        Release({680, 960});
        return carousel.CurrentPage().Get();
    };

    for (const int framesPerSecond : {20, 30, 60, 144})
    {
        // Shifts the frames against the reports, as the speed found must not depend on where a
        // frame happens to end.
        for (const double share : {0.0, 0.4, 0.8})
        {
            SCOPED_TRACE(fmt::format("{} frames per second, the first after {} of its time", framesPerSecond, share));
            const double frame = 1.0 / framesPerSecond;
            // The way is 120 pixels each time, so speed alone decides: 1500 pixels per second turn
            // the page, 200 do not.
            EXPECT_EQ(pageAfterSwipe(frame, share * frame, 0.08, 0), 1);
            EXPECT_EQ(pageAfterSwipe(frame, share * frame, 0.6, 0), 0) << "slow";
            EXPECT_EQ(pageAfterSwipe(frame, share * frame, 0.08, 0.2), 0) << "stopped before the finger was lifted";
        }
    }
}

TEST_F(WidgetTest, ATouchOnACarouselThatIsTurningClicksNoPage)
{
    Carousel& carousel = Make<Carousel>("Carousel");
    for (const char* name : {"a", "b"})
    {
        Button& page = Add<Button>(name, {0, 0}, {10, 10});
        page.Clicked.Subscribe(&carousel, [this, name] { Told += name; });
        carousel.AddPage(page.GetNode());
    }

    carousel.ShowNextPage();
    for (int frame = 0; frame < 60; ++frame)
    {
        Game.RunFrame();
        // Early enough that the page is still turning. The frames after it show that the tap does
        // not keep the turn from ending.
        if (frame == 5)
        {
            Tap(MiddleOf(carousel));
            EXPECT_EQ(Told, "");
        }
    }
    Tap(MiddleOf(carousel));
    EXPECT_EQ(Told, "b");

    Press(MiddleOf(carousel));
    // Asked for while the finger is down on "b". The turn has to wait, or the finger would be
    // lifted over another page.
    carousel.ShowNextPage();
    for (int frame = 0; frame < 10; ++frame)
    {
        Game.RunFrame();
    }
    Release(MiddleOf(carousel));
    EXPECT_EQ(Told, "bb") << "No page turns away below a finger.";
}

TEST_F(WidgetTest, ACarouselThatIsHiddenWhileAFingerDragsItComesBackWithAWholePage)
{
    Carousel& carousel = Make<Carousel>("Carousel");
    const Image& page = Add<Image>("a", {0, 0}, {10, 10});
    carousel.AddPage(page.GetNode());
    Press({800, 960});
    MoveTo({600, 960});
    // The finger is still down here, with the page 200 pixels aside. Hiding has to end the drag,
    // as the finger is lifted only afterwards.
    carousel.GetNode().SetActive(false);
    carousel.GetNode().SetActive(true);
    Release({600, 960});
    for (int i = 0; i < 60; ++i)
    {
        Game.RunFrame();
    }
    EXPECT_EQ(MiddleOf(page), MiddleOf(carousel));
}

TEST_F(WidgetTest, TextsAndImagesFollowValuesAsLongAsTheyLive)
{
    Property<int> level{3};
    Property<float> share{0.25f};
    Property<bool> isOnSale{false};
    // Without a size of its own, so the width measured below can only come from the text.
    Text& text = Add<Text>("Text", {0, 0}, {0, 0});
    Image& image = Add<Image>("Image", {0, 0}, {10, 10});
    text.Follow(level, "Level {}");
    image.Fill(share);
    image.GetNode().ActiveWhile(isOnSale);

    EXPECT_EQ(text.Value(), "Level 3");
    EXPECT_FALSE(image.GetNode().IsActive());
    // The width of "Level 3", which "Level 1000" has to exceed.
    const float narrow = text.ContentSize(0).x;

    level = 1000;
    share = 0.5f;
    isOnSale = true;
    Game.RunFrame();
    EXPECT_GT(text.Get<UIElement>()->Size().x, narrow);
    EXPECT_EQ(image.GetFill(), 0.5f);
    EXPECT_TRUE(image.GetNode().IsActive());

    // Destroyed before the properties are, so their subscriptions must be gone. The sum below is 0
    // only if each of the three counts is.
    Destroy(image.GetNode());
    Destroy(text.GetNode());
    Game.RunFrame();
    EXPECT_EQ(level.SubscriberCount() + share.SubscriberCount() + isOnSale.SubscriberCount(), 0u);
}

TEST_F(WidgetTest, TweensCountAndTypeToTheEnd)
{
    Text& text = Add<Text>("Text", {0, 0}, {0, 0});
    // A frame is as long as the whole count below, and a third of the typing, so each frame shows
    // one letter more.
    Game.GetClock().SetFrameTime(0.25);
    const auto next = [&]
    {
        Game.RunFrame();
        return text.Value();
    };

    CountTo(text, 10, 20, 0.25, "{} coins");
    EXPECT_EQ(text.Value(), "10 coins");
    EXPECT_EQ(next(), "20 coins");

    // Three letters are typed: tags take no time, "é" counts once despite its two bytes, and a tag
    // that is open gets its end in each step.
    TypeText(text, "<b>Hé</b>y", 0.75);
    EXPECT_EQ(next(), "<b>H</b>");
    EXPECT_EQ(next(), "<b>Hé</b>");
    EXPECT_EQ(next(), "<b>Hé</b>y");
}
}
}
