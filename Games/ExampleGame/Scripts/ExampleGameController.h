/*
 * Declares one object in three roles: the controller that is bound for the game, a service that is
 * ticked, and the receiver of what the player does on the screen. The roles meet in `_frameCount`,
 * which the tick writes and the screen displays.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Services/Service.h"
#include "Games/ExampleGame/Scripts/UI/ExampleUI.h"

namespace Corvalenta
{
// Naming these classes is enough here, as the controller holds them only by reference; the source
// file includes their headers.
class Clock;
}

namespace Corvalenta::Application
{
class IChestRewardsController;
class ILoadingScreenController;
class ISaveStateController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::ExampleGame
{
// The smallest complete game: a scene, a record, a screen, and progress for the chests that all games share.
class ExampleGameController final : public Service,
                                    public Application::IGameController,
                                    public ITickable,
                                    public ExampleUIHandle::ICallbacks
{
public:
    ExampleGameController(Application::IUIController& ui, Application::IChestRewardsController& chestRewards,
                          Application::ILoadingScreenController& loadingScreen,
                          Application::ISaveStateController& saveState, Shared::IUniversalMetaController& universalMeta,
                          Application::GameId gameId, const Clock& clock);

    // Ends with the id that the universal meta's `RunUntilNextGame` yields.
    Task<Application::GameId> Run(CancellationToken ct) override;
    void Tick() override;
    void OnLog() override;

private:
    // Called through the universal meta, not directly by `Run`; it calls `Play` once the scene is
    // loaded.
    Task<> LoadAndPlay(CancellationToken ct);
    Task<> Play(CancellationToken ct);

    // The services are not owned and must outlive the controller.
    Application::IUIController& _ui;
    Application::IChestRewardsController& _chestRewards;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ISaveStateController& _saveState;
    Shared::IUniversalMetaController& _universalMeta;
    Application::GameId _gameId;
    const Clock& _clock;

    // The screen receives it as a `ReadOnlyProperty`, so that only the controller sets it.
    Property<int> _frameCount;
};
}
