#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/UI/Alignment.h"
#include "Engine/UI/UIContent.h"
#include "Engine/UI/UIElement.h"

#include <vector>

namespace Corvalenta
{
// Places the active children of its element one after the other. Where the element has no size of its own, it is as
// large as they need. A child's margins stay free around it.
class LayoutGroup : public Component, public IUIContent
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    // Where the children go if there is more room than they need.
    void SetAlignment(const Alignment& alignment);

    virtual void Arrange(bool isForced) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;

    static bool Contains(const UIElement& child) { return child.IsInLayout() && child.GetNode().IsSelfActive(); }

protected:
    std::vector<UIElement*> Members() const;
    // The element's rectangle without the padding.
    Rect Room() const;

    Margin _padding;
    Alignment _alignment;
};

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

    // As large as they would like to be, but no wider together than the room. 0 is any width.
    std::vector<Member> Measure(float maxWidth) const;
    float LengthOf(const std::vector<Member>& members) const;
    // Makes the widest ones narrower, as far as only their content says how wide they are.
    static void Narrow(std::vector<Member>& members, float excess);
    void Grow(std::vector<Member>& members, float spare) const;
    static void SetWidth(Member& member, float width);

    int _axis;
    float _spacing = 0;
    bool _stretch = false;    // children fill the row's height or the column's width
    bool _isReversed = false; // a row begins at the right, a column at the bottom
    bool _overflows = false;  // a row that scrolls: too little room does not make its children narrower
};

// From left to right.
class Row final : public StackLayout
{
public:
    Row() : StackLayout(0) {}
};

// From top to bottom.
class Column final : public StackLayout
{
public:
    Column() : StackLayout(1) {}
};

// Row by row from the upper left, in cells of one size.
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
