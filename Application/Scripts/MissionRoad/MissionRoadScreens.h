#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta::Application
{
class CurrentMissionRoad;
class IBoostTokensController;
class IGameInfoProvider;
class IHighlightController;
class IPremiumCurrencyController;
class ITweenedIconsController;
class IUIBlockerController;
class IUIController;
class MissionRoadAnalyticsController;
class MissionRoadClaims;
class MissionRoadUIHandle;
enum class TabExit;

// Opens the screen of the road and the celebration of a new one, and reports both to analytics. If `ct` closes a
// screen, the task is cancelled instead of returning: callers must not take that for the player's choice to leave.
class MissionRoadScreens final : public Service
{
public:
    MissionRoadScreens(CurrentMissionRoad& road, MissionRoadClaims& claims, MissionRoadAnalyticsController& analytics,
                       IUIController& ui, IUIBlockerController& uiBlocker, IPremiumCurrencyController& premiumCurrency,
                       IBoostTokensController& boostTokens, IGameInfoProvider& gameInfos,
                       IHighlightController& highlights, ITweenedIconsController& tweenedIcons);

    Task<TabExit> ShowRoad(GameId gameId, std::string source, CancellationToken ct);
    // Returns false if the player closed the celebration by opening another tab.
    Task<bool> ShowCelebration(CancellationToken ct);

private:
    std::shared_ptr<MissionRoadUIHandle> MakeHandle() const;

    CurrentMissionRoad& _road;
    MissionRoadClaims& _claims;
    MissionRoadAnalyticsController& _analytics;
    IUIController& _ui;
    IUIBlockerController& _uiBlocker;
    IPremiumCurrencyController& _premiumCurrency;
    IBoostTokensController& _boostTokens;
    IGameInfoProvider& _gameInfos;
    IHighlightController& _highlights;
    ITweenedIconsController& _tweenedIcons;
};
}
