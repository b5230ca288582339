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

// `game` is empty outside of all games. `total` is what the player owns when it is sent.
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
    void SendUpsellBoostTokensOnUseResult(const std::optional<GameId>& game, int wanted, int total,
                                          const Utils::BreadCrumb& source, bool hasPurchased);

private:
    IAnalyticsController& _analytics;
};
}
