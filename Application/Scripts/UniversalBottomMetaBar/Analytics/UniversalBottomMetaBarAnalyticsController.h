/*
 * Declares the service that reports choices in the bottom bar to analytics.
 */
#pragma once

#include "Application/Scripts/UniversalBottomMetaBar/Analytics/IUniversalBottomMetaBarAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class UniversalBottomMetaBarAnalyticsController final : public Service,
                                                        public IUniversalBottomMetaBarAnalyticsController
{
public:
    explicit UniversalBottomMetaBarAnalyticsController(IAnalyticsController& analyticsController)
        : _analyticsController(analyticsController)
    {
    }

    void ShowingGameSelectionFirstTime(const GameId& gameId) override;
    /* When the player closes the first list without a choice, the bar passes `gameId` as the
       `result`, too. */
    void FirstGameSelectionResult(const GameId& gameId, const std::optional<GameId>& result) override;
    /* Also called when no game was known and so no list was shown; both ids are empty then. */
    void GameSelected(const std::optional<GameId>& gameId, const std::optional<GameId>& result) override;
    void TabSelected(BottomMetaBarState state) override;
    void ProgressSubMenuSelected(std::optional<ProgressSubMenu> tab) override;

private:
    /* Not owned, so it must outlive this service. */
    IAnalyticsController& _analyticsController;
};
}
