#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <deque>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
// A stock of copies of one template, created before they are needed. Each copy is handed out only once, so the pool
// grows until its scene ends. That is why it does no harm to release a copy twice.
class PrefabPool final : public Component
{
public:
    // Each copy gets a `PrefabPoolReference`, by which it can be released without access to the pool.
    void Initialize(Template<Node> prefab, int startSize);

    // Returns an active copy. It is still a child of the pool, and stands at the pool's origin.
    Node& Get();
    std::vector<Ref<Node>> Get(int itemCount);
    // Hides the copy and makes it a child of the pool.
    void Release(Node& instance);

    // Makes the copies that have not been handed out children of the pool, should they have left it.
    void ReparentObjects();
    // Destroys the pool with all its children.
    void DisposePool();

private:
    void Grow(int count);

    Template<Node> _prefab;
    std::deque<Ref<Node>> _pool; // copies that have not been handed out yet
};

class PrefabPoolReference final : public Component
{
public:
    void SetPool(PrefabPool& prefabPool) { _pool = prefabPool; }
    void ReleaseToPool();

private:
    Ref<PrefabPool> _pool;
};

// The pools of a scene. Belongs on a root node of the scene.
class PrefabPoolProvider final : public Component
{
public:
    // `startSize` only matters if there is no pool for this template yet.
    PrefabPool& GetPool(const Template<Node>& prefab, int startSize);
    void DisposePools();

    // These two functions use the first active provider in the loaded scenes. If there is none,
    // `GetPoolFromFirstController` throws.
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
