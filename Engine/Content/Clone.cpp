#include "Engine/Content/Clone.h"

#include "Engine/Content/TreeCopier.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
Node& Clone(const Node& original, Node* parent, const Pose* worldPose)
{
    // A tree that is copied into itself would grow while it is copied, and never end. The copy is made elsewhere and
    // moved.
    const bool isInside = parent && (parent == &original || parent->IsBelow(original));
    Node& copy = NodeBuilder::CreateAsleep(original.Name(), isInside ? &NodeBuilder::Templates() : parent);
    TreeCopier copier;
    copier.CopyNode(original, copy);
    copier.CopyFields();
    if (isInside)
    {
        copy.SetParent(parent, /*keepsWorldPose=*/false);
    }
    if (worldPose)
    {
        copy.SetWorldPose(*worldPose);
        std::ranges::for_each(copy.Components(), &Component::OnPosed);
    }
    NodeBuilder::Wake(copy);
    return copy;
}
}

Node& Clone(const Node& original, Node* parent)
{
    return Clone(original, parent, nullptr);
}

Node& Clone(const Node& original, Node* parent, const Pose& worldPose)
{
    return Clone(original, parent, &worldPose);
}
}
