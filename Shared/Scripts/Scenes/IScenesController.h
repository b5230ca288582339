#pragma once

#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta::Shared
{
// A loaded scene. It unloads when the handle is dropped, so a local one needs no clean-up.
class ISceneHandle
{
public:
    virtual ~ISceneHandle() = default;

    // Unloads now, without waiting. Later calls do nothing.
    virtual void Dispose() = 0;
    // Done when the scene has gone; that cannot be cancelled. Then throws `Cancelled` if the token of its load is.
    virtual Task<> DisposeAsync() = 0;
};

class IScenesController
{
public:
    // Adds the scene, makes it the active one, and hands it to `ISceneEnginesController`. A load that fails
    // (`AssetError`) or is cancelled leaves nothing behind.
    virtual Task<std::unique_ptr<ISceneHandle>> LoadScene(std::string addressableKey, CancellationToken ct) = 0;

protected:
    ~IScenesController() = default;
};
}
