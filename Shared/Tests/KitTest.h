#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Highlight/HighlightInstaller.h"
#include "Application/Scripts/UI/GameUIController.h"
#include "Application/Scripts/UIBlocker/GameUIBlockerController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/Container.h"
#include "Engine/Testing/FindNode.h"

namespace Corvalenta::Shared
{
// The whole shell, and beside its idle game the container of another, into which a test installs parts of the kit.
class KitTest : public Application::ShellTest
{
public:
    explicit KitTest(Application::ShellOptions options = {}) : ShellTest(std::move(options))
    {
        Game->BindValue(Application::GameId("ExampleGame"));
        Game->Bind<Application::GameUIController, Application::IUIController>();
        Game->Bind<Application::GameUIBlockerController, Application::IUIBlockerController>();
        Game->Install<Application::HighlightInstaller>();
    }

    template <class... Installers>
    void Build()
    {
        (Game->Install<Installers>(), ...);
        Game->Build();
    }

    // A service of the game's container. `Get` returns those of the application.
    template <class T>
    T& Kit() const
    {
        return Game->Resolve<T>();
    }

    CancellationToken Lifetime() const { return Kit<CancellationToken>(); }

    ContainerPtr Game = Container::Create(&Application::ApplicationServices());
};

}
