/*
 * Finds identifiers by their exact text, by collecting those of all scenes and erasing the others;
 * an unknown id gives an empty list.
 */
#include "Engine/UI/UIElementIdentifier.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"

namespace Corvalenta
{
COMPONENT(UIElementIdentifier, Component, _id)

std::vector<UIElementIdentifier*> UIElementIdentifier::FindAll(std::string_view id)
{
    std::vector<UIElementIdentifier*> found = FindAllInScenes<UIElementIdentifier>(Search::All);
    std::erase_if(found, [id](const UIElementIdentifier* identifier) { return identifier->_id != id; });
    return found;
}
}
