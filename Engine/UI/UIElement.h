#pragma once

#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Anchors.h"

#include <optional>

namespace Corvalenta
{
class Canvas;

// The rectangle of a node of the UI, in units that count from the lower left. Everything seen or touched on a screen
// has one.
//
// The node's local position is the place of the element's pivot in its parent. It is kept relative to the anchors: when
// the parent gets another size, the element moves and stretches with it at once, whatever moved it before. In a
// template `position` is therefore the way from where the anchors alone would put the element.
class UIElement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // As it is now, around the node's own origin.
    Rect LocalRect() const { return {-Pivot() * _currentSize, _currentSize}; }
    Vector2 Size() const { return _currentSize; }
    void SetSize(Vector2 size);
    void SetWidth(float width) { SetLength(0, width); }
    void SetHeight(float height) { SetLength(1, height); }

    bool HasWidthOfContent() const { return IsSizedByContent(0); }
    bool HasHeightOfContent() const { return IsSizedByContent(1); }

    // How far the element is from where its anchors, or the row it is in, put it.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);

    const Anchors& GetAnchors() const { return _anchors; }
    // These keep the anchored position: the element moves.
    void SetAnchors(const Anchors& anchors);
    void SetPivot(Vector2 pivot);
    Vector2 Pivot() const { return _pivot.value_or(Vector2(0.5f)); }

    const Margin& GetMargin() const { return _margin; }
    void SetMargin(const Margin& margin);

    // Left out of the parent's row, column or grid: placed by its anchors.
    bool IsInLayout() const { return _isInLayout; }
    // Its share of the room that a row or column has to spare; 0 keeps the element's own size.
    float Growth() const { return _grow; }
    void SetGrowth(float share);

    // Whether fingers end here instead of reaching what lies below. Left out, pictures and everything that handles
    // fingers do, texts and mere groups do not. Opacity plays no part.
    bool CatchesTouches() const;
    void SetCatchingTouches(bool catches) { _catchesTouches = catches; }

    // Sizes and positions are brought up to date once per frame. Code that reads them earlier, after adding, hiding or
    // changing elements, calls this; it also works on inactive ones.
    void LayoutNow();

    // The canvas that shows it, enabled or not; null outside of any.
    Canvas* GetCanvas() const;
    // What it covers, in pixels of the screen from the lower left. Of a turned element the upright rectangle around it.
    Rect ScreenRect() const;
    Vector2 ScreenCenter() const { return ScreenRect().Center(); }
    // Puts the pivot over that pixel, whatever the anchors.
    void SetScreenPosition(Vector2 pixel);

    // ---- For layouts ----

    // The size that it would like to have; where it has none of its own, that of its content. `maxWidth` breaks lines.
    Vector2 Measure(float maxWidth) const;
    // Gives it its place in the parent's own units, with everything below it. Offsets end when the place changes.
    void Put(const Rect& place, bool isForced);
    // Places it by its anchors within `area`, which is given in the parent's own units.
    void Place(const Rect& area, bool isForced);
    // Brings it and everything below it up to date.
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
    // After the node was given another parent.
    void FindHome() const;
    // The same after a change of its own, which may concern its parent's layout too.
    void PlaceInParent();

    Anchors _anchors;
    std::optional<Vector2> _pivot; // empty: its middle, and the element lies inside its parent at the anchors
    Vector2 _size{0};              // 0: that of its content; on a stretched axis what is added to the stretched length
    Vector2 _minSize{0};           // where the content gives the size
    Vector2 _maxSize{0};           // where the parent gives the size; 0: any
    Margin _margin;                // keeps it away from the parent's edges
    float _grow = 0;
    bool _isInLayout = true;
    std::optional<bool> _catchesTouches;

    Vector2 _currentSize{0};
    Vector2 _home{0};                // where the anchors put the pivot; part of the node's local position
    std::uint64_t _parentNumber = 0; // of the node in which `_home` was found, 0 before that

    // Rows in columns in rows would measure their texts again and again.
    struct Measurement
    {
        std::uint64_t Version = 0;
        float MaxWidth = 0;
        Vector2 Size{0};
    };
    mutable Measurement _measured;
};
}
