#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <optional>

namespace Corvalenta::Application
{
class GameCatalog;
class IGameInfo;
class IGameInfoProvider;
class IGameSelectionAnalyticsController;
class ISaveStateController;
class ITimeController;
class IUIController;

// Suggests promoted games that the player has never played. Each game is suggested once at most, with a pause between
// two of them.
class GameCrossPromotion final : public Service
{
public:
    GameCrossPromotion(GameCatalog& catalog, IGameInfoProvider& gameInfoProvider,
                       IGameSelectionAnalyticsController& analytics, ISaveStateController& saveState,
                       ITimeController& time, IUIController& ui);

    // Suggests a game, if it is time for one, and returns when the popup starts to close. The result is the game if the
    // player wants to try it.
    Task<std::optional<GameId>> TryPromote(GameId currentGame, CancellationToken ct);

private:
    bool IsDue() const;
    Task<const IGameInfo*> FindCandidate(GameId currentGame, CancellationToken ct);

    GameCatalog& _catalog;
    IGameInfoProvider& _gameInfoProvider;
    IGameSelectionAnalyticsController& _analytics;
    ISaveStateController& _saveState;
    ITimeController& _time;
    IUIController& _ui;
};
}
