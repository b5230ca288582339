#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Testing/ApplicationServices.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Shared
{
// The whole shell, and beside its idle game the container of another, into which a test installs parts of the kit.
class KitTest : public Application::ShellTest
{
public:
    explicit KitTest(Application::ShellOptions options = {}) : ShellTest(std::move(options))
    {
        Game->BindValue(Application::GameId("ExampleGame"));
    }

    template <class... Installers>
    void Build()
    {
        (Game->Install<Installers>(), ...);
        Game->Build();
    }

    template <class T>
    T& Kit() const
    {
        return Game->Resolve<T>();
    }

    CancellationToken Lifetime() const { return Kit<CancellationToken>(); }

    ContainerPtr Game = Container::Create(&Application::ApplicationServices());
};

// A node of any scene, by its name or the end of its path.
inline Node* FindNode(std::string_view name)
{
    for (const Scene& scene : Scene::All())
    {
        for (Node* const root : scene.Roots())
        {
            if (Node* const found = root->Name() == name ? root : root->FindBelow(name))
            {
                return found;
            }
        }
    }
    return nullptr;
}
}
