#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <vector>

namespace Corvalenta::Application
{
// What the application keeps between runs, in one file. Each feature has a record in it, declared in the feature's own
// folder: include that header to read it. A record does not exist until it is first edited, and reads as a new one.
struct ApplicationSaveState
{
    UnknownFields Unknown;
    std::string LastSavedVersion;
    std::optional<DateTime> FirstSessionStartTime;
    std::optional<DateTime> CurrentSessionStartTime;
    // True after the saved file was too old to be read, until the player has been compensated for that.
    bool IsPendingResetConsolidation = false;
    int SessionCount = 0;
    // Games are saved as texts. `GetCurrentGame` and the functions beside it return them as ids.
    std::optional<std::string> FirstVisitedGame;
    std::optional<std::string> CurrentGame;
    Lazy<std::vector<std::string>> VisitedGames;
    int SoftCurrency = 0;
    int PremiumCurrency = 0;
    Lazy<struct AppRatingFlowSaveState> AppRatingFlowSaveState;
    Lazy<struct BoostPassSaveState> BoostPass;
    Lazy<struct BoostTokensSaveState> BoostTokens;
    Lazy<struct DailyShopRewardsSaveState> DailyShopRewardsSaveState;
    bool HasGainedPremiumCurrency = false;
    bool HasGainedSoftCurrency = false;
    bool HasNotificationsBeenAsked = false;
    std::optional<int> PriceOfCheapestExpansion;
    Lazy<std::vector<struct ChestProgression>> ChestProgressions;
    Lazy<std::vector<struct ChestSaveState>> RewardChests;
    Lazy<std::vector<struct ChestSaveState>> SunkenChests;
    Lazy<struct ChestUnlocksSaveState> ChestUnlocks;
    Lazy<std::vector<struct InventoryItemSaveState>> InventoryItems;
    Lazy<std::vector<std::string>> NewInventoryItems;
    Lazy<std::vector<std::string>> UnlockedGames;
    Lazy<struct AdsTokenSaveState> AdsTokenSaveState;
    Lazy<struct DailyLoginRewardsSaveState> DailyLoginRewardsSaveState;
    Lazy<struct GameUnlockingSaveState> GameUnlockingSaveState;
    Lazy<struct StatsSaveState> StatsSaveState;
    Lazy<struct ExperienceSaveState> ExperienceSaveState;
    Lazy<struct DeferredDeeplinkSaveState> DeferredDeeplinkSaveState;
    Lazy<struct FirstTimeUserExperienceSaveState> FirstTimeUserExperienceSaveState;
    Lazy<struct AvatarsSaveState> AvatarsSaveState;
    Lazy<struct PetsSaveState> PetsSaveState;
    Lazy<struct IAPSaveState> IAPSaveState;
    Lazy<struct InterstitialAdsSaveState> InterstitialAds;
    Lazy<struct ShopSaveState> ShopSaveState;
    Lazy<struct SettingsSaveState> SettingsSaveState;
    Lazy<struct UserFunnelSaveState> FunnelSaveState;
    Lazy<struct MissionRoadSaveState> MissionRoadSaveState;
    Lazy<struct MissionSystemSaveState> MissionSystemSaveState;
    Lazy<struct GameSelectionSaveState> GameSelectionSaveState;
    Lazy<struct GameLeaderboardsSaveState> GameLeaderboardsSaveState;

    std::optional<GameId> GetFirstVisitedGame() const;
    std::optional<GameId> GetCurrentGame() const;
    std::vector<GameId> GetVisitedGames() const;
    std::vector<GameId> GetUnlockedGames() const;

    void Fields(FieldVisitor& visit);
};
}
