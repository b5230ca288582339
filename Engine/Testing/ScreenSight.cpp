/*
 * Lists what is visible of the user interface, in one pass made by the constructor. View walks
 * down from each shown canvas and carries opacity, visible window and surroundings along,
 * ViewElement adds controls and members of rows, and ViewGraphic paints each graphic into a layer
 * of its own to learn where its shapes lie. Parts are appended as the walk meets them, and a cover
 * over the whole screen empties the list gathered so far. IsHidden relies on that order: only
 * later parts can hide a part.
 */
#include "Engine/Testing/ScreenSight.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Input/ITouchArea.h"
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

namespace Corvalenta
{
namespace
{
constexpr float Opaque = 0.7f;        // what is less so is fading, or meant to be seen through
constexpr float Darkness = 0.3f;      // of a cover below which nothing matters
constexpr float LargeShare = 0.08f;   // of the screen: such a panel opens over other things on purpose
constexpr float MostSoftness = 6;     // of an edge, in units of its canvas; what is softer is a shadow
constexpr float LargestButton = 0.4f; // of the screen; what is larger is no button, although it can be pressed

// Gives the upright rectangle around a shape that may be turned. A box with half size (10, 5),
// turned by 90 degrees, has Right (0, 1) and Up (-1, 0), so its reach is (5, 10) and the result is
// 10 wide and 20 high.
Rect AreaOf(const Shape& shape)
{
    const Rect own = shape.Kind == ShapeKind::Symbol ? Drawing::Current().GetFonts().Extents(shape.Symbol)
                                                     : Rect{-shape.HalfSize, shape.HalfSize * 2.0f};
    const Vector2 center = shape.Center + shape.Right * own.Center().x + shape.Up * own.Center().y;
    const Vector2 reach = (glm::abs(shape.Right) * own.Size.x + glm::abs(shape.Up) * own.Size.y) * 0.5f;
    return {center - reach, reach * 2.0f};
}

// The child must have a parent. Under a scroll view only the content counts as inside the list, so
// a scroll bar beside it keeps the surroundings of the view.
SeenSurroundings SurroundingsOf(const Node& child, SeenSurroundings in)
{
    const auto* const list = child.Parent()->Get<ScrollView>();
    const bool isCarousel = child.Parent()->Get<Carousel>() != nullptr;
    if (isCarousel || (list && &list->Content().GetNode() == &child))
    {
        in.List = &child;
        // For a carousel the test ends before `list` is used, which may be null then.
        in.CanScroll[0] |= isCarousel || list->IsFree(0);
        in.CanScroll[1] |= list && (list->IsFree(1) || !list->IsFree(0)); // also a list that is held for a tutorial
        // A box outside of the list does not count as the panel of what scrolls inside it.
        in.Panel.reset();
    }
    return in;
}

// The matrix maps the element's own rectangle to its rectangle on the screen, by scale and offset.
// With own Min (-50, -20), own size (100, 40), screen Min (200, 300) and screen size (200, 80),
// the scale is 2 and the offset (300, 340), so the own corner lands on (200, 300). The element's
// size must not be 0, which View checks before it gets here.
std::vector<Shape> ShapesOf(const Graphic& graphic, const UIElement& element)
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
}

float SizeOf(const Rect& rect)
{
    // Each side is limited by itself, because the product of two negative sides would be a
    // positive area.
    return std::max(rect.Size.x, 0.0f) * std::max(rect.Size.y, 0.0f);
}

// If the rectangles do not meet, a side becomes negative: from 0 to 10 and from 15 to 20 gives a
// width of -5. SizeOf turns that into 0.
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
    // The divisor is at least one square pixel, so an empty `inner` gives 0 instead of a division
    // by zero.
    return SizeOf(Common(inner, outer)) / std::max(SizeOf(inner), 1.0f);
}

bool AreRelated(const Node& a, const Node& b)
{
    return &a == &b || a.IsBelow(b) || b.IsBelow(a);
}

Rect SeenPart::Visible() const
{
    return Common(Area, In.Window);
}

ScreenSight::ScreenSight() : _screen{Vector2(0), Screen::Current().Size.Get()}
{
    for (const Canvas* canvas : UISystem::Current().Canvases())
    {
        if (canvas->IsShown())
        {
            // View never enters a nested canvas from its parent, so the opacity of the groups
            // above must be fetched here. A nested canvas shares the Screen of its outermost one.
            View(canvas->GetNode(), OpacityOfGroups(canvas->GetNode().Parent()),
                 {.Screen = &canvas->Outermost().GetNode(), .Window = _screen});
        }
    }
}

// The part must be an element of Parts() itself and not a copy, because its address is where the
// search for later parts begins. It cannot hide itself, since a node is related to itself.
bool ScreenSight::IsHidden(const SeenPart& part) const
{
    const auto hides = [&](const SeenPart& cover)
    {
        // On a screen of 1000 x 2000 pixels a box is large above 160000 square pixels. One of 300
        // x 300 is small and must cover more than 90 percent of a part.
        const bool isLarge = SizeOf(cover.Area) > LargeShare * SizeOf(_screen);
        // A small thing hides what it covers nearly whole, a large panel what it covers for the greater part, and a
        // large panel of another screen whatever it touches.
        const float enough = !isLarge ? 0.9f : cover.In.Screen == part.In.Screen ? 0.6f : 0.01f;
        return cover.Kind == SeenKind::Box && !AreRelated(*part.Owner, *cover.Owner) &&
               ShareWithin(part.Visible(), cover.Visible()) > enough;
    };
    return std::any_of(&part, _parts.data() + _parts.size(), hides);
}

// The surroundings are passed by value, so what a node changes reaches its children but not its
// siblings.
void ScreenSight::View(const Node& node, float opacity, SeenSurroundings in)
{
    const UIElement* const element = node.Get<UIElement>();
    PaintState state{.Area = element ? element->LocalRect() : Rect(), .Opacity = opacity};
    // Every active component must have prepared the state before its opacity and clip are read
    // below.
    for (const Component* component : node.Components())
    {
        if (const auto* part = component->IsActive() ? dynamic_cast<const UIComponent*>(component) : nullptr)
        {
            part->Prepare(state);
        }
    }
    // Children start from this opacity, so the whole branch is left out.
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
    // Narrowed only after the element itself was viewed, so a mask limits its children and not its
    // own graphics. A node that clips must have a UIElement.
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

// A box found here is written to `in`, so it becomes the panel of later graphics on this element
// and of its children. The control and the member are listed before the graphics, so a box on the
// same element comes after them.
void ScreenSight::ViewElement(const UIElement& element, float opacity, SeenSurroundings& in)
{
    const Node& node = element.GetNode();
    const Rect area = element.ScreenRect();
    const auto* const control = node.Get<Control>();
    if (control && control->IsActive() && control->IsInteractable() && !node.Get<ITouchArea>() &&
        SizeOf(area) < LargestButton * SizeOf(_screen))
    {
        _parts.push_back({&node, SeenKind::Control, area, in});
    }
    const bool isInRow = node.Parent() && node.Parent()->Get<LayoutGroup>() && LayoutGroup::Contains(element);
    if (isInRow && (node.GetBelow<Text>(Search::Active) || node.GetBelow<Control>(Search::Active)))
    {
        _parts.push_back({&node, SeenKind::Member, area, in});
    }
    for (const Graphic* graphic : node.GetAll<Graphic>())
    {
        if (graphic->IsActive())
        {
            ViewGraphic(*graphic, element, opacity, in);
        }
    }
}

void ScreenSight::ViewGraphic(const Graphic& graphic, const UIElement& element, float opacity, SeenSurroundings& in)
{
    const std::vector<Shape> shapes = ShapesOf(graphic, element);
    if (std::ranges::find(shapes, ShapeKind::Hole, &Shape::Kind) != shapes.end())
    {
        // A highlight leaves the rest in the dark.
        return _parts.clear();
    }

    const bool isText = dynamic_cast<const Text*>(&graphic) != nullptr;
    const bool isBox = dynamic_cast<const Image*>(&graphic) && !shapes.empty() && shapes.front().Kind == ShapeKind::Box;
    // Copies the surroundings before the panel is replaced below, so a box never counts as its own
    // panel.
    SeenPart part{&element.GetNode(), isText ? SeenKind::Text : isBox ? SeenKind::Box : SeenKind::Picture, {}, in};
    for (const Shape& shape : shapes)
    {
        // A cover needs less opacity to darken the screen than to be listed. With alpha 0.5 and
        // opacity 0.8 the product is 0.4, which empties the list, but the shape itself does not
        // count as seen.
        if (!isText && shape.Top.A * opacity > Darkness && ShareWithin(_screen, AreaOf(shape)) > 0.96f)
        {
            _parts.clear();
        }
        // The outlines of letters do not count, nor do shadows.
        const bool counts = isText ? shape.Outline == shape.Symbol.Fatness : shape.Softness < MostSoftness;
        if (counts && shape.Top.A * opacity > Opaque)
        {
            part.Shapes.push_back(AreaOf(shape));
            // The first shape sets the area, because joining it with the empty rectangle would
            // stretch it to the corner of the screen.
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
    _parts.push_back(std::move(part));
}
}
