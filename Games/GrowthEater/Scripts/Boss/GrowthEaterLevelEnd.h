#pragma once

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelController.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterSkins.h"
#include "Games/GrowthEater/Scripts/UI/GrowthEaterUIHandles.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <memory>

namespace Corvalenta::GrowthEater
{
// Everything that follows the eating: the offer to keep a gifted skin, the boss fight, and the reward.
class GrowthEaterLevelEnd final : public Service
{
public:
    GrowthEaterLevelEnd(GrowthEaterSession& session, GrowthEaterLevelController& level, GrowthEaterSkins& skins,
                        GrowthEaterAdvertisementController& ads, GrowthEaterAnalyticsController& analytics,
                        Application::IUIController& ui, Application::ILoadingScreenController& loadingScreen,
                        Application::ITargetFrameRateController& frameRate, Application::ITimeController& time,
                        Application::IMissionSystemController& missions,
                        Application::IInterstitialAdsController& interstitials, Shared::ICameraController& cameras,
                        Shared::IUniversalMetaController& meta);

    // Ends with the loading screen shown. `extendCount` is how often the player has extended the time in this run.
    Task<> Run(int extendCount, CancellationToken ct);

private:
    std::shared_ptr<GrowthEaterLevelCompleteUIHandle> BookLevel(bool isWin);
    Task<std::shared_ptr<GrowthEaterBossUIHandle>> EnterArena(CancellationToken ct);
    // Returns true if the boss was beaten.
    Task<bool> Fight(const Property<int>& bossHp, int extendCount, CancellationToken ct);
    Task<> ShowReward(std::shared_ptr<GrowthEaterLevelCompleteUIHandle> reward, int attempt, int extendCount,
                      CancellationToken ct);
    // From 0 to 1: the experience eaten, as a share of the level's `BossHp`. Without a boss, the share of the map that
    // was eaten.
    float CalculatePercentageOfLevel() const;

    GrowthEaterSession& _session;
    GrowthEaterLevelController& _level;
    GrowthEaterSkins& _skins;
    GrowthEaterAdvertisementController& _ads;
    GrowthEaterAnalyticsController& _analytics;
    Application::IUIController& _ui;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ITargetFrameRateController& _frameRate;
    Application::ITimeController& _time;
    Application::IMissionSystemController& _missions;
    Application::IInterstitialAdsController& _interstitials;
    Shared::ICameraController& _cameras;
    Shared::IUniversalMetaController& _meta;
};
}
