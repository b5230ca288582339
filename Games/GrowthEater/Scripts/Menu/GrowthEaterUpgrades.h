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
// What makes the eater stronger for one level: the three stats, the boosts, and the tutorials of both.
class GrowthEaterUpgrades final : public Service
{
public:
    GrowthEaterUpgrades(GrowthEaterSession& session, GrowthEaterLevelController& level,
                        GrowthEaterAdvertisementController& ads, GrowthEaterAnalyticsController& analytics,
                        Shared::IUniversalMetaController& meta, Application::IBoostTokensController& boostTokens,
                        Application::IHighlightController& highlights,
                        Application::IInterstitialAdsController& interstitials);

    const ReadOnlyProperty<bool>& AdLoaded() const { return _ads.ADLoaded(); }

    // True if it was had. An advertisement pays where the coins do not.
    Task<bool> Upgrade(UpgradeType type, CancellationToken ct);
    Task<bool> ShowMenuBoostAd(MenuBoostType type, CancellationToken ct);
    // Tokens buy no coins.
    Task<bool> UseBoostToken(MenuBoostType type, CancellationToken ct);
    std::vector<MenuBoostType> GetActiveBoostTypes() const;

    // Those that are due. Each ends at the latest when the menu begins to hide.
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
