/*
 * Gives the game its id and fills its container: the shared meta services are installed first,
 * then the controller is bound under `IGameController`.
 */
#include "Games/ExampleGame/Scripts/ExampleGameContext.h"

#include "Engine/Fields/Fields.h"
#include "Games/ExampleGame/Scripts/ExampleGameController.h"
#include "Shared/Scripts/UniversalMeta/UniversalMetaInstaller.h"

namespace Corvalenta::ExampleGame
{
COMPONENT(ExampleGameContext, GameContext)

const Application::GameId& ExampleGameContext::GetGameId() const
{
    // Built on the first call and kept, because callers receive a reference.
    static const Application::GameId id("ExampleGame");
    return id;
}

void ExampleGameContext::InstallContextBindings(Container& container)
{
    container.Install<Shared::UniversalMetaInstaller>();
    container.Bind<ExampleGameController, Application::IGameController>();
}
}
