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

// Shows a promoted game that the player has never played: each at most once, and with a pause between two.
class GameCrossPromotion final : public Service
{
public:
    GameCrossPromotion(GameCatalog& catalog, IGameInfoProvider& gameInfoProvider,
                       IGameSelectionAnalyticsController& analytics, ISaveStateController& saveState,
                       ITimeController& time, IUIController& ui);

    // The game that was shown, if the player wants to try it. Done when the popup begins to go.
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
