/*
 * Works out how much room an element's children need and where each one goes, either in a line
 * along one axis or in a grid of equal cells. `ContentSize` reports the need and `Arrange` places
 * the children inside the padding. Both use the same measuring helpers, so that they agree. No
 * sizes are kept between calls: changes only mark the UI, and each call gathers and measures the
 * members again.
 */
#include "Engine/UI/LayoutGroup.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
FIELDS(LayoutGroup, _padding, _alignment)

void LayoutGroup::SetAlignment(const Alignment& alignment)
{
    _alignment = alignment;
    UISystem::Current().MarkChanged();
}

void LayoutGroup::OnEnabled()
{
    UISystem::Current().MarkChanged();
}

void LayoutGroup::OnDisabled()
{
    UISystem::Current().MarkChanged();
}

std::vector<UIElement*> LayoutGroup::Members() const
{
    std::vector<UIElement*> members;
    for (const Node* child : GetNode().Children())
    {
        UIElement* element = child->Get<UIElement>();
        if (element && Contains(*element))
        {
            members.push_back(element);
        }
    }
    return members;
}

Rect LayoutGroup::Room() const
{
    const Rect area = Get<UIElement>()->LocalRect();
    // Padding larger than the element leaves a room of size 0, not a negative one.
    return {area.Min + _padding.LowerLeft(), glm::max(area.Size - _padding.Size(), Vector2(0))};
}

// ---- Rows and columns ----

DERIVED_FIELDS(StackLayout, LayoutGroup, _spacing, _stretch, _isReversed, _overflows)
REGISTER(Row)
REGISTER(Column)

void StackLayout::SetSpacing(float spacing)
{
    _spacing = spacing;
    UISystem::Current().MarkChanged();
}

std::vector<StackLayout::Member> StackLayout::Measure(float maxWidth) const
{
    std::vector<Member> members;
    for (UIElement* element : Members())
    {
        const Vector2 around = element->GetMargin().Size();
        // From here on sizes include the margins, which `Arrange` takes off again at the end.
        members.push_back({element, element->Measure(maxWidth > 0 ? maxWidth - around.x : 0) + around});
    }
    if (const float excess = LengthOf(members) - maxWidth; _axis == 0 && maxWidth > 0 && excess > 0 && !_overflows)
    {
        Narrow(members, excess);
    }
    return members;
}

float StackLayout::LengthOf(const std::vector<Member>& members) const
{
    // Spacing lies only between members. The check for an empty list also keeps the unsigned
    // `size() - 1` from wrapping round.
    float length = members.empty() ? 0 : _spacing * static_cast<float>(members.size() - 1);
    for (const Member& member : members)
    {
        length += member.Size[_axis];
    }
    return length;
}

void StackLayout::SetWidth(Member& member, float width)
{
    const Vector2 around = member.Element->GetMargin().Size();
    // Height can depend on width, so it is measured again. `width` includes the margin.
    member.Size = {width, member.Element->Measure(width - around.x).y + around.y};
}

void StackLayout::Narrow(std::vector<Member>& members, float excess)
{
    std::vector<Member*> flexible;
    float room = -excess;
    for (Member& member : members)
    {
        if (member.Element->HasWidthOfContent())
        {
            flexible.push_back(&member);
            room += member.Size.x;
        }
    }
    // Every member gets an equal share of the room. A member that needs less than that leaves the rest to the others.
    std::ranges::sort(flexible, {}, [](const Member* member) { return member->Size.x; });
    // The ascending order lets one pass suffice. Widths 50, 200 and 250 with an excess of 200
    // leave a room of 300: the first share is 100, so 50 stays, and the other two get 125 each.
    for (std::size_t i = 0; i < flexible.size(); ++i)
    {
        // The room is negative if the fixed members alone are too wide; the flexible ones then
        // shrink to 0.
        const float share = std::max(0.0f, room / static_cast<float>(flexible.size() - i));
        if (flexible[i]->Size.x > share)
        {
            SetWidth(*flexible[i], share);
        }
        room -= flexible[i]->Size.x;
    }
}

void StackLayout::Grow(std::vector<Member>& members, float spare) const
{
    float growth = 0;
    for (const Member& member : members)
    {
        growth += member.Element->Growth();
    }
    for (Member& member : members)
    {
        if (const float share = member.Element->Growth(); share > 0 && spare > 0)
        {
            // With growths 1 and 3, a spare length of 80 is split into 20 and 60.
            const float length = member.Size[_axis] + spare * share / growth;
            _axis == 0 ? SetWidth(member, length) : void(member.Size.y = length);
        }
    }
}

Vector2 StackLayout::ContentSize(float maxWidth) const
{
    // The lower limit of 1 matters because 0 would mean any width.
    const std::vector<Member> members = Measure(maxWidth > 0 ? std::max(1.0f, maxWidth - _padding.Size().x) : 0);
    Vector2 size(0);
    for (const Member& member : members)
    {
        size = glm::max(size, member.Size);
    }
    // Along the axis the lengths add up; across it the largest member counts.
    size[_axis] = LengthOf(members);
    return size + _padding.Size();
}

void StackLayout::Arrange(bool isForced) const
{
    const int cross = 1 - _axis;
    const Rect room = Room();
    std::vector<Member> members = Measure(std::max(1.0f, room.Size.x));
    Grow(members, room.Size[_axis] - LengthOf(members));
    // Nothing is left if a member has grown. If the members are too long this is negative, and the
    // alignment decides on which side they stick out.
    const float spare = room.Size[_axis] - LengthOf(members);
    if (_isReversed)
    {
        std::ranges::reverse(members);
    }
    // Rows begin at the left, columns at the top.
    float next = _axis == 0 ? room.Min.x + spare * _alignment.Share.x : room.Max().y - spare * (1 - _alignment.Share.y);
    for (const Member& member : members)
    {
        Rect place{Vector2(0), member.Size};
        if (_stretch || member.Element->GetAnchors().IsStretched(cross))
        {
            place.Size[cross] = room.Size[cross];
        }
        // In a column `next` is the upper edge. From 500, a member 80 high starts at 420, and with
        // a spacing of 10 the next upper edge is 410.
        place.Min[_axis] = _axis == 0 ? next : next - place.Size.y;
        place.Min[cross] = room.Min[cross] + (room.Size[cross] - place.Size[cross]) * _alignment.Share[cross];
        next += (_axis == 0 ? 1 : -1) * (place.Size[_axis] + _spacing);
        const Margin& margin = member.Element->GetMargin();
        member.Element->Put({place.Min + margin.LowerLeft(), place.Size - margin.Size()}, isForced);
    }
}

// ---- Grids ----

COMPONENT(GridLayout, LayoutGroup, _columns, _cellSize, _spacing, _stretch)

int GridLayout::ColumnsIn(float width) const
{
    constexpr float slack = 1e-3f; // columns: a rounding error does not cost one that just fits
    // The added spacing makes up for the gap missing after the last column: cells of 100 with
    // spacing 10 fit three times into 320, as 330 / 110.
    const float fitting = std::floor((width + _spacing.x) / std::max(1.0f, _cellSize.x + _spacing.x) + slack);
    return _columns > 0 ? _columns : static_cast<int>(std::clamp(fitting, 1.0f, 1000.0f));
}

Vector2 GridLayout::SizeOf(int count, int columns, Vector2 cell) const
{
    // Rows are rounded up: 7 children in 3 columns need 3 rows.
    const Vector2Int cells{std::min(count, columns), (count + columns - 1) / columns};
    return Vector2(cells) * cell + Vector2(glm::max(cells - 1, Vector2Int(0))) * _spacing;
}

Vector2 GridLayout::ContentSize(float maxWidth) const
{
    const int count = static_cast<int>(Members().size());
    return SizeOf(count, ColumnsIn(maxWidth - _padding.Size().x), _cellSize) + _padding.Size();
}

void GridLayout::Arrange(bool isForced) const
{
    const Rect room = Room();
    const std::vector<UIElement*> members = Members();
    const int columns = ColumnsIn(room.Size.x);
    Vector2 cell = _cellSize;
    if (_stretch)
    {
        // Three columns in 350 with spacing 10 become 360 / 3 - 10 = 110 wide.
        cell.x = (room.Size.x + _spacing.x) / static_cast<float>(columns) - _spacing.x;
    }
    const int count = static_cast<int>(members.size());
    const Vector2 size = SizeOf(count, columns, cell);
    const Vector2 start = room.Min + (room.Size - size) * _alignment.Share;
    for (int i = 0; i < count; ++i)
    {
        const Vector2 steps = Vector2(i % columns, i / columns) * (cell + _spacing);
        // Steps count from the top, but a rectangle starts at its lower left, hence the flipped y.
        members[static_cast<std::size_t>(i)]->Put({start + Vector2(steps.x, size.y - steps.y - cell.y), cell},
                                                  isForced);
    }
}
}
