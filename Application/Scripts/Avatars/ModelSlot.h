#pragma once

#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Empties `slot` at once, and puts a copy of `model` there when that has arrived. Of calls for one slot that overlap
// the last wins; the others end when it does. Null for those, for an empty model, and if the slot has gone meanwhile.
Task<Node*> ReplaceModel(Ref<Node> slot, Task<Asset<Node>> model, CancellationToken ct);

// The `Prefab` of a configuration; empty without one.
template <class Config>
Task<Asset<Node>> LoadPrefab(Task<Asset<Config>> loading, CancellationToken ct)
{
    const Asset<Config> config = co_await loading;
    ct.ThrowIfCancelled();
    co_return config ? co_await config->Prefab().Load() : Asset<Node>{};
}
}
