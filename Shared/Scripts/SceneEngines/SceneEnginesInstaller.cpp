#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::Shared
{
namespace
{
class SceneEnginesController final : public Service, public ISceneEnginesController
{
public:
    void SetupWithScene(const Scene& scene) override { _scene = scene; }

private:
    std::span<Node* const> SceneRoots() const override
    {
        return _scene.IsLoaded() ? _scene.Roots() : std::span<Node* const>{};
    }

    Scene _scene;
};
}

void SceneEnginesInstaller::InstallBindings(Container& container) const
{
    container.Bind<SceneEnginesController, ISceneEnginesController>();
}
}
