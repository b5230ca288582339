/*
 * Combines the enabled groups on a node and its ancestors: opacities multiply, while a single
 * group is enough to refuse touches or to let them through. Without groups the neutral start
 * values remain.
 */
#include "Engine/UI/UIGroup.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(UIGroup, UIComponent, _opacity, _tint, _isInteractable, _letsTouchesThrough)

namespace
{
template <class Visit>
void VisitGroups(const Node* node, const Visit& visit)
{
    for (; node; node = node->Parent())
    {
        if (const UIGroup* group = node->Get<UIGroup>(); group && group->IsEnabled())
        {
            visit(*group);
        }
    }
}
}

void UIGroup::Prepare(PaintState& state) const
{
    // The tint's alpha counts as opacity and is then set to 1 so that it is not applied twice:
    // opacity 0.5 and alpha 0.5 give 0.25.
    state.Opacity *= _opacity * _tint.A;
    state.Tint = state.Tint * _tint.WithAlpha(1);
}

bool AreGroupsInteractable(const Node& node)
{
    bool areInteractable = true;
    VisitGroups(&node, [&](const UIGroup& group) { areInteractable &= group.IsInteractable(); });
    return areInteractable;
}

bool DoGroupsLetTouchesThrough(const Node& node)
{
    bool letThrough = false;
    VisitGroups(&node, [&](const UIGroup& group) { letThrough |= group.LetsTouchesThrough(); });
    return letThrough;
}

float OpacityOfGroups(const Node* node)
{
    float opacity = 1;
    VisitGroups(node, [&](const UIGroup& group) { opacity *= group.Opacity(); });
    return opacity;
}
}
