#include "Application/Scripts/Startup/ApplicationInstaller.h"

#include "Application/Scripts/GameInitialization/GameFactories.h"
#include "Application/Scripts/SaveState/UnsavedProgressNotice.h"
#include "Application/Scripts/Startup/ApplicationController.h"
#include "Application/Scripts/Startup/FeatureInstallers.h"
#include "Application/Scripts/Startup/GameRunLoop.h"
#include "Application/Scripts/Startup/RemoteSetup.h"
#include "Application/Scripts/Startup/SessionController.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Platform/IPlatform.h"

namespace Corvalenta::Application
{
namespace
{
// Services get the clock, files and other parts of the platform through their constructors, so that tests can replace
// them.
void BindEngine(Container& container)
{
    Engine& engine = Engine::Current();
    container.BindInstance(engine.GetClock());
    container.BindInstance(engine.GetFiles());
    container.BindInstance(engine.GetPlatform());
    container.BindInstance(engine.GetPreferences());
    container.BindInstance(engine.GetRandom());
}
}

COMPONENT(ApplicationInstaller, ContainerComponent, _manifestConfig, _serviceSettings)

Task<> ApplicationInstaller::Install()
{
    _manifest = co_await GameManifest::Load(*_manifestConfig, DestructionToken());
    // If the program is already ending, no service is created.
    Engine::Current().EndToken().ThrowIfCancelled();
    Container& container = BuildContainer(/*parent=*/nullptr);
    // Cancels all flows when the program begins to end. The scenes that they clean up still exist at that time.
    _ending = Engine::Current().EndToken().OnCancel([&container] { container.CancelLife(); });
}

void ApplicationInstaller::InstallBindings(Container& container)
{
    BindEngine(container);
    container.BindValue(ServiceSettings(*_serviceSettings));
    container.BindInstance<IGameInfoProvider>(_manifest);
    GameFactories& games = container.BindValue(GameFactories());
    for (const Template<GameContext>& game : _manifest.GameContexts())
    {
        games.Add(game->GetGameId(), [this, game]() -> GameContext& { return CreateGame(game); });
    }

    container.Install<FeatureInstallers>();
    container.Bind<RemoteSetup>();
    container.Bind<GameRunLoop>();
    container.Bind<SessionController>();
    container.Bind<ApplicationController>();
    container.Bind<UnsavedProgressNotice>();
}

// Creates the game below this node, so that the game always ends before the services that it uses.
GameContext& ApplicationInstaller::CreateGame(const Template<GameContext>& game)
{
    GameContext& context = game.Instantiate(GetNode());
    try
    {
        context.BuildContainer(&GetContainer());
    }
    catch (...)
    {
        Destroy(context.GetNode());
        throw;
    }
    return context;
}
}
