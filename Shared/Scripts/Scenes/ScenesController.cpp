/*
 * Loads scenes and wraps each in a handle that unloads it. The token given for loading is kept in
 * the handle, because `DisposeAsync` reports its cancellation.
 */
#include "Shared/Scripts/Scenes/ScenesController.h"

#include "Engine/Content/Loading.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::Shared
{
namespace
{
// Only `cleanup`, the last token, can cancel the waits in this task.
Task<> Unload(Scene scene, CancellationToken loading, CancellationToken cleanup)
{
    if (scene.IsLoaded())
    {
        co_await scene.Unload();
    }
    // Comes after the unloading, so that a cancelled game still gets rid of its scene before the
    // exception reaches the caller.
    loading.ThrowIfCancelled();
}

class SceneHandle final : public ISceneHandle
{
public:
    SceneHandle(Scene scene, CancellationToken ct) : _scene(std::move(scene)), _ct(std::move(ct)) {}
    ~SceneHandle() override { Dispose(); }

    void Dispose() override
    {
        if (_scene.IsLoaded())
        {
            _scene.Unload().Forget();
        }
    }
    // `Unload` takes its arguments by value, so the task does not rely on this handle staying
    // alive.
    Task<> DisposeAsync() override { return Unload(_scene, _ct, CancellationToken::ForCleanup()); }

private:
    Scene _scene;
    CancellationToken _ct;
};
}

Task<std::unique_ptr<ISceneHandle>> ScenesController::LoadScene(std::string addressableKey, CancellationToken ct)
{
    const Scene scene = co_await Corvalenta::LoadScene(std::move(addressableKey), SceneRole::Active);
    // Done before the handle is returned, so the caller can look for engines at once.
    _sceneEngines.SetupWithScene(scene);
    co_return std::make_unique<SceneHandle>(scene, ct);
}
}
