#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/Mask.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
// Shows its children one at a time, as pages that the player drags sideways. The first page has the index 0.
class Carousel final : public LayoutGroup, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement, Mask>;

    void Fields(FieldVisitor& visit) override;

    // Adds a page. Its node needs a `UIElement`. The page that is shown now stays in sight, even if its index changes.
    void AddPage(Node& page, int index);
    void AddPage(Node& page) { AddPage(page, PageCount()); }
    int PageCount() const { return static_cast<int>(Members().size()); }
    Node* Page(int index) const;

    // The index of the shown page, or 0 if there are no pages. It changes at the beginning of a turn, before the new
    // page is in its place.
    const ReadOnlyProperty<int>& CurrentPage() const { return _page; }
    void ShowPage(int index);
    // Turns to the next page, and from the last page to the first. A page that a finger touches stays.
    void ShowNextPage();

    Vector2 ContentSize(float maxWidth) const override { return Vector2(0); }
    void Arrange(bool isForced) const override;

    bool OnTouch(const PointerEvent& event) override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    float PageWidth() const;
    bool IsTouched() const;
    void Show() const;

    float _spacing = 0;

    Property<int> _page{0};
    float _shown = 0;   // index of the page in the middle, with fractions during a turn
    float _flick = 0;   // speed of the finger's last movements, in pages per second
    float _dragged = 0; // movement of the finger in this frame, in pages
    bool _isDragging = false;
};
}
