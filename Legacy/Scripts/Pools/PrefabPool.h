#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Legacy
{
// Copies of one template that are used again and again. The pool never holds more than its maximum size: if all copies
// are in use, `Get` returns null.
class PrefabPool final : public Component
{
public:
    // The pool for that template. It is created at the first call, in the active scene, and ends with that scene.
    // Later calls ignore the sizes.
    static PrefabPool& GetPool(const Template<Node>& original, int startSize, int maxSize);
    static void DisposePools();

    // Returns an active copy, or null if all are in use. A copy is free again when it has been released or is inactive
    // for another reason.
    Node* Get();
    // Returns fewer than `itemCount` copies if no more are free.
    std::vector<Node*> Get(int itemCount);
    void Release(Node& item);
    // Makes all copies children of the pool's node again, whether they are in use or not.
    void ReparentObjects();
    void DisposePool();

private:
    void Initialize(const Template<Node>& original, int startSize, int maxSize);
    Node& CreateObjectInstance(bool isActive);

    Template<Node> _original;
    std::vector<Ref<Node>> _pool;
};
}
