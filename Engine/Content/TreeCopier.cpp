/*
 * Copies node trees in two passes. CopyNode walks down the source, creates sleeping nodes and
 * components, and records each original with its copy. CopyFields then copies the field values,
 * with CopyOf finding the counterpart of a referenced object in those records, so a field may
 * refer to a node that was copied later. That is why CopyNode must have run for all trees before
 * CopyFields.
 */
#include "Engine/Content/TreeCopier.h"

#include "Engine/Scene/Component.h"

#include <algorithm>

namespace Corvalenta
{
void TreeCopier::CopyNode(const Node& source, Node& copy)
{
    _copies.emplace_back(const_cast<Node*>(&source), &copy);
    copy.SetTag(source.Tag());
    copy.SetLayer(source.Layer());
    copy.SetActive(source.IsSelfActive());
    copy.SetLocalPose({source.LocalPosition(), source.LocalRotation()});
    copy.SetLocalScale(source.LocalScale());

    for (size_t i = 0; i < source.Components().size(); ++i)
    {
        Component& original = *source.Components()[i];
        Component& component = FindOrAdd(copy, source, i);
        component.SetEnabled(original.IsEnabled());
        _components.emplace_back(&original, &component);
        _copies.emplace_back(&original, &component);
    }
    for (const Node* child : source.Children())
    {
        CopyNode(*child, NodeBuilder::CreateAsleep(child->Name(), &copy));
    }
}

// A component that others need may have been added together with one of them, and is there already when its own turn
// comes.
Component& TreeCopier::FindOrAdd(Node& copy, const Node& source, size_t index)
{
    const ComponentType& type = source.Components()[index]->Type();
    const auto isOfType = [&](const Component* component) { return &component->Type() == &type; };
    // Counts the earlier components of this type, so that duplicates pair up in order: for the
    // last of A, B, A it is 1, and the loop below passes over the first A of the copy.
    auto skipped = std::ranges::count_if(source.Components().first(index), isOfType);
    for (Component* component : copy.Components())
    {
        if (isOfType(component) && skipped-- == 0)
        {
            return *component;
        }
    }
    return NodeBuilder::AddAsleep(copy, type);
}

void TreeCopier::CopyFields()
{
    // CopyOf does a binary search, which needs the pairs in order of the originals' addresses.
    std::ranges::sort(_copies);
    for (const auto& [original, copy] : _components)
    {
        Copy([&](FieldVisitor& visit) { original->Fields(visit); }, [&](FieldVisitor& visit) { copy->Fields(visit); });
    }
}

Object* TreeCopier::CopyOf(Object* original) const
{
    const auto found = std::ranges::lower_bound(_copies, original, {}, &std::pair<Object*, Object*>::first);
    return found != _copies.end() && found->first == original ? found->second : original;
}
}
