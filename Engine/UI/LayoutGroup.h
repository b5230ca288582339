#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/UI/Alignment.h"
#include "Engine/UI/UIContent.h"
#include "Engine/UI/UIElement.h"

#include <vector>

namespace Corvalenta
{
// Arranges the active children of its element. If the element has no size of its own, it gets the size that the
// children need, except in a `Carousel`.
class LayoutGroup : public Component, public IUIContent
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    // Where the children are placed if there is more room than they need.
    void SetAlignment(const Alignment& alignment);

    // Puts the children into their places. A child that code has moved away stays there if its place is still the same,
    // unless `isForced`.
    virtual void Arrange(bool isForced) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;

    static bool Contains(const UIElement& child) { return child.IsInLayout() && child.GetNode().IsSelfActive(); }

protected:
    std::vector<UIElement*> Members() const;
    // The element's rectangle inside the padding.
    Rect Room() const;

    Margin _padding;
    Alignment _alignment;
};

// Base of rows and columns. Each child's margin stays free around it.
class StackLayout : public LayoutGroup
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetSpacing(float spacing);

    Vector2 ContentSize(float maxWidth) const override;
    void Arrange(bool isForced) const override;

protected:
    explicit StackLayout(int axis) : _axis(axis) {}

private:
    struct Member
    {
        UIElement* Element;
        Vector2 Size;
    };

    // The children with the sizes that they want. In a row they are made narrower if they would be wider than
    // `maxWidth` together; 0 means any width.
    std::vector<Member> Measure(float maxWidth) const;
    float LengthOf(const std::vector<Member>& members) const;
    // Makes the widest members narrower until `excess` is gone. Members with a fixed width keep it.
    static void Narrow(std::vector<Member>& members, float excess);
    void Grow(std::vector<Member>& members, float spare) const;
    static void SetWidth(Member& member, float width);

    int _axis; // 0 for a row, 1 for a column
    float _spacing = 0;
    bool _stretch = false;    // whether children fill the row's height or the column's width
    bool _isReversed = false; // whether a row starts at the right, or a column at the bottom
    bool _overflows = false;  // for rows in a scroll view: children keep their width even if they don't fit
};

// Arranges its children from left to right.
class Row final : public StackLayout
{
public:
    Row() : StackLayout(0) {}
};

// Arranges its children from top to bottom.
class Column final : public StackLayout
{
public:
    Column() : StackLayout(1) {}
};

// Arranges its children row by row from the upper left, in cells of equal size.
class GridLayout final : public LayoutGroup
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector2 ContentSize(float maxWidth) const override;
    void Arrange(bool isForced) const override;

private:
    int ColumnsIn(float width) const;
    Vector2 SizeOf(int count, int columns, Vector2 cell) const;

    int _columns = 0; // 0: as many as fit
    Vector2 _cellSize{100};
    Vector2 _spacing{0};
    bool _stretch = false; // cells become wider until they fill the width
};
}
