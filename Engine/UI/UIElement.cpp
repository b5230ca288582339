/*
 * Works out the size and position of UI nodes from their anchors, margins and content, and passes
 * the result down the node tree. A setter stores its value and calls `PlaceInParent`, which runs
 * `Layout`; that chooses between filling the screen, measuring for a layout group, and `Place` by
 * anchors. Every route ends in `Resize`, which places the elements below, so one call updates a
 * whole subtree. `_home` is the part of the local position that the layout owns, the rest is an
 * offset set by code, and `_parentNumber` tells for which parent `_home` holds.
 */
#include "Engine/UI/UIElement.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Graphic.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <limits>

namespace Corvalenta
{
namespace
{
// Stands for a parent that is not known. No node has this creation number.
constexpr std::uint64_t Elsewhere = std::numeric_limits<std::uint64_t>::max();

std::uint64_t ParentNumber(const Node& node)
{
    const Node* parent = node.Parent();
    return parent ? parent->CreationNumber() : Elsewhere - 1; // for a root, another number that no node has
}

// The rectangle in which children of the node are placed. A node without a `UIElement` passes on that of its parent.
Rect AreaIn(const Node* node)
{
    // Without any element above, the area is empty and lies at the origin, so anchors have no
    // effect and a stretched length comes from `_size` and the margins alone.
    if (!node)
    {
        return {};
    }
    if (const UIElement* element = node->Get<UIElement>())
    {
        return element->LocalRect();
    }
    // Moves the outer area into this node's units: an area that begins at (-50, -50) begins at
    // (-60, -50) for a node at (10, 0).
    const Rect outer = AreaIn(node->Parent());
    return {outer.Min - Vector2(node->LocalPosition()), outer.Size};
}

// Places the elements below the node, except for those that its layout arranges.
void PlaceBelow(const Node& node, const Rect& area, bool isForced, const LayoutGroup* layout)
{
    for (Node* child : node.Children())
    {
        UIElement* element = child->Get<UIElement>();
        if (!element)
        {
            // A layout only arranges direct children, so elements below a plain node go by their
            // anchors, hence the null.
            PlaceBelow(*child, {area.Min - Vector2(child->LocalPosition()), area.Size}, isForced, nullptr);
        }
        else if (!layout || !LayoutGroup::Contains(*element))
        {
            element->Place(area, isForced);
        }
    }
}
}

COMPONENT(UIElement, Component, _anchors, _pivot, _size, _minSize, _maxSize, _margin, _grow, _isInLayout,
          _catchesTouches, CloneOnly(_currentSize), CloneOnly(_home))

void UIElement::SetSize(Vector2 size)
{
    SetLength(0, size.x);
    SetLength(1, size.y);
}

// On a stretched axis `_size` is only an addition to the length between the anchors, which is
// recovered here first. With a current length of 280 and a `_size` of -20, the anchors give 300; a
// wanted length of 200 then stores -100. On other axes the length is stored as it is, and 0 hands
// the axis back to the content.
void UIElement::SetLength(int axis, float length)
{
    const float betweenAnchors = _anchors.IsStretched(axis) ? _currentSize[axis] - _size[axis] : 0;
    _size[axis] = length - betweenAnchors;
    PlaceInParent();
}

// Even reading the anchored position can therefore run a layout. An element that was never placed
// is left alone, as its `_home` does not belong to any parent yet.
void UIElement::FindHome() const
{
    if (_parentNumber != 0 && _parentNumber != ParentNumber(GetNode()))
    {
        const_cast<UIElement*>(this)->Layout();
    }
}

Vector2 UIElement::AnchoredPosition() const
{
    FindHome();
    return Vector2(GetNode().LocalPosition()) - _home;
}

// Only the offset from `_home` changes, so a later layout carries it along; z stays as it was.
void UIElement::SetAnchoredPosition(Vector2 position)
{
    FindHome();
    Node& node = GetNode();
    node.SetLocalPosition({_home + position, node.LocalPosition().z});
}

void UIElement::SetAnchors(const Anchors& anchors)
{
    _anchors = anchors;
    PlaceInParent();
}

void UIElement::SetPivot(Vector2 pivot)
{
    _pivot = pivot;
    PlaceInParent();
}

// The element's own placement does not read the share. It takes effect because the change is
// marked, which makes the next layout pass run.
void UIElement::SetGrowth(float share)
{
    _grow = share;
    PlaceInParent();
}

void UIElement::SetMargin(const Margin& margin)
{
    _margin = margin;
    PlaceInParent();
}

bool UIElement::CatchesTouches() const
{
    if (_catchesTouches)
    {
        return *_catchesTouches;
    }
    // A graphic decides for itself, even if it also handles fingers; any other component counts if
    // it implements one of the three handlers.
    const auto catches = [](const Component* component)
    {
        const auto* graphic = dynamic_cast<const Graphic*>(component);
        return component->IsActive() && (graphic ? graphic->CatchesTouches()
                                                 : dynamic_cast<const IPressHandler*>(component) ||
                                                       dynamic_cast<const IClickHandler*>(component) ||
                                                       dynamic_cast<const IDragHandler*>(component));
    };
    return std::ranges::any_of(GetNode().Components(), catches);
}

void UIElement::LayoutNow()
{
    Node* top = &GetNode();
    // Climbs to the root instead of stopping at the first node without an element, because such
    // nodes can lie between two elements.
    for (Node* node = top; node; node = node->Parent())
    {
        if (node->Get<UIElement>())
        {
            top = node;
        }
    }
    // The ancestors come first, since they can change this element's size; only then is
    // `_currentSize` fit to be used for the forced pass below it.
    top->Get<UIElement>()->Layout();
    constexpr bool isForced = true; // also moves back what code has moved away from its place in a layout
    Resize(_currentSize, isForced);
}

Canvas* UIElement::GetCanvas() const
{
    return GetNode().GetAbove<Canvas>(Search::All);
}

Rect UIElement::ScreenRect() const
{
    const Canvas* canvas = GetCanvas();
    const Rect rect = LocalRect();
    Vector2 min(std::numeric_limits<float>::max());
    // `lowest()` is needed because `min()` of a float is the smallest positive number, which would
    // be wrong for corners at negative pixels.
    Vector2 max(std::numeric_limits<float>::lowest());
    for (const Vector2& corner : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)})
    {
        const Vector3 point = GetNode().ToWorldPoint({rect.PointAt(corner), 0});
        const Vector2 pixel = canvas ? canvas->ToScreen(point) : Vector2(point);
        min = glm::min(min, pixel);
        max = glm::max(max, pixel);
    }
    return {min, max - min};
}

// `_home` is not touched, so the difference to the new place becomes the anchored position.
void UIElement::SetScreenPosition(Vector2 pixel)
{
    const Canvas* canvas = GetCanvas();
    GetNode().SetPosition(canvas ? canvas->ToWorld(pixel) : Vector3(pixel, 0));
}

// A stretched axis counts as having no length here; `Place` replaces the result for it. With a
// `_size` of (200, 0), content 30 high at that width and a minimum height of 44, the result is
// (200, 44).
Vector2 UIElement::Measure(float maxWidth) const
{
    const auto ownLength = [this](int axis) { return _anchors.IsStretched(axis) ? 0 : _size[axis]; };
    const Vector2 own(ownLength(0), ownLength(1));
    if (own.x != 0 && own.y != 0)
    {
        return own;
    }
    const Vector2 natural = MeasureContent(own.x != 0 ? own.x : maxWidth);
    return {own.x != 0 ? own.x : std::max(natural.x, _minSize.x), own.y != 0 ? own.y : std::max(natural.y, _minSize.y)};
}

// Takes the largest width and the largest height among all enabled contents. The result is reused
// until the UI version or `maxWidth` changes, so content that changes its size must mark the UI as
// changed, or the old size stays.
Vector2 UIElement::MeasureContent(float maxWidth) const
{
    const std::uint64_t version = UISystem::Current().Version();
    if (_measured.Version == version && _measured.MaxWidth == maxWidth)
    {
        return _measured.Size;
    }
    Vector2 size(0);
    for (const Component* component : GetNode().Components())
    {
        if (const auto* content = dynamic_cast<const IUIContent*>(component); content && component->IsEnabled())
        {
            size = glm::max(size, content->ContentSize(maxWidth));
        }
    }
    _measured = {version, maxWidth, size};
    return size;
}

// The pivot's point within the place becomes the home: a place from (0, 0) with size (100, 40) and
// a centred pivot gives (50, 20). If neither home nor parent changed and nothing is forced, the
// local position is left alone, and an offset set by code survives.
void UIElement::Put(const Rect& place, bool isForced)
{
    const Vector2 home = place.PointAt(Pivot());
    const std::uint64_t parent = ParentNumber(GetNode());
    const bool isNew = std::exchange(_parentNumber, parent) != parent;
    if (isForced || isNew || home != _home)
    {
        _home = home;
        GetNode().SetLocalPosition({home, GetNode().LocalPosition().z});
    }
    Resize(place.Size, isForced);
}

void UIElement::Place(const Rect& area, bool isForced)
{
    const Vector2 low = area.PointAt(_anchors.Min) + _margin.LowerLeft();
    const Vector2 high = area.PointAt(_anchors.Max) - _margin.UpperRight();
    // Margins wider than the area give 0 instead of a negative length. With 300 between the
    // anchors, a `_size` of -20 and a maximum of 250, the length is 280 and then 250.
    const auto stretchedLength = [&](int axis)
    {
        const float length = std::max(0.0f, high[axis] - low[axis] + _size[axis]);
        return _maxSize[axis] > 0 ? std::min(length, _maxSize[axis]) : length;
    };
    // The width must be settled before measuring, because the height of broken text depends on it.
    Vector2 size = Measure(_anchors.IsStretched(0) ? stretchedLength(0) : area.Size.x - _margin.Size().x);
    Vector2 home(0);
    for (int axis = 0; axis < 2; ++axis)
    {
        if (_anchors.IsStretched(axis))
        {
            size[axis] = stretchedLength(axis);
            home[axis] = glm::mix(low[axis], high[axis], Pivot()[axis]);
        }
        else
        {
            // An element at one edge keeps only the margin of that edge.
            const float share = _anchors.Min[axis];
            // At the right edge of an area from 0 to 400, with a right margin of 10, the share is
            // 1 and the home 390. Without a pivot of its own, an element 100 wide then moves by
            // -50 to 340, so that its right side ends at 390.
            home[axis] = glm::mix(low[axis], high[axis], share);
            if (!_pivot)
            {
                home[axis] += (0.5f - share) * size[axis];
            }
        }
    }
    MoveHome(home);
    Resize(size, isForced);
}

// Shifts the node by as much as its home moved, which keeps the offset: with home 100 and position
// 110, a new home of 150 gives 160. At the first placement `before` is 0, and the position given
// so far is taken as the offset.
void UIElement::MoveHome(Vector2 home)
{
    const std::uint64_t parent = ParentNumber(GetNode());
    const std::uint64_t before = std::exchange(_parentNumber, parent);
    const Vector2 movement = home - std::exchange(_home, home);
    // If the node was moved here from another parent, it keeps its position.
    if (movement != Vector2(0) && (before == parent || before == 0))
    {
        GetNode().SetLocalPosition(GetNode().LocalPosition() + Vector3(movement, 0));
    }
}

void UIElement::Resize(Vector2 size, bool isForced)
{
    // Must be set first, because `LocalRect` below derives the children's area from it.
    _currentSize = size;
    const LayoutGroup* layout = GetNode().Get<LayoutGroup>();
    // A disabled layout counts as none, so its members are placed by their anchors.
    if (layout && !layout->IsEnabled())
    {
        layout = nullptr;
    }
    if (layout)
    {
        layout->Arrange(isForced);
    }
    PlaceBelow(GetNode(), LocalRect(), isForced, layout);
}

void UIElement::PlaceInParent()
{
    // Has to come before the layout, or `MeasureContent` could return a size cached under the old
    // version.
    UISystem::Current().MarkChanged();
    Layout();
}

// A canvas that fills the screen ignores its anchors, and a member of an enabled layout only gets
// its size here, while its place comes from `Put`.
void UIElement::Layout()
{
    constexpr bool isForced = false;
    const Node* parent = GetNode().Parent();
    const LayoutGroup* layout = parent ? parent->Get<LayoutGroup>() : nullptr;
    if (Canvas* canvas = GetNode().Get<Canvas>(); canvas && canvas->FillsScreen())
    {
        Resize(canvas->FitToScreen(), isForced);
    }
    else if (layout && layout->IsEnabled() && LayoutGroup::Contains(*this))
    {
        // The other members of the row or column move later, when its own layout is updated. So a list is not arranged
        // again for every new line.
        Resize(Measure(layout->Get<UIElement>()->Size().x), isForced);
    }
    else
    {
        Place(AreaIn(parent), isForced);
    }
}

void UIElement::OnCreated()
{
    // An element that was created together with its parent has been placed with it.
    if (_parentNumber != ParentNumber(GetNode()))
    {
        PlaceInParent();
    }
}

void UIElement::OnDisabled()
{
    UISystem::Current().ForgetFingersOn(GetNode());
}

// As this number matches no parent, `OnCreated` places the copy, and `MoveHome` then takes it for
// a node from another parent and only recalculates `_home`.
void UIElement::OnPosed()
{
    // The copy stays at the position it was given, which is no offset from the place that its anchors give.
    _parentNumber = Elsewhere;
}
}
