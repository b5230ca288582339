#pragma once

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

#include <optional>

namespace Corvalenta::Application
{
class ILoadingScreenController;
class ISaveStateController;
class IUIController;
}

namespace Corvalenta::Shared
{
class IScenesController;
}

namespace Corvalenta::DodorEvovuv
{
class IGameplayController;
struct DodorEvovuvSaveState;

// The game's controller. It plays one round after the other, each in a scene of its own, until the player has chosen
// another game.
class DodorEvovuvController final : public Service, public Application::IGameController
{
public:
    DodorEvovuvController(Application::ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes,
                          IGameplayController& gameplay, Application::ISaveStateController& saveState,
                          Application::IUIController& ui);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    // Ends with the loading screen shown. Returns the game that the player has chosen, or nothing if another round
    // follows.
    Task<std::optional<Application::GameId>> PlayRound(CancellationToken ct);

    Application::ILoadingScreenController& _loadingScreen;
    Shared::IScenesController& _scenes;
    IGameplayController& _gameplay;
    Application::ISaveStateController& _saveState;
    Application::IUIController& _ui;
    const DodorEvovuvSaveState& _record;

    Property<int> _currentDisplayedLevel{0};
};
}
