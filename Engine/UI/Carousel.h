#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/Mask.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta
{
// Shows its children one at a time, as pages that are dragged or turned sideways. Its first page has the index 0.
class Carousel final : public LayoutGroup, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement, Mask>;

    void Fields(FieldVisitor& visit) override;

    // Takes an element of its own; the page that is shown stays the same.
    void AddPage(Node& page, int index);
    void AddPage(Node& page) { AddPage(page, PageCount()); }
    int PageCount() const { return static_cast<int>(Members().size()); }
    Node* Page(int index) const;

    // 0 while there are no pages. Changes when a turn begins.
    const ReadOnlyProperty<int>& CurrentPage() const { return _page; }
    void ShowPage(int index);
    // After the last page comes the first one.
    void ShowNextPage();

    Vector2 ContentSize(float maxWidth) const override { return Vector2(0); }
    void Arrange(bool isForced) const override;

    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    void OnLateUpdate() override;

private:
    float PageWidth() const;
    void Show() const;

    float _spacing = 0;

    Property<int> _page{0};
    float _shown = 0; // the page in the middle, with fractions during a turn
    float _flick = 0; // pages per second of the last movements
    bool _isDragging = false;
};
}
