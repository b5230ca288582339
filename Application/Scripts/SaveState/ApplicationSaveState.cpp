/*
 * Names the fields that make up the save of the application, and gives typed access to the saved
 * game ids. ToGameId turns text into an id, and blank text into an empty result. The getters for
 * the first, the current and the unlocked games use it, but the one for visited games does not.
 * All of them return new values, so changing a result leaves the save as it is.
 */
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include "Application/Scripts/AdsToken/AdsTokenSaveState.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/BoostPass/BoostPassSaveState.h"
#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/Chest/ChestProgression.h"
#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsSaveState.h"
#include "Application/Scripts/DeferredDeepLink/DeferredDeeplinkSaveState.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsSaveState.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingSaveState.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/Pets/PetsSaveState.h"
#include "Application/Scripts/SaveState/ExperienceSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/Settings/SettingsSaveState.h"
#include "Application/Scripts/Shop/IAPSaveState.h"
#include "Application/Scripts/Shop/ShopSaveState.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Scripts/UserFunnel/UserFunnelSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Options/Options.h"
#include "Utils/Options/Sequences.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::Application
{
// A new member that has to be saved must be added here too. The two currency amounts go through
// Utils::SavedCount instead of being listed as plain fields.
FIELDS(ApplicationSaveState, Unknown, LastSavedVersion, FirstSessionStartTime, CurrentSessionStartTime,
       IsPendingResetConsolidation, SessionCount, FirstVisitedGame, CurrentGame, VisitedGames,
       As<Utils::SavedCount>(SoftCurrency), As<Utils::SavedCount>(PremiumCurrency), AppRatingFlowSaveState, BoostPass,
       BoostTokens, DailyShopRewardsSaveState, HasGainedPremiumCurrency, HasGainedSoftCurrency,
       HasNotificationsBeenAsked, PriceOfCheapestExpansion, ChestProgressions, RewardChests, SunkenChests, ChestUnlocks,
       InventoryItems, NewInventoryItems, UnlockedGames, AdsTokenSaveState, DailyLoginRewardsSaveState,
       GameUnlockingSaveState, StatsSaveState, ExperienceSaveState, DeferredDeeplinkSaveState,
       FirstTimeUserExperienceSaveState, AvatarsSaveState, PetsSaveState, IAPSaveState, InterstitialAds, ShopSaveState,
       SettingsSaveState, FunnelSaveState, MissionRoadSaveState, MissionSystemSaveState, GameSelectionSaveState,
       GameLeaderboardsSaveState)

namespace
{
std::optional<GameId> ToGameId(const std::optional<std::string>& text)
{
    // The transform runs only if the filter leaves a text: "chess" gives a GameId, while an unset
    // or blank value such as " " gives an empty optional and not a GameId without text.
    return Utils::FilterNullOrWhiteSpace(text).transform([](const std::string& id) { return GameId{id}; });
}
}

// Empty if no game has been saved yet or the saved text is blank, so callers must check.
std::optional<GameId> ApplicationSaveState::GetFirstVisitedGame() const
{
    return ToGameId(FirstVisitedGame);
}

std::optional<GameId> ApplicationSaveState::GetCurrentGame() const
{
    return ToGameId(CurrentGame);
}

std::vector<GameId> ApplicationSaveState::GetVisitedGames() const
{
    // Builds one GameId for each saved entry, in their order and without a filter, so the result
    // is as long as the saved collection.
    return {VisitedGames->begin(), VisitedGames->end()};
}

std::vector<GameId> ApplicationSaveState::GetUnlockedGames() const
{
    // ToGameId gives an optional for each entry, and ExtractValues takes the ids out of those.
    // From "a", " " and "b" come a and b, so the result can be shorter than the saved list.
    return Utils::ExtractValues(*UnlockedGames | std::views::transform(ToGameId));
}
}
