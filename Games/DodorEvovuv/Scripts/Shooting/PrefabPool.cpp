/*
 * Creates copies of a template ahead of time and hands them out when needed, with one pool for
 * each template. A `PrefabPoolProvider` finds or creates the pool, whose `Initialize` must run
 * before the first `Get`. Waiting instances are inactive, sit in a queue, and carry a
 * `PrefabPoolReference` that leads back to their pool.
 */
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"

#include <algorithm>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr int GrowthStep = 10;
}

REGISTER(PrefabPool)

void PrefabPool::Initialize(Template<Node> prefab, int startSize)
{
    _prefab = std::move(prefab);
    Grow(startSize);
    // Reads the name from `_prefab`, because the parameter has been moved from.
    LogInfo("Created a pool for {0}, start size {1}", _prefab->Name(), startSize);
}

void PrefabPool::Grow(int count)
{
    for (int i = 0; i < count; ++i)
    {
        Node& instance = _prefab.Instantiate(GetNode());
        instance.SetActive(false);
        // The template may already contain this component, in which case it is reused instead of
        // added twice.
        instance.GetOrAdd<PrefabPoolReference>().SetPool(*this);
        _pool.emplace_back(instance);
    }
}

Node& PrefabPool::Get()
{
    // A waiting instance may have been destroyed elsewhere, which leaves an empty reference. These
    // are skipped until a live one is in front.
    while (!_pool.empty() && !_pool.front())
    {
        _pool.pop_front();
    }
    if (_pool.empty())
    {
        Grow(GrowthStep);
    }
    // This refers to the node itself, not to the queue's entry, so it stays valid after the pop.
    Node& instance = *_pool.front();
    _pool.pop_front();
    instance.SetActive(true);
    return instance;
}

std::vector<Ref<Node>> PrefabPool::Get(int itemCount)
{
    std::vector<Ref<Node>> instances;
    for (int i = 0; i < itemCount; ++i)
    {
        // The pool may grow several times on the way. Taking 12 from a pool of 5 uses those 5,
        // adds 10, uses 7 of them and leaves 3.
        instances.emplace_back(Get());
    }
    return instances;
}

void PrefabPool::Release(Node& instance)
{
    instance.SetParent(&GetNode());
    instance.SetActive(false);
}

void PrefabPool::ReparentObjects()
{
    for (const Ref<Node>& instance : _pool)
    {
        if (instance)
        {
            instance->SetParent(&GetNode());
        }
    }
}

void PrefabPool::DisposePool()
{
    // Waiting instances that were moved elsewhere come back under this node first, so that they
    // are destroyed along with it. Instances already handed out are not in the queue and are not
    // moved.
    ReparentObjects();
    LogInfo("Disposing of {0} and destroying {1} pooled items", GetNode().Name(), _pool.size());
    _pool.clear();
    Destroy(GetNode());
}

REGISTER(PrefabPoolReference)

void PrefabPoolReference::ReleaseToPool()
{
    _pool->Release(GetNode());
}

REGISTER(PrefabPoolProvider)

PrefabPool& PrefabPoolProvider::GetPool(const Template<Node>& prefab, int startSize)
{
    // Pools may have been destroyed since the last call. Their entries must go first, or the
    // search below could find one and dereference an empty reference.
    std::erase_if(_pools, [](const Entry& entry) { return !entry.Pool; });
    if (const auto known = std::ranges::find(_pools, prefab, &Entry::Prefab); known != _pools.end())
    {
        // `startSize` counts only when the pool is created; a known pool is returned as it is.
        return *known->Pool;
    }
    auto& pool = Node::Create(prefab->Name() + " pool", &GetNode()).Add<PrefabPool>();
    pool.Initialize(prefab, startSize);
    _pools.push_back({prefab, pool});
    return pool;
}

void PrefabPoolProvider::DisposePools()
{
    // The list is emptied before the first pool is disposed of, so a later `GetPool` creates new
    // pools.
    for (const Entry& entry : std::exchange(_pools, {}))
    {
        if (entry.Pool)
        {
            entry.Pool->DisposePool();
        }
    }
}

PrefabPool& PrefabPoolProvider::GetPoolFromFirstController(const Template<Node>& prefab, int startSize)
{
    // An active provider must be on a root of the scene, as the result is used without a check.
    // Disposing, by contrast, does nothing if there is none.
    const Ref<PrefabPoolProvider> provider = FindInSceneRoots<PrefabPoolProvider>(Search::Active);
    return provider->GetPool(prefab, startSize);
}

void PrefabPoolProvider::DisposePoolsFromFirstController()
{
    if (auto* const provider = FindInSceneRoots<PrefabPoolProvider>(Search::Active))
    {
        provider->DisposePools();
    }
}
}
