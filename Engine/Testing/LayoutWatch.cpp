/*
 * Looks for faults in the layout of the running game and reports those that last. One search lists
 * the parts that are cut off, hang over their panel or are covered. The watch compares each search
 * with the one before, counts how often in a row a fault was found, and returns its text once when
 * the count is high enough. If the environment asks for it, the watch runs in the drawing phase
 * and prints each new fault with a picture.
 */
#include "Engine/Testing/LayoutWatch.h"

#include "Engine/Testing/ScreenReport.h"
#include "Engine/Testing/ScreenSight.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>
#include <iostream>

namespace Corvalenta
{
namespace
{
constexpr double SecondsBetweenLooks = 0.25;
// In how many looks in a row a fault must be found before it counts.
constexpr int LooksAtStillThings = 3;
constexpr int LooksAtThingsInTheWorld = 10;
constexpr float Slack = 6; // pixels of a screen of 1080 x 1920 that nobody minds

float Overhang(const Rect& inner, const Rect& outer, int axis)
{
    // The larger of the two sides counts: 10..110 within 0..100 gives max(-10, 10) = 10. The
    // result is 0 or less if nothing sticks out.
    return std::max(outer.Min[axis] - inner.Min[axis], inner.Max()[axis] - outer.Max()[axis]);
}

// The node's path, beginning with its screen.
std::string PlaceOf(const Node& node)
{
    const auto* const canvas = node.Get<Canvas>();
    const bool isTop = !node.Parent() || (canvas && canvas->FillsScreen());
    return isTop ? node.Name() : PlaceOf(*node.Parent()) + "/" + node.Name();
}

// Whether the part sticks out of its panel on one side. A caption below its button and a cross on a panel's corner do
// so on purpose, and do not count.
bool HangsOverPanel(const SeenPart& part, int axis, float slack)
{
    const std::optional<Rect>& panel = part.In.Panel;
    return part.Kind != SeenKind::Control && panel && panel->Contains(part.Area.Center()) &&
           Overhang(part.Area, *panel, axis) > slack && Overhang(part.Area, *panel, 1 - axis) <= 0;
}

// Whether two buttons partly cover each other. A small one that lies on a card is fine.
bool AreMixedUp(const SeenPart& button, const SeenPart& other, float slack)
{
    const Vector2 common = Common(button.Visible(), other.Visible()).Size;
    const bool isPart =
        button.In.Screen == other.In.Screen &&
        std::max(ShareWithin(button.Visible(), other.Visible()), ShareWithin(other.Visible(), button.Visible())) > 0.5f;
    // The overlap has to exceed the slack in both directions: 200 x 5 pixels do not count at a
    // slack of 12.
    return std::min(common.x, common.y) > slack && !isPart;
}

bool CoversLetters(const SeenPart& cover, const SeenPart& text)
{
    if (cover.Kind == SeenKind::Text && cover.Owner->Get<Text>()->Value() == text.Owner->Get<Text>()->Value())
    {
        return false; // the same text once more is its shadow
    }
    // Pictures do not fill their corners.
    const Rect area = cover.Visible();
    // A picture of 100 x 100 counts as the 75 x 75 in its middle.
    const Vector2 size = area.Size * (cover.Kind == SeenKind::Picture ? 0.75f : 1);
    const Rect covered = Common({area.Center() - size * 0.5f, size}, text.In.Window);
    return std::ranges::any_of(text.Shapes, [&](const Rect& letter) { return ShareWithin(letter, covered) > 0.4f; });
}

bool IsSpoiltBy(const SeenPart& cover, const SeenPart& part, float slack)
{
    // Lists pass below bars, and coins and hands fly over everything.
    const bool isFlying = DoGroupsLetTouchesThrough(*cover.Owner) ||
                          (cover.Kind == SeenKind::Picture && !cover.Owner->Get<UIElement>()->CatchesTouches());
    if (AreRelated(*cover.Owner, *part.Owner) || part.In.List != cover.In.List || cover.In.IsTurned || isFlying)
    {
        return false;
    }
    if (part.Kind == SeenKind::Control)
    {
        return cover.Kind == SeenKind::Control && AreMixedUp(part, cover, 2 * slack);
    }
    return part.Kind == SeenKind::Text && cover.Kind != SeenKind::Control && cover.Kind != SeenKind::Member &&
           CoversLetters(cover, part);
}

struct Fault
{
    // Also identifies the fault from one look to the next, so it holds only names and the kind of
    // fault, no positions.
    std::string Text;
    Rect Area;
    bool IsInWorld = false;
};

std::vector<Fault> FindFaults()
{
    std::vector<Fault> faults;
    const Vector2 screen(Screen::Current().Size.Get());
    // The tighter side decides: 540 x 960 gives 3 pixels, and 1080 x 2400 still gives 6, as min(1,
    // 1.25) = 1.
    const float slack = Slack * std::min(screen.x / 1080, screen.y / 1920);
    const ScreenSight sight;
    const std::vector<SeenPart>& parts = sight.Parts();
    for (auto part = parts.begin(); part != parts.end(); ++part)
    {
        const bool isDecoration = part->Kind == SeenKind::Box || part->Kind == SeenKind::Picture;
        if (isDecoration || part->In.IsInWorld || part->In.IsTurned || SizeOf(part->Visible()) <= 0 ||
            sight.IsHidden(*part))
        {
            continue;
        }
        for (const int axis : {0, 1})
        {
            if (!part->In.CanScroll[axis] && Overhang(part->Area, part->In.Window, axis) > slack)
            {
                faults.push_back({PlaceOf(*part->Owner) + " is cut off", part->Area});
            }
            else if (HangsOverPanel(*part, axis, slack))
            {
                faults.push_back({PlaceOf(*part->Owner) + " hangs over its panel", part->Area});
            }
        }
        // Only parts later in the list are tried as covers, so each pair is looked at once. Boxes
        // and pictures, skipped above, can still be covers.
        for (auto cover = part + 1; cover != parts.end(); ++cover)
        {
            if (IsSpoiltBy(*cover, *part, slack) && !sight.IsHidden(*cover))
            {
                faults.push_back({fmt::format("{} is covered by {}", PlaceOf(*part->Owner), PlaceOf(*cover->Owner)),
                                  Around(part->Area, cover->Area), cover->In.IsInWorld});
            }
        }
    }
    return faults;
}
}

std::vector<std::string> LayoutWatch::Look()
{
    const double now = Engine::Current().GetClock().Now(TimeBase::Unscaled);
    if (now < _lastLook + SecondsBetweenLooks)
    {
        return {};
    }
    _lastLook = now;

    std::vector<std::string> found;
    // The map is emptied and filled anew, so a fault that is missing in one look starts again at
    // 1. Counts are read from the old map, so a text found on both axes counts once per look.
    const std::map<std::string, Suspicion> before = std::exchange(_suspicions, {});
    for (const Fault& fault : FindFaults())
    {
        const auto last = before.find(fault.Text);
        // A still thing that has moved 2 pixels or more starts again at 1. Things in the world may
        // move.
        const bool isSame = last != before.end() &&
                            (fault.IsInWorld || glm::distance(last->second.Area.Center(), fault.Area.Center()) < 2);
        const int looks = isSame ? last->second.Looks + 1 : 1;
        _suspicions[fault.Text] = {fault.Area, looks};
        // A still fault is told at its third look, 0.5 seconds after the first at the earliest,
        // and one in the world at its tenth, after 2.25 seconds. `_known` takes a text only once,
        // so it is not told again.
        if (looks >= (fault.IsInWorld ? LooksAtThingsInTheWorld : LooksAtStillThings) &&
            _known.insert(fault.Text).second)
        {
            found.push_back(fault.Text);
        }
    }
    return found;
}

void WatchLayoutIfAsked(Engine& engine)
{
    Vector2Int window(0);
    const char* const size = std::getenv("JOLLIVAST_LAYOUT");
    // Both numbers are needed, as in "540x960"; otherwise nothing is watched and the size stays as
    // it is.
    if (!size || std::sscanf(size, "%dx%d", &window.x, &window.y) != 2)
    {
        return;
    }
    engine.Get<Screen>().Size.Set(window);
    engine.OnPhase(Phase::Drawing,
                   [watch = std::make_shared<LayoutWatch>(), size]
                   {
                       for (const std::string& fault : watch->Look())
                       {
                           const std::string picture = fmt::format("Layout {} {:.150}", size, fault);
                           std::cout << "Layout: " << fault << "\n" << SavePicture(picture);
                       }
                   });
}
}
