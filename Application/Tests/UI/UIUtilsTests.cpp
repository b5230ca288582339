/*
 * Tests small screen components one at a time, each made from a JSON template on a shared canvas.
 * The tests advance the clock, post finger events or call the component, and then read position,
 * opacity, text or picture from the elements beside it. Several set the time scale to zero first,
 * so those components must run on real time to pass.
 */
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/Utils/AlternativeSpriteSetter.h"
#include "Application/Scripts/UI/Utils/CountdownTimerBehaviour.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Application/Scripts/UI/Utils/InputAids.h"
#include "Application/Scripts/UI/Utils/ScreenTransitions.h"
#include "Application/Scripts/UI/Utils/UIReferenceResolutionAdjuster.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Input/Input.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::Application
{
namespace
{
// Parts of screens, by themselves.
class UIUtils : public testing::Test, protected ScreenTest
{
protected:
    // Makes a part from its template, which is given in JSON.
    template <class T>
    T& Make(const std::string& node)
    {
        // A new key for every part, so that one test can make several without mixing up their
        // templates.
        const std::string key = fmt::format("Part {}", ++_partCount);
        AddAssets(fmt::format(R"({{ "key": "{}", "template": {} }})", key, node));
        const auto asset = Game.Get<Assets>().Load<T>(key);
        Game.RunFrame();
        T& part = Template<T>{asset}.Instantiate(_canvas.GetNode());
        // A frame runs before the part is returned, so a test meets it after its first update and
        // not freshly made.
        Game.RunFrame();
        return part;
    }

private:
    // May be created here because the base class, with its running engine, is constructed before
    // the members.
    Canvas& _canvas = Node::Create("Canvas").Add<Canvas>();
    int _partCount = 0;
};

TEST_F(UIUtils, APanelComesUpTooFarAndSettles)
{
    auto& panel = Make<TweenedUIContent>(
        R"({ "UIElement": { "size": [100, 100] }, "UIGroup": {}, "TweenedUIContent": { "canvasGroup": ".", "rectTransform": "." } })");
    const auto& group = *panel.Get<UIGroup>();
    const auto y = [&] { return panel.Get<UIElement>()->AnchoredPosition().y; };
    EXPECT_EQ(group.Opacity(), 0);
    Game.GetClock().SetTimeScale(0);
    Game.GetClock().SetFrameTime(0.05);

    Task<> show = panel.Show({});
    Advance(0.25);
    EXPECT_NEAR(y(), 25, 0.01) << "25 units too far";
    EXPECT_LT(group.Opacity(), 1);
    // At 0.35 seconds the panel is fully opaque but has not settled yet. The task ends only when
    // the movement is over too, at 0.45 at the latest.
    Advance(0.1);
    EXPECT_EQ(group.Opacity(), 1);
    EXPECT_FALSE(show.IsDone());
    Advance(0.1);
    EXPECT_TRUE(show.IsDone());
    EXPECT_NEAR(y(), 0, 0.01);

    // A panel that is hidden while it still comes up first jumps to its place.
    panel.Show({}).Forget();
    Advance(0.05);
    Task<> hide = panel.Hide({});
    // Checked with no frame in between: hiding finishes the interrupted showing at once, where a
    // fade from the present opacity would give less than 1.
    EXPECT_EQ(group.Opacity(), 1);
    Advance(0.35);
    EXPECT_TRUE(hide.IsDone());
    EXPECT_NEAR(y(), -1500, 0.01) << "out of sight";
}

TEST_F(UIUtils, WideScreensStillShowEnoughOfTheHeight)
{
    const struct
    {
        Vector2Int Screen;
        const char* Canvas;
        Vector2 ReferenceSize;
    } cases[] = {{{1080, 1920}, R"({ "matchedHeight": 0 })", {1080, 1920}},
                 // At least 1500 units of the height are shown, and a square window is as wide as it is high.
                 {{1440, 1440}, R"({ "matchedHeight": 0 })", {1500, 1920}},
                 {{1440, 1440}, R"({ "matchedHeight": 1 })", {1080, 1920}}};
    for (const auto& c : cases)
    {
        // Has to be set before the part is made, which then starts with this window size.
        Game.Get<Screen>().Size = c.Screen;
        const auto& part = Make<UIReferenceResolutionAdjuster>(
            fmt::format(R"({{ "Canvas": {}, "UIReferenceResolutionAdjuster": {{}} }})", c.Canvas));
        // In a square window matched by width, 1080 units of width would show only 1080 of the
        // height, so the width becomes 1500. Matched by height, 1920 units are shown already and
        // nothing changes.
        EXPECT_EQ(part.Get<Canvas>()->ReferenceSize(), c.ReferenceSize);
    }
}

TEST_F(UIUtils, AHeldButtonRepeatsItsClickAsLongAsItCanBePressed)
{
    auto& button = Make<Button>(R"({ "UIElement": { "size": [100, 100] }, "Button": {}, "HoldDownToTrigger": {} })");
    int clicks = 0;
    button.Clicked.Subscribe(&button, [&] { ++clicks; });
    const Vector2 place = button.Get<UIElement>()->ScreenCenter();
    // Leaves the finger down, so that the caller decides how the hold ends. It returns the clicks
    // of this hold and sets the count back to zero.
    const auto hold = [&](double seconds)
    {
        Game.Get<Input>().Post(FingerDown{0, place});
        Advance(seconds);
        return std::exchange(clicks, 0);
    };
    // The first click comes after 1.1 seconds, and the others every half second.
    EXPECT_EQ(hold(2.2), 3);
    Game.Get<Input>().Post(FingerUp{0, place});
    Advance(2);
    EXPECT_EQ(std::exchange(clicks, 0), 1) << "lifting the finger clicks once more";

    EXPECT_EQ(hold(1.2), 1);
    button.SetInteractable(false);
    Advance(1);
    // The finger is still down, but making the button usable again must not revive the hold. Only
    // a new press can start one.
    button.SetInteractable(true);
    Advance(1);
    EXPECT_EQ(clicks, 0);
    Game.Get<Input>().Post(FingerUp{0, place});
    Advance(0.1);
    // Drops a click that lifting the finger may have caused, since the next part counts from zero.
    clicks = 0;

    EXPECT_EQ(hold(1.2), 1);
    // Fills the canvas and catches touches, so it covers the button under the resting finger.
    // Removing it must not resume the hold either.
    const auto& popup = Make<UIElement>(R"({ "UIElement": { "anchors": "Fill", "catchesTouches": true } })");
    Advance(1);
    Destroy(popup.GetNode());
    Advance(1);
    EXPECT_EQ(clicks, 0) << "nobody can touch what is covered";
}

TEST_F(UIUtils, AnEndlessListGlidesPastItsEnd)
{
    auto& view = Make<ScrollView>(R"({ "base": "ScrollView", "UIElement": { "anchors": "Center", "size": [100, 100] },
        "InfiniteScrollRect": {}, "children": [ { "UIElement": { "size": [100, 1100] } } ] })");
    // The content is 1000 units longer than the view, so this is 20 units before the end. At 6000
    // units per second one frame goes past it, and the position must continue near the other end
    // with its speed kept.
    view.SetVerticalPosition(0.02f);
    view.SetVelocity({0, 6000});
    Game.RunFrame();
    EXPECT_GT(view.Position()->y, 0.9f);
    EXPECT_GT(view.Velocity().y, 5000);
}

TEST_F(UIUtils, ACountdownShowsWhatIsLeftAndStaysAtZero)
{
    // Follows the engine's UTC clock, which goes on while the time scale is zero. Local time
    // equals UTC here, so no offset enters the result.
    struct Time final : ITimeController
    {
        DateTime UtcNow() const override { return Engine::Current().GetClock().UtcNow(); }
        DateTime LocalNow() const override { return UtcNow(); }
        int SeedByDay() const override { return 0; }
    } time;
    auto& countdown =
        Make<CountdownTimerBehaviour>(R"({ "Text": {}, "CountdownTimerBehaviour": { "prependText": "in " } })");
    Game.GetClock().SetTimeScale(0);
    countdown.Setup(time.UtcNow() + TimeSpan::FromSeconds(5), time);
    countdown.Setup(time.UtcNow() + TimeSpan::FromSeconds(90.2), time); // takes the place of the first
    // A reference, so the checks below see each later change of the text.
    const std::string& text = countdown.Get<Text>()->Value();
    // Fractions are cut off: 90.2 seconds read as 1m 30s, and the 59.2 left after 31 more read as
    // 59s. Another 100 seconds would make it negative, which must show as zero.
    EXPECT_EQ(text, "in 1m 30s");
    Advance(31);
    EXPECT_EQ(text, "in 59s");
    Advance(100);
    EXPECT_EQ(text, "in 0s");
}

TEST_F(UIUtils, ASlideShowFadesEachPictureInOverTheLastOne)
{
    auto& show = Make<ImageSlideShow>(R"({ "UIElement": { "size": [400, 300] }, "ImageSlideShow": {}, "children": [
        { "name": "_imageA", "active": false, "UIElement": { "anchors": "Fill" }, "UIGroup": {}, "position": [0, -40, 0] },
        { "name": "_imageB", "active": false, "UIElement": { "anchors": "Fill" }, "UIGroup": {}, "position": [0, -40, 0] } ] })");
    // The picture on top, and how opaque it is.
    const auto shown = [&]
    {
        // The second child is drawn over the first, so it is the picture now coming in or fully
        // shown.
        const Node& top = show.GetNode().Child(1);
        return fmt::format("{} {:.1f}", top.Child(0).Name(), top.Get<UIGroup>()->Opacity());
    };
    std::vector<Template<Node>> pictures;
    for (const char* name : {"Boat", "Burger"})
    {
        pictures.emplace_back(Make<Node>(fmt::format(R"({{ "name": "{0}", "Image": {{ "picture": "{0}" }} }})", name)));
    }
    Game.GetClock().SetTimeScale(0);
    show.StartSlideShow(pictures);
    Advance(0.1);
    // The first picture has nothing to fade over and is opaque from the start.
    EXPECT_EQ(shown(), "Boat 1.0");
    // A new picture comes every eight seconds, and takes two to fade in.
    Advance(8);
    EXPECT_EQ(shown(), "Burger 0.1");
    Advance(2);
    EXPECT_EQ(shown(), "Burger 1.0");
    // Once the new picture is opaque, the one beneath is switched off.
    EXPECT_FALSE(show.GetNode().Child(0).IsActive());

    show.StartSlideShow(pictures);
    // A restart puts the image back at the height given in the template.
    EXPECT_EQ(show.GetNode().Child(0).Get<UIElement>()->AnchoredPosition().y, -40);
    EXPECT_EQ(shown(), "Boat 1.0");
    Advance(16);
    // After 16 seconds the second change is due, and the first picture has only begun to fade in
    // again.
    EXPECT_EQ(shown(), "Boat 0.0");
    show.StartSlideShow(pictures);
    // The restart must also end the running fade, which would otherwise go on changing the opacity
    // of the new show.
    EXPECT_EQ(shown(), "Boat 1.0") << "the last show ended while it faded in";
}

TEST_F(UIUtils, AnImageGetsItsOwnPictureBack)
{
    auto& setter = Make<AlternativeSpriteSetter>(
        R"({ "Image": { "picture": "Coin" }, "AlternativeSpriteSetter": { "targetImage": ".", "alternativeSprite": "Gem" } })");
    const std::string& picture = setter.Get<Image>()->Picture();
    // Asking for the original before anything was replaced must leave the picture as it is.
    setter.SetOriginalSprite();
    EXPECT_EQ(picture, "Coin");
    AlternativeSpriteSetter::SetAlternativeSprite(setter.GetNode());
    // Setting the alternative a second time must not take "Gem" for the original, or "Coin" could
    // not come back.
    setter.SetAlternativeSprite();
    EXPECT_EQ(picture, "Gem");
    setter.SetOriginalSprite();
    EXPECT_EQ(picture, "Coin");
}
}
}
