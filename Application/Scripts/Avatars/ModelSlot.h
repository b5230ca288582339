#pragma once

#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Destroys the children of `slot` at once, and puts a copy of `model` there when that has loaded. If several calls for
// one slot overlap, the last one wins; the others return null when it has ended. The result is also null if there is no
// model, or if the slot was destroyed meanwhile.
Task<Node*> ReplaceModel(Ref<Node> slot, Task<Asset<Node>> model, CancellationToken ct);

// Loads the `Prefab` of a configuration. Empty if the configuration did not load.
template <class Config>
Task<Asset<Node>> LoadPrefab(Task<Asset<Config>> loading, CancellationToken ct)
{
    const Asset<Config> config = co_await loading;
    ct.ThrowIfCancelled();
    co_return config ? co_await config->Prefab().Load() : Asset<Node>{};
}
}
