#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <vector>

namespace Corvalenta::Application
{
// The application's record, which one file keeps between runs. Features have records of their own in it, declared in
// their folders: include that header to read one. Such a record does not exist until it is first edited, and reads as a
// new one.
struct ApplicationSaveState
{
    UnknownFields Unknown;
    std::string LastSavedVersion;
    // Both times are in UTC.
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
    bool HasNotificationsBeenAsked = false; // the player has given a final answer
    // Of land in Home, or of a room in the Game House. No feature reads it at present.
    std::optional<int> PriceOfCheapestExpansion;
    Lazy<std::vector<struct ChestProgression>> ChestProgressions;
    Lazy<std::vector<struct ChestSaveState>> RewardChests;
    Lazy<std::vector<struct ChestSaveState>> SunkenChests; // used by no feature, but kept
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
