#pragma once

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Games/GrowthEater/Scripts/Ads/GrowthEaterAdvertisementController.h"
#include "Games/GrowthEater/Scripts/Analytics/GrowthEaterAnalyticsController.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelController.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Corvalenta::GrowthEater
{
// Sells what makes the eater stronger for one level: upgrades of the three stats, and boosts. Also runs the tutorials
// of both.
class GrowthEaterUpgrades final : public Service
{
public:
    GrowthEaterUpgrades(GrowthEaterSession& session, GrowthEaterLevelController& level,
                        GrowthEaterAdvertisementController& ads, GrowthEaterAnalyticsController& analytics,
                        Shared::IUniversalMetaController& meta, Application::IBoostTokensController& boostTokens,
                        Application::IHighlightController& highlights,
                        Application::IInterstitialAdsController& interstitials);

    const ReadOnlyProperty<bool>& AdLoaded() const { return _ads.ADLoaded(); }

    // True if the player has got the upgrade. If there are too few coins, an advertisement pays.
    Task<bool> Upgrade(UpgradeType type, CancellationToken ct);
    Task<bool> ShowMenuBoostAd(MenuBoostType type, CancellationToken ct);
    // True if the player has got the boost. `MenuBoostType::Coins` is refused: tokens do not buy it.
    Task<bool> UseBoostToken(MenuBoostType type, CancellationToken ct);
    std::vector<MenuBoostType> GetActiveBoostTypes() const;

    // Runs the tutorials that are due. Each one ends when the menu begins to close, at the latest.
    Task<> RunTutorials(std::shared_ptr<Application::UIHandle> menu, CancellationToken ct);

private:
    Task<> TutorializeUpgrades(const Application::UIHandle& menu, CancellationToken ct);
    Task<> TryGivingBoostTokensAndUseThem(const Application::UIHandle& menu, CancellationToken ct);
    Task<> HighlightUntil(std::string id, std::function<bool()> isDone, const Application::UIHandle& menu,
                          CancellationToken ct);
    void ApplyBoost(MenuBoostType type);

    GrowthEaterSession& _session;
    GrowthEaterLevelController& _level;
    GrowthEaterAdvertisementController& _ads;
    GrowthEaterAnalyticsController& _analytics;
    Shared::IUniversalMetaController& _meta;
    Application::IBoostTokensController& _boostTokens;
    Application::IHighlightController& _highlights;
    Application::IInterstitialAdsController& _interstitials;
    const GrowthEaterSaveState& _record;

    bool _wasForcedToUseBoostToken = false;
};
}
