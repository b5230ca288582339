#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <deque>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
// Copies of one template, made ahead of their use. Each is handed out once: the pool only grows, until its scene goes.
// That is why releasing one twice does no harm.
class PrefabPool final : public Component
{
public:
    // The template carries a `PrefabPoolReference`.
    void Initialize(Template<Node> prefab, int startSize);

    // Active, and still a child of the pool, at its origin.
    Node& Get();
    std::vector<Ref<Node>> Get(int itemCount);
    // Hides it below the pool.
    void Release(Node& instance);

    void ReparentObjects();
    // Destroys the pool with all that is below it.
    void DisposePool();

private:
    void Grow(int count);

    Template<Node> _prefab;
    std::deque<Ref<Node>> _pool; // never handed out
};

class PrefabPoolReference final : public Component
{
public:
    void SetPool(PrefabPool& prefabPool) { _pool = prefabPool; }
    void ReleaseToPool();

private:
    Ref<PrefabPool> _pool;
};

// The pools of a scene, on one of its roots.
class PrefabPoolProvider final : public Component
{
public:
    // `startSize` counts where there is no pool for that template yet.
    PrefabPool& GetPool(const Template<Node>& prefab, int startSize);
    void DisposePools();

    // Of the first provider in the loaded scenes. Asking for a pool where there is none throws.
    static PrefabPool& GetPoolFromFirstController(const Template<Node>& prefab, int startSize);
    static void DisposePoolsFromFirstController();

private:
    struct Entry
    {
        Template<Node> Prefab;
        Ref<PrefabPool> Pool;
    };

    std::vector<Entry> _pools;
};
}
