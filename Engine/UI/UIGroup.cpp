#include "Engine/UI/UIGroup.h"

#include "Engine/Fields.h"

namespace Corvalenta
{
COMPONENT(UIGroup, UIComponent, _opacity, _isInteractable, _letsTouchesThrough)

bool AreGroupsInteractable(const Node& node)
{
    for (const Node* above = &node; above; above = above->Parent())
    {
        const UIGroup* group = above->Get<UIGroup>();
        if (group && group->IsEnabled() && !group->IsInteractable())
        {
            return false;
        }
    }
    return true;
}
}
