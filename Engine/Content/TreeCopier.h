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
    // Copies components and descendants of `source` to `copy`, a new node that is asleep.
    void CopyNode(const Node& source, Node& copy);
    // Call this when all nodes that refer to each other have been copied.
    void CopyFields();

    // What takes the place of an object in the copy. An object outside of the copied trees stands for itself.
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
