#pragma once

#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta::Shared
{
// A loaded scene, which is unloaded when the handle is destroyed. A handle in a local variable therefore needs no
// clean-up.
class ISceneHandle
{
public:
    virtual ~ISceneHandle() = default;

    // Starts to unload the scene and returns without waiting for the end. Later calls do nothing.
    virtual void Dispose() = 0;
    // Returns when the scene has been unloaded, which cannot be cancelled. Afterwards throws `Cancelled` if the token
    // that was given to `LoadScene` has been cancelled.
    virtual Task<> DisposeAsync() = 0;
};

class IScenesController
{
public:
    // Loads the scene in addition to those that are open, makes it the active one, and passes it to
    // `ISceneEnginesController`. If loading fails (`AssetError`) or is cancelled, nothing of the scene remains.
    virtual Task<std::unique_ptr<ISceneHandle>> LoadScene(std::string addressableKey, CancellationToken ct) = 0;

protected:
    ~IScenesController() = default;
};
}
