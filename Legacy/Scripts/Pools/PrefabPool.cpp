/*
 * Hands out copies of a template from a fixed number of slots. `GetPool` looks a pool up in a list
 * held by the engine, or creates it with some inactive copies. Whether a copy is in use is not
 * recorded anywhere: active means taken, inactive means free, and an empty slot is filled on
 * demand. Code that deactivates a copy therefore gives it back, even without `Release`.
 */
#include "Legacy/Scripts/Pools/PrefabPool.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
namespace
{
struct Pools final : EngineSystem
{
    // Without their templates as keys, which would stay loaded after the scene has ended.
    std::vector<Ref<PrefabPool>> List;
};
}

PrefabPool& PrefabPool::GetPool(const Template<Node>& original, int startSize, int maxSize)
{
    auto& pools = Engine::Current().Get<Pools>().List;
    // Pools that are gone have left null references behind. They must be removed first, because
    // the search below reads `_original` through each reference.
    std::erase_if(pools, [](const auto& pool) { return !pool; });
    const auto known = std::ranges::find(pools, original, [](const auto& pool) { return pool->_original; });
    if (known != pools.end())
    {
        return **known;
    }
    auto& pool = Node::Create(original->Name() + " pool").Add<PrefabPool>();
    pool.Initialize(original, startSize, maxSize);
    pools.emplace_back(pool);
    return pool;
}

void PrefabPool::DisposePools()
{
    // The list is emptied before the first pool is disposed of, so `GetPool` can no longer find
    // one of them.
    for (const Ref<PrefabPool>& pool : std::exchange(Engine::Current().Get<Pools>().List, {}))
    {
        if (pool)
        {
            pool->DisposePool();
        }
    }
}

void PrefabPool::Initialize(const Template<Node>& original, int startSize, int maxSize)
{
    _original = original;
    // The number of slots stays fixed from here on. With a start size of 2 and a maximum of 5, two
    // slots get inactive copies and three stay null. A start size above the maximum is cut down to
    // it, and a negative maximum gives no slots.
    _pool.resize(static_cast<std::size_t>(std::max(maxSize, 0)));
    for (int i = 0; i < std::min(startSize, maxSize); ++i)
    {
        _pool[static_cast<std::size_t>(i)] = CreateObjectInstance(/*isActive=*/false);
    }
    LogInfo("Created a pool for {}, start size {} max {}", original->Name(), startSize, maxSize);
}

Node& PrefabPool::CreateObjectInstance(bool isActive)
{
    Node& item = _original.Instantiate(GetNode());
    item.SetActive(isActive);
    return item;
}

Node* PrefabPool::Get()
{
    // A slot whose copy has been destroyed is null as well, so it is filled again.
    const auto item = std::ranges::find_if(_pool, [](const Ref<Node>& one) { return !one || !one->IsActive(); });
    if (item == _pool.end())
    {
        return nullptr;
    }
    if (*item)
    {
        (*item)->SetActive(true);
    }
    else
    {
        *item = CreateObjectInstance(/*isActive=*/true);
    }
    return item->Get();
}

std::vector<Node*> PrefabPool::Get(int itemCount)
{
    std::vector<Node*> items;
    for (int i = 0; i < itemCount; ++i)
    {
        // `Get` activates what it returns, so the next round finds a different slot.
        if (Node* item = Get())
        {
            items.push_back(item);
        }
    }
    return items;
}

void PrefabPool::Release(Node& item)
{
    item.SetParent(&GetNode());
    // The copy has kept its slot in `_pool` all the time. Being inactive is what makes it free.
    item.SetActive(false);
}

void PrefabPool::ReparentObjects()
{
    for (const Ref<Node>& item : _pool)
    {
        if (item)
        {
            item->SetParent(&GetNode());
        }
    }
}

void PrefabPool::DisposePool()
{
    const auto count = std::ranges::count_if(_pool, [](const Ref<Node>& item) { return static_cast<bool>(item); });
    LogInfo("Disposing of {} and destroying {} pooled items", GetNode().Name(), count);
    for (const Ref<Node>& item : _pool)
    {
        if (item)
        {
            // Copies in use may have another parent, so destroying the pool's node alone could
            // leave them behind.
            Destroy(*item);
        }
    }
    Destroy(GetNode());
}
}
