/*
 * Turns a list of installer types into calls on one container. InstallBindings holds the list as
 * template arguments, and InstallAll makes one Install call from each of them.
 * ApplicationInstaller runs this after it has bound the engine's parts, the service settings and
 * the game factories, and before it binds the startup's own services such as
 * ApplicationController. A new feature needs two changes here: the include of its installer and an
 * entry in the list. With the include alone, the code still compiles, but the feature's services
 * are not bound.
 */
#include "Application/Scripts/Startup/FeatureInstallers.h"

#include "Application/Scripts/Ads/AdsInstaller.h"
#include "Application/Scripts/AdsToken/AdsTokenInstaller.h"
#include "Application/Scripts/Analytics/AnalyticsInstaller.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKInstaller.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowInstaller.h"
#include "Application/Scripts/AppRatingFlowDevice/AppRatingFlowDeviceInstaller.h"
#include "Application/Scripts/ApplicationAnalytics/ApplicationAnalyticsInstaller.h"
#include "Application/Scripts/ApplicationPause/ApplicationPauseInstaller.h"
#include "Application/Scripts/ApplicationQuitting/ApplicationQuittingInstaller.h"
#include "Application/Scripts/AttributionSDK/AttributionSDKInstaller.h"
#include "Application/Scripts/AvatarFaces/AvatarFacesInstaller.h"
#include "Application/Scripts/Avatars/AvatarsInstaller.h"
#include "Application/Scripts/BackAttachments/BackAttachmentsInstaller.h"
#include "Application/Scripts/BoostPass/BoostPassInstaller.h"
#include "Application/Scripts/BoostTokens/BoostTokensInstaller.h"
#include "Application/Scripts/CharacterVisuals/CharacterVisualsInstaller.h"
#include "Application/Scripts/Cheats/CheatsInstaller.h"
#include "Application/Scripts/Chest/ChestInstaller.h"
#include "Application/Scripts/ChestRewards/ChestRewardsInstaller.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsInstaller.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsInstaller.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsInstaller.h"
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkInstaller.h"
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsInstaller.h"
#include "Application/Scripts/GameSelection/GameSelectionInstaller.h"
#include "Application/Scripts/GameTimeMission/GameTimeMissionInstaller.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingInstaller.h"
#include "Application/Scripts/Haptics/HapticsInstaller.h"
#include "Application/Scripts/Hats/HatsInstaller.h"
#include "Application/Scripts/Highlight/HighlightInstaller.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsInstaller.h"
#include "Application/Scripts/ItemInventory/ItemInventoryInstaller.h"
#include "Application/Scripts/Items/ItemsInstaller.h"
#include "Application/Scripts/LoadingScreen/LoadingScreenInstaller.h"
#include "Application/Scripts/MissionRoad/MissionRoadInstaller.h"
#include "Application/Scripts/MissionSystem/MissionSystemInstaller.h"
#include "Application/Scripts/Notifications/NotificationsInstaller.h"
#include "Application/Scripts/Outfits/OutfitsInstaller.h"
#include "Application/Scripts/Pets/PetsInstaller.h"
#include "Application/Scripts/PregameChestUnlocking/PregameChestUnlockingInstaller.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyInstaller.h"
#include "Application/Scripts/PremiumIAPBundle/PremiumIAPBundleInstaller.h"
#include "Application/Scripts/RetentionsNotifications/RetentionsNotificationsInstaller.h"
#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupInstaller.h"
#include "Application/Scripts/Rewards/RewardsInstaller.h"
#include "Application/Scripts/RollableReward/RollableRewardInstaller.h"
#include "Application/Scripts/SaveState/SaveStateInstaller.h"
#include "Application/Scripts/Settings/SettingsInstaller.h"
#include "Application/Scripts/Share/ShareInstaller.h"
#include "Application/Scripts/Shop/ShopInstaller.h"
#include "Application/Scripts/SocialSDK/SocialSDKInstaller.h"
#include "Application/Scripts/SoftCurrency/SoftCurrencyInstaller.h"
#include "Application/Scripts/Sounds/SoundsInstaller.h"
#include "Application/Scripts/Stats/StatsInstaller.h"
#include "Application/Scripts/TargetFrameRate/TargetFrameRateInstaller.h"
#include "Application/Scripts/Time/TimeInstaller.h"
#include "Application/Scripts/Toasts/ToastsInstaller.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsInstaller.h"
#include "Application/Scripts/UI/UIInstaller.h"
#include "Application/Scripts/UIBlocker/UIBlockerInstaller.h"
#include "Application/Scripts/UniversalBottomMetaBar/UniversalBottomMetaBarInstaller.h"
#include "Application/Scripts/UserConsent/UserConsentInstaller.h"
#include "Application/Scripts/UserFunnel/UserFunnelInstaller.h"
#include "Engine/Services/Container.h"

namespace Corvalenta::Application
{
namespace
{
// Calls Install once for each type, from left to right: the fold over the comma operator finishes
// one call before it begins the next. InstallAll<AdsInstaller, ChestInstaller> thus becomes
// container.Install<AdsInstaller>(), container.Install<ChestInstaller>(). Passing the calls as
// arguments of a function instead would leave their order open. An empty list is valid and does
// nothing. A type that is named twice is installed twice, because nothing here filters duplicates.
// If one call throws, the installers after it are not run.
template <class... Installers>
void InstallAll(Container& container)
{
    (container.Install<Installers>(), ...);
}
}

// The order matters: services are initialized in this order, and therefore subscribe to each other and send their first
// events in it.
void FeatureInstallers::InstallBindings(Container& container) const
{
    // Do not sort this list. The includes above are alphabetical and can be, but here
    // ApplicationQuittingInstaller stands before AdsInstaller, and sorting would move it back. An
    // installer may install others, which then take its place in the order: SoundsInstaller first
    // installs SoundsCheatsInstaller and then binds SoundsController, so both come after
    // TargetFrameRateInstaller and before TimeInstaller. The asynchronous Setup of features such
    // as Sounds and Toasts does not follow this order. ApplicationController starts those later
    // and lets them overlap.
    InstallAll<
        ApplicationQuittingInstaller, AdsInstaller, AdsTokenInstaller, AnalyticsInstaller,
        ApplicationAnalyticsInstaller, AppRatingFlowInstaller, AppRatingFlowDeviceInstaller, AttributionSDKInstaller,
        AvatarsInstaller, AvatarFacesInstaller, BackAttachmentsInstaller, BoostPassInstaller, BoostTokensInstaller,
        CheatsInstaller, ChestInstaller, ChestRewardsInstaller, ChestUnlockSlotsInstaller, CharacterVisualsInstaller,
        DailyLoginRewardsInstaller, DailyShopRewardsInstaller, DeferredDeepLinkInstaller, SocialSDKInstaller,
        ApplicationPauseInstaller, AnalyticsSDKInstaller, GameLeaderboardsInstaller, GameSelectionInstaller,
        GameTimeMissionInstaller, GameUnlockingInstaller, HapticsInstaller, HatsInstaller, HighlightInstaller,
        ItemInventoryInstaller, ItemsInstaller, InterstitialAdsInstaller, LoadingScreenInstaller, MissionRoadInstaller,
        MissionSystemInstaller, NotificationsInstaller, OutfitsInstaller, PetsInstaller, RewardsInstaller,
        SaveStateInstaller, SettingsInstaller, ShopInstaller, ShareInstaller, SoftCurrencyInstaller,
        PregameChestUnlockingInstaller, PremiumCurrencyInstaller, PremiumIAPBundleInstaller,
        RetentionsNotificationsInstaller, RollableRewardInstaller, RewardInfoPopupInstaller, StatsInstaller,
        TargetFrameRateInstaller, SoundsInstaller, TimeInstaller, ToastsInstaller, TweenedIconsInstaller,
        UIBlockerInstaller, UIInstaller, UserConsentInstaller, UserFunnelInstaller, UniversalBottomMetaBarInstaller>(
        container);
}
}
