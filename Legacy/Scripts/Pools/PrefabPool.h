#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Legacy
{
// Copies of one template that are used again and again. Never more than its largest size: then there is none to be had.
class PrefabPool final : public Component
{
public:
    // The one of that template. It lives in the scene that was active when it was first asked for.
    static PrefabPool& GetPool(const Template<Node>& original, int startSize, int maxSize);
    static void DisposePools();

    // Active; null where all are in use. One is free again when it is released, or inactive for another reason.
    Node* Get();
    // Fewer where there are no more.
    std::vector<Node*> Get(int itemCount);
    void Release(Node& item);
    // Takes all back below its node, in use or not.
    void ReparentObjects();
    void DisposePool();

private:
    void Initialize(const Template<Node>& original, int startSize, int maxSize);
    Node& CreateObjectInstance(bool isActive);

    Template<Node> _original;
    std::vector<Ref<Node>> _pool;
};
}
