#include "Engine/UI/LayoutGroup.h"

#include "Engine/Fields.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
void LayoutGroup::Fields(FieldVisitor& visit)
{
    visit.List("_padding, _alignment", {_padding, _alignment});
}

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
    return {area.Min + _padding.LowerLeft(), glm::max(area.Size - _padding.Size(), Vector2(0))};
}

// ---- Rows and columns ----

void StackLayout::Fields(FieldVisitor& visit)
{
    LayoutGroup::Fields(visit);
    visit.List("_spacing, _stretch", {_spacing, _stretch});
}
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
        members.push_back({element, element->Measure(maxWidth - around.x) + around});
    }
    return members;
}

Vector2 StackLayout::ContentSize(float maxWidth) const
{
    const std::vector<Member> members = Measure(maxWidth - _padding.Size().x);
    Vector2 size(0);
    for (const Member& member : members)
    {
        size[_axis] += member.Size[_axis];
        size[1 - _axis] = std::max(size[1 - _axis], member.Size[1 - _axis]);
    }
    size[_axis] += SpacingOf(members.size());
    return size + _padding.Size();
}

void StackLayout::ShareSpareRoom(std::vector<Member>& members, float room) const
{
    float spare = room - SpacingOf(members.size());
    float growth = 0;
    for (const Member& member : members)
    {
        spare -= member.Size[_axis];
        growth += member.Element->Growth();
    }
    if (growth <= 0)
    {
        return;
    }
    for (Member& member : members)
    {
        if (const float share = member.Element->Growth() / growth; share > 0)
        {
            member.Size[_axis] = std::max(0.0f, member.Size[_axis] + spare * share);
            if (_axis == 0)
            {
                const Vector2 around = member.Element->GetMargin().Size();
                member.Size.y = member.Element->Measure(member.Size.x - around.x).y + around.y;
            }
        }
    }
}

void StackLayout::Arrange(bool isForced) const
{
    const int cross = 1 - _axis;
    const Rect room = Room();
    std::vector<Member> members = Measure(room.Size.x);
    ShareSpareRoom(members, room.Size[_axis]);

    float length = SpacingOf(members.size());
    for (const Member& member : members)
    {
        length += member.Size[_axis];
    }
    const float spare = room.Size[_axis] - length;
    // Rows begin at the left, columns at the top.
    float next = _axis == 0 ? room.Min.x + spare * _alignment.Share.x : room.Max().y - spare * (1 - _alignment.Share.y);
    for (const Member& member : members)
    {
        Rect place{Vector2(0), member.Size};
        if (_stretch || member.Element->GetAnchors().IsStretched(cross))
        {
            place.Size[cross] = room.Size[cross];
        }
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
    const float fitting = std::floor((width + _spacing.x) / std::max(1.0f, _cellSize.x + _spacing.x) + 1e-3f);
    return _columns > 0 ? _columns : static_cast<int>(std::clamp(fitting, 1.0f, 1000.0f));
}

Vector2 GridLayout::SizeOf(int count, int columns, Vector2 cell) const
{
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
        cell.x = (room.Size.x + _spacing.x) / static_cast<float>(columns) - _spacing.x;
    }
    const int count = static_cast<int>(members.size());
    const Vector2 size = SizeOf(count, columns, cell);
    const Vector2 start = room.Min + (room.Size - size) * _alignment.Share;
    for (int i = 0; i < count; ++i)
    {
        const Vector2 steps = Vector2(i % columns, i / columns) * (cell + _spacing);
        members[static_cast<std::size_t>(i)]->Put({start + Vector2(steps.x, size.y - steps.y - cell.y), cell},
                                                  isForced);
    }
}
}
