#pragma once

#include "Engine/Fields/TypeName.h"
#include "Engine/Scene/Scene.h"

#include <span>

namespace Corvalenta::Shared
{
// Finds the components through which a game's controllers drive its scene. They sit on the scene's root nodes.
class ISceneEnginesController
{
public:
    // `IScenesController` does this by itself; a game that loads its scene by other means calls it.
    virtual void SetupWithScene(const Scene& scene) = 0;

    // By class or interface, on the first root node that has one, active or not. Null if none has, and while the scene
    // is not loaded. Keep it in a `Ref`.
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

    // What the game cannot be played without. Throws if it is missing, and names the class and the scene.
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
