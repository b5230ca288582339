/*
 * Remembers the scene that was set up last and supplies its root nodes to the lookups in
 * `ISceneEnginesController`. Whether it is still loaded is tested at each lookup, so nobody has to
 * report that it has ended.
 */
#include "Shared/Scripts/SceneEngines/SceneEnginesInstaller.h"

#include "Engine/Services/Container.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <fmt/format.h>

namespace Corvalenta::Shared
{
namespace
{
class SceneEnginesController final : public Service, public ISceneEnginesController
{
public:
    void SetupWithScene(const Scene& scene) override { _scene = scene; }

private:
    void ThrowMissing(std::string_view engine) const override
    {
        // The scene's name is read only while it is loaded; otherwise the message says that there
        // is no scene at all.
        throw std::runtime_error(_scene.IsLoaded()
                                     ? fmt::format("The scene \"{}\" has no {} on a root node", _scene.Name(), engine)
                                     : fmt::format("There is no scene to look for a {} in", engine));
    }
    std::span<Node* const> SceneRoots() const override
    {
        // The empty span makes a lookup return null.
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
