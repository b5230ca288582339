/*
 * Runs one second of a small screen and collects what the layout watch reports: elements that are
 * cut off or covered by others. The watch is asked after every frame, yet each fault is expected a
 * single time, so one that lasts must not be reported again.
 */
#include "Engine/Testing/LayoutWatch.h"
#include "Engine/Tests/UI/UIPlay.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

#include <gmock/gmock.h>

namespace Corvalenta
{
namespace
{
class LayoutWatchTest : public UIPlay
{
protected:
    // Panel is already set when this body runs, although it is declared further down.
    LayoutWatchTest() { AddText("Title", {0, 200}, "A title"); }

    void AddText(const char* name, Vector2 corner, const char* words)
    {
        Add<Text>(name, corner, {400, 80}, &Panel.GetNode()).Set(words);
    }

    std::vector<std::string> FaultsOfASecond()
    {
        LayoutWatch watch;
        std::vector<std::string> faults;
        for (int frame = 0; frame < 60; ++frame)
        {
            Game.RunFrame();
            std::ranges::move(watch.Look(), std::back_inserter(faults));
        }
        return faults;
    }

    Image& Panel = Add<Image>("Panel", {100, 100}, {400, 300});
};

TEST_F(LayoutWatchTest, FindsNothingWhereAllHasItsPlace)
{
    Add<Button>("Left", {600, 600}, {200, 100});
    Add<Button>("Right", {800, 600}, {200, 100});
    EXPECT_THAT(FaultsOfASecond(), testing::IsEmpty());
}

TEST_F(LayoutWatchTest, NamesWhatIsCutOffOrCovered)
{
    // Lies wholly within the title, which spans 0 to 400 across and 200 to 280 down.
    Add<Image>("Sticker", {170, 210}, {60, 60}, &Panel.GetNode());
    AddText("Note", {-300, 50}, "It begins left of the window");
    Add<Button>("Left", {600, 600}, {200, 100});
    // Left ends at 800, so the two overlap by 50; in the test above they only touch.
    Add<Button>("Right", {750, 600}, {200, 100});
    EXPECT_THAT(FaultsOfASecond(), testing::UnorderedElementsAre(
                                       "Canvas/Panel/Title is covered by Canvas/Panel/Sticker",
                                       "Canvas/Panel/Note is cut off", "Canvas/Left is covered by Canvas/Right"));
}
}
}
