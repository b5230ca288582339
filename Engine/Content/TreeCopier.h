#pragma once

#include "Engine/Fields/FieldCopier.h"
#include "Engine/Scene/Node.h"

#include <vector>

namespace Corvalenta
{
// Copies node trees with the values of all listed fields. References into the copied trees point into the copies, all
// others to where the originals point.
class TreeCopier final : private FieldCopier
{
public:
    // `copy` is a new node, asleep. Adds all that is below the source.
    void CopyNode(const Node& source, Node& copy);
    // After all nodes that refer to each other have been copied.
    void CopyFields();

    // What takes the place of an object in the copy, or the object itself.
    Object* CopyOf(Object* original) const override;
    // Source and copy of every component.
    using ComponentPair = std::pair<Component*, Component*>;
    const std::vector<ComponentPair>& Components() const { return _components; }

private:
    Component& FindOrAdd(Node& copy, const Node& source, size_t index);

    std::vector<ComponentPair> _components;
    std::vector<std::pair<Object*, Object*>> _copies; // by address of the original, once fields are copied
};
}
