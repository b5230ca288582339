#include "Engine/Testing/LayoutWatch.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/Testing/ScreenReport.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Carousel.h"
#include "Engine/UI/Control.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Engine/UI/WorldToUI.h"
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
constexpr int LooksAtStillThings = 3;
constexpr int LooksAtThingsInTheWorld = 10;
constexpr float Slack = 6;          // units that nobody minds
constexpr float Opaque = 0.7f;      // what is less so is fading, or meant to be seen through
constexpr float LargeShare = 0.08f; // of the screen: such a panel opens over other things on purpose

float SizeOf(const Rect& rect)
{
    return std::max(rect.Size.x, 0.0f) * std::max(rect.Size.y, 0.0f);
}

Rect Common(const Rect& a, const Rect& b)
{
    const Vector2 min = glm::max(a.Min, b.Min);
    return {min, glm::min(a.Max(), b.Max()) - min};
}

Rect Around(const Rect& a, const Rect& b)
{
    const Vector2 min = glm::min(a.Min, b.Min);
    return {min, glm::max(a.Max(), b.Max()) - min};
}

float ShareWithin(const Rect& inner, const Rect& outer)
{
    return SizeOf(Common(inner, outer)) / std::max(SizeOf(inner), 1.0f);
}

float Overhang(const Rect& inner, const Rect& outer, int axis)
{
    return std::max(outer.Min[axis] - inner.Min[axis], inner.Max()[axis] - outer.Max()[axis]);
}

Rect AreaOf(const Shape& shape)
{
    const Rect own = shape.Kind == ShapeKind::Symbol ? Drawing::Current().GetFonts().Extents(shape.Symbol)
                                                     : Rect{-shape.HalfSize, shape.HalfSize * 2.0f};
    const Vector2 center = shape.Center + shape.Right * own.Center().x + shape.Up * own.Center().y;
    const Vector2 reach = (glm::abs(shape.Right) * own.Size.x + glm::abs(shape.Up) * own.Size.y) * 0.5f;
    return {center - reach, reach * 2.0f};
}

// From its screen on.
std::string PlaceOf(const Node& node)
{
    const auto* const canvas = node.Get<Canvas>();
    const bool isTop = !node.Parent() || (canvas && canvas->FillsScreen());
    return isTop ? node.Name() : PlaceOf(*node.Parent()) + "/" + node.Name();
}

bool AreRelated(const Node& a, const Node& b)
{
    return &a == &b || a.IsBelow(b) || b.IsBelow(a);
}

enum class Kind : std::uint8_t
{
    Text,
    Control,
    Member, // of a row, column or grid
    Box,
    Picture,
};

// What a part of a screen lies in.
struct Surroundings
{
    const Node* Screen = nullptr;
    const Node* List = nullptr; // the content of the innermost one that scrolls
    bool CanScroll[2] = {false, false};
    Rect Window{}; // what masks and the screen's edge leave to be seen
    std::optional<Rect> Panel{};
    bool IsInWorld = false;
    bool IsTurned = false;
};

struct Part
{
    const Node* Owner;
    Kind What;
    Rect Area;
    Surroundings In;
    std::vector<Rect> Shapes{}; // the letters of a text

    Rect Seen() const { return Common(Area, In.Window); }
};

// All that is seen, in the order in which it is drawn.
class Sight
{
public:
    Sight()
    {
        for (const Canvas* canvas : UISystem::Current().Canvases())
        {
            if (canvas->IsShown())
            {
                View(canvas->GetNode(), OpacityOfGroups(canvas->GetNode().Parent()),
                     {.Screen = &canvas->Outermost().GetNode(), .Window = _screen});
            }
        }
    }

    const std::vector<Part>& Parts() const { return _parts; }

    // Replaced by what lies over it, or below a panel that was opened.
    bool IsHidden(const Part& part) const
    {
        const auto hides = [&](const Part& cover)
        {
            const bool isLarge = SizeOf(cover.Area) > LargeShare * SizeOf(_screen);
            const float enough = !isLarge ? 0.9f : cover.In.Screen == part.In.Screen ? 0.6f : 0.01f;
            return cover.What == Kind::Box && !AreRelated(*part.Owner, *cover.Owner) &&
                   ShareWithin(part.Seen(), cover.Seen()) > enough;
        };
        return std::any_of(&part, _parts.data() + _parts.size(), hides);
    }

private:
    void View(const Node& node, float opacity, Surroundings in)
    {
        const UIElement* const element = node.Get<UIElement>();
        PaintState state{.Area = element ? element->LocalRect() : Rect(), .Opacity = opacity};
        for (const Component* component : node.Components())
        {
            if (const auto* part = component->IsActive() ? dynamic_cast<const UIComponent*>(component) : nullptr)
            {
                part->Prepare(state);
            }
        }
        if (state.Opacity < Opaque)
        {
            return;
        }
        in.IsInWorld |= node.Get<WorldAnchor>() != nullptr;
        in.IsTurned |= !node.Get<Canvas>() && std::abs(node.LocalRotation().z) > 0.01f;
        if (element && SizeOf(element->ScreenRect()) > 0)
        {
            ViewElement(*element, state.Opacity, in);
        }
        if (state.Clip)
        {
            in.Window = Common(in.Window, element->ScreenRect());
        }
        for (const Node* child : node.Children())
        {
            if (child->IsActive() && !child->Get<Canvas>())
            {
                View(*child, state.Opacity, SurroundingsOf(*child, in));
            }
        }
    }

    static Surroundings SurroundingsOf(const Node& child, Surroundings in)
    {
        const auto* const list = child.Parent()->Get<ScrollView>();
        const bool isCarousel = child.Parent()->Get<Carousel>() != nullptr;
        if (isCarousel || (list && &list->Content().GetNode() == &child))
        {
            in.List = &child;
            in.CanScroll[0] |= isCarousel || list->IsFree(0);
            in.CanScroll[1] |= list && (list->IsFree(1) || !list->IsFree(0)); // one that is held for a tutorial too
            in.Panel.reset();
        }
        return in;
    }

    void ViewElement(const UIElement& element, float opacity, Surroundings& in)
    {
        const Node& node = element.GetNode();
        const Rect area = element.ScreenRect();
        const auto* const control = node.Get<Control>();
        if (control && control->IsActive() && control->IsInteractable() && !node.Get<ITouchArea>() &&
            SizeOf(area) < 0.4f * SizeOf(_screen))
        {
            _parts.push_back({&node, Kind::Control, area, in});
        }
        const bool isInRow = node.Parent() && node.Parent()->Get<LayoutGroup>() && LayoutGroup::Contains(element);
        if (isInRow && (node.GetBelow<Text>(Search::Active) || node.GetBelow<Control>(Search::Active)))
        {
            _parts.push_back({&node, Kind::Member, area, in});
        }
        for (const Graphic* graphic : node.GetAll<Graphic>())
        {
            if (graphic->IsActive())
            {
                ViewGraphic(*graphic, element, opacity, in);
            }
        }
    }

    void ViewGraphic(const Graphic& graphic, const UIElement& element, float opacity, Surroundings& in)
    {
        const std::vector<Shape> shapes = ShapesOf(graphic, element);
        if (std::ranges::find(shapes, ShapeKind::Hole, &Shape::Kind) != shapes.end())
        {
            // A highlight leaves the rest in the dark.
            return _parts.clear();
        }

        const bool isText = dynamic_cast<const Text*>(&graphic) != nullptr;
        const bool isBox =
            dynamic_cast<const Image*>(&graphic) && !shapes.empty() && shapes.front().Kind == ShapeKind::Box;
        Part part{&element.GetNode(), isText ? Kind::Text : isBox ? Kind::Box : Kind::Picture, {}, in};
        for (const Shape& shape : shapes)
        {
            // Not the outlines of letters, nor shadows.
            const bool counts = isText ? shape.Outline == shape.Symbol.Fatness : shape.Softness < Slack;
            if (counts && shape.Top.A * opacity > Opaque)
            {
                part.Shapes.push_back(AreaOf(shape));
                part.Area = part.Shapes.size() > 1 ? Around(part.Area, part.Shapes.back()) : part.Shapes.back();
            }
        }
        if (part.Shapes.empty())
        {
            return;
        }
        if (isBox)
        {
            in.Panel = part.Area;
        }
        if (!isText && ShareWithin(_screen, part.Area) > 0.96f)
        {
            _parts.clear();
        }
        _parts.push_back(std::move(part));
    }

    static std::vector<Shape> ShapesOf(const Graphic& graphic, const UIElement& element)
    {
        const Rect own = element.LocalRect();
        const Rect area = element.ScreenRect();
        const Vector2 scale = area.Size / own.Size;
        ShapeLayer layer;
        Painter painter(Drawing::Current().GetFonts(), layer);
        painter.SetMatrix({{scale.x, 0, 0, 0}, {0, scale.y, 0, 0}, {0, 0, 1, 0}, {area.Min - own.Min * scale, 0, 1}});
        graphic.Paint(painter, own);
        return std::move(layer.Shapes);
    }

    Rect _screen{Vector2(0), Screen::Current().Size.Get()};
    std::vector<Part> _parts;
};

// A caption that stands below its button, or a cross on a panel's corner, is meant to.
bool HangsOverPanel(const Part& part, int axis, float slack)
{
    const std::optional<Rect>& panel = part.In.Panel;
    return part.What != Kind::Control && panel && panel->Contains(part.Area.Center()) &&
           Overhang(part.Area, *panel, axis) > slack && Overhang(part.Area, *panel, 1 - axis) <= 0;
}

// Of two buttons none may lie half over the other; a small one on a card is fine.
bool AreMixedUp(const Part& button, const Part& other, float slack)
{
    const Vector2 common = Common(button.Seen(), other.Seen()).Size;
    const bool isPart =
        button.In.Screen == other.In.Screen &&
        std::max(ShareWithin(button.Seen(), other.Seen()), ShareWithin(other.Seen(), button.Seen())) > 0.5f;
    return std::min(common.x, common.y) > slack && !isPart;
}

bool CoversLetters(const Part& cover, const Part& text)
{
    if (cover.What == Kind::Text && cover.Owner->Get<Text>()->Value() == text.Owner->Get<Text>()->Value())
    {
        return false; // its shadow
    }
    // Pictures do not fill their corners.
    const Rect area = cover.Seen();
    const Vector2 size = area.Size * (cover.What == Kind::Picture ? 0.75f : 1);
    const Rect covered = Common({area.Center() - size * 0.5f, size}, text.In.Window);
    return std::ranges::any_of(text.Shapes, [&](const Rect& letter) { return ShareWithin(letter, covered) > 0.4f; });
}

bool IsSpoiltBy(const Part& cover, const Part& part, float slack)
{
    // Lists pass below bars, and coins and hands fly over everything.
    const bool isFlying = DoGroupsLetTouchesThrough(*cover.Owner) ||
                          (cover.What == Kind::Picture && !cover.Owner->Get<UIElement>()->CatchesTouches());
    if (AreRelated(*cover.Owner, *part.Owner) || part.In.List != cover.In.List || cover.In.IsTurned || isFlying)
    {
        return false;
    }
    if (part.What == Kind::Control)
    {
        return cover.What == Kind::Control && AreMixedUp(part, cover, 2 * slack);
    }
    return part.What == Kind::Text && cover.What != Kind::Control && cover.What != Kind::Member &&
           CoversLetters(cover, part);
}

struct Fault
{
    std::string Text;
    Rect Area;
    bool IsInWorld = false;
};

std::vector<Fault> FindFaults()
{
    std::vector<Fault> faults;
    const Vector2 screen(Screen::Current().Size.Get());
    const float slack = Slack * std::min(screen.x / 1080, screen.y / 1920);
    const Sight sight;
    const std::vector<Part>& parts = sight.Parts();
    for (auto part = parts.begin(); part != parts.end(); ++part)
    {
        if (part->What > Kind::Member || part->In.IsInWorld || part->In.IsTurned || SizeOf(part->Seen()) <= 0 ||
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
    const std::map<std::string, Suspicion> before = std::exchange(_suspicions, {});
    for (const Fault& fault : FindFaults())
    {
        const auto last = before.find(fault.Text);
        const bool isSame = last != before.end() &&
                            (fault.IsInWorld || glm::distance(last->second.Area.Center(), fault.Area.Center()) < 2);
        const int looks = isSame ? last->second.Looks + 1 : 1;
        _suspicions[fault.Text] = {fault.Area, looks};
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
