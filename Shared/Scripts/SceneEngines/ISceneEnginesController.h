#pragma once

#include "Engine/Fields/TypeName.h"
#include "Engine/Scene/Scene.h"

#include <span>

namespace Corvalenta::Shared
{
// Finds the engines of a game's scene: the components on its root nodes through which the game's controllers drive it.
class ISceneEnginesController
{
public:
    // Called by `IScenesController` for each scene that it loads. Only a game that loads its scene in another way calls
    // this itself.
    virtual void SetupWithScene(const Scene& scene) = 0;

    // Returns the component of class or interface `T` on the first root node that has one, whether that node is active
    // or not. Null if there is none or no scene is loaded. Keep the result in a `Ref`, since it ends with the scene.
    template <class T>
    T* GetEngineAtSceneRoot() const
    {
        for (const Node* root : SceneRoots())
        {
            if (T* const engine = root->Get<T>())
            {
                return engine;
            }
        }
        return nullptr;
    }

    // For a component without which the game cannot be played. If it is missing, the exception names the class and the
    // scene.
    template <class T>
    T& RequireEngineAtSceneRoot() const
    {
        T* const engine = GetEngineAtSceneRoot<T>();
        if (!engine)
        {
            ThrowMissing(QualifiedName(DescribeType<T>()));
        }
        return *engine;
    }

protected:
    ~ISceneEnginesController() = default;

    [[noreturn]] virtual void ThrowMissing(std::string_view engine) const = 0;
    virtual std::span<Node* const> SceneRoots() const = 0;
};
}
