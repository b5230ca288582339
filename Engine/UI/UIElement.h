#pragma once

#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Anchors.h"

#include <optional>

namespace Corvalenta
{
class Canvas;

// The rectangle of a UI node, in the node's own units; y points up. Everything that is seen or touched on a screen has
// one.
//
// The node's local position is the place of the element's pivot in its parent. It is kept relative to the anchors:
// when the parent gets another size, the element moves and stretches with it, even if code has moved the element
// before. In a template, `position` is therefore an offset from the place that the anchors give.
class UIElement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The current rectangle, relative to the node's origin.
    Rect LocalRect() const { return {-Pivot() * _currentSize, _currentSize}; }
    Vector2 Size() const { return _currentSize; }
    void SetSize(Vector2 size);
    void SetWidth(float width) { SetLength(0, width); }
    void SetHeight(float height) { SetLength(1, height); }

    bool HasWidthOfContent() const { return IsSizedByContent(0); }
    bool HasHeightOfContent() const { return IsSizedByContent(1); }

    // The element's offset from the place that its anchors give, or the row, column or grid that contains it.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);

    const Anchors& GetAnchors() const { return _anchors; }
    // New anchors and a new pivot keep the anchored position, so the element moves.
    void SetAnchors(const Anchors& anchors);
    void SetPivot(Vector2 pivot);
    Vector2 Pivot() const { return _pivot.value_or(Vector2(0.5f)); }

    const Margin& GetMargin() const { return _margin; }
    void SetMargin(const Margin& margin);

    // If false, the parent's row, column or grid ignores this element, which is placed by its anchors instead.
    bool IsInLayout() const { return _isInLayout; }
    // The element's share of the room that a row or column has left over. 0 keeps the element's own size.
    float Growth() const { return _grow; }
    void SetGrowth(float share);

    // Whether touches end at this element instead of reaching what lies below it. By default, elements with a picture
    // or with a component that handles fingers do; texts and elements that only group others do not. A see-through
    // element catches touches too.
    bool CatchesTouches() const;
    void SetCatchingTouches(bool catches) { _catchesTouches = catches; }

    // Updates sizes and positions at once. Otherwise this happens before the UI is next drawn or touched, so only code
    // that needs them earlier, after adding, hiding or changing elements, must call this. Also works on inactive
    // elements. What code has moved away from its place in a row, column or grid below this element returns there.
    void LayoutNow();

    // The canvas that shows this element, even if that canvas is disabled; null if there is none.
    Canvas* GetCanvas() const;
    // The area that the element covers, in pixels of the screen from the lower left. For a turned element, this is the
    // upright rectangle around it.
    Rect ScreenRect() const;
    Vector2 ScreenCenter() const { return ScreenRect().Center(); }
    // Moves the element so that its pivot lies at that pixel, whatever its anchors.
    void SetScreenPosition(Vector2 pixel);

    // ---- For layouts ----

    // The size that the element wants: its own size, or that of its content where it has none. Lines of text are broken
    // at `maxWidth`.
    Vector2 Measure(float maxWidth) const;
    // Called by the row, column or grid that arranges this element: sets its place, in the parent's units, and updates
    // everything below. If the place has changed, or with `isForced`, an anchored position set before is lost.
    void Put(const Rect& place, bool isForced);
    // Places the element by its anchors within `area`, which is in the parent's units.
    void Place(const Rect& area, bool isForced);
    // Updates the element and everything below it.
    void Layout();

    void OnCreated() override;
    void OnDisabled() override;
    void OnPosed() override;

private:
    Vector2 MeasureContent(float maxWidth) const;
    bool IsSizedByContent(int axis) const { return _size[axis] == 0 && !_anchors.IsStretched(axis); }
    void SetLength(int axis, float length);
    void Resize(Vector2 size, bool isForced);
    void MoveHome(Vector2 home);
    // Finds out the place that the anchors give, if the node has moved to another parent since that was last
    // calculated.
    void FindHome() const;
    // Marks the UI as changed and updates this element, after a change of its anchors, size or margin. The parent's
    // layout follows later in the frame.
    void PlaceInParent();

    Anchors _anchors;
    // If empty, the pivot is the element's middle, and the element lies inside of its parent at the anchors.
    std::optional<Vector2> _pivot;
    Vector2 _size{0};    // 0 for the size of the content; on a stretched axis, this is added to the stretched length
    Vector2 _minSize{0}; // only counts where the content decides the size
    Vector2 _maxSize{0}; // limits a length that the anchors stretch, but not in a row, column or grid; 0 for no limit
    Margin _margin;      // free space to the parent's edges, and to neighbours in a row or column
    float _grow = 0;
    bool _isInLayout = true;
    std::optional<bool> _catchesTouches;

    Vector2 _currentSize{0};
    Vector2 _home{0};                // the place that the anchors give to the pivot; part of the node's local position
    std::uint64_t _parentNumber = 0; // creation number of the parent for which `_home` was calculated; 0 before that

    // The last result of `MeasureContent`. Without it, nested rows and columns would measure the same texts again and
    // again.
    struct Measurement
    {
        std::uint64_t Version = 0;
        float MaxWidth = 0;
        Vector2 Size{0};
    };
    mutable Measurement _measured;
};
}
