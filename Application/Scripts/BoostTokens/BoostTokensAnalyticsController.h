#pragma once

#include "Engine/Services/Service.h"

#include <optional>
#include <string>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class GameId;
class IAnalyticsController;

// Reports what players do with boost tokens. `game` is empty if no game is running. `total` is the number of tokens
// that the player has at the time of the report.
class BoostTokensAnalyticsController final : public Service
{
public:
    explicit BoostTokensAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendGetFreeTutorialTokens(const GameId& game, int received, int total);
    void SendGetBoostTokens(const std::optional<GameId>& game, int received, int total, std::string source);
    void SendUseBoostTokens(const std::optional<GameId>& game, int used, int total, const Utils::BreadCrumb& source,
                            bool hasTriggeredPurchase);
    void SendUpsellBoostTokensOnUse(const std::optional<GameId>& game, int wanted, int total,
                                    const Utils::BreadCrumb& source);
    // `hasPurchased` tells whether the player has enough tokens now.
    void SendUpsellBoostTokensOnUseResult(const std::optional<GameId>& game, int wanted, int total,
                                          const Utils::BreadCrumb& source, bool hasPurchased);

private:
    IAnalyticsController& _analytics;
};
}
