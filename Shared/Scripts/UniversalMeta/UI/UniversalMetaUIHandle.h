/*
 * Carries everything that passes between the meta screen and the code that opens it. Values flow
 * to the screen through properties and streams, which it subscribes to, and taps flow back through
 * `ICallbacks`. The handle inherits the inputs instead of holding them in a member, so the screen
 * reads them directly from the handle. Services, keys and callbacks are borrowed by reference and
 * have to outlive the handle.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"

#include <memory>

namespace Corvalenta::Application
{
class IBoostPassStep;
class IGameInfoProvider;
class IHighlightController;
class IMissionRoadStep;
class IMissionState;
class ITweenedIconsController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;
}

namespace Corvalenta::Shared
{
// Everything that the meta screen needs to know. The mission road is what players know as the star pass. The values for
// a boost pass counter and a leaderboards button are not used at present, because the screen has neither.
struct UniversalMetaUIInputs
{
    // A plain value, unlike the properties below. The screen reads it once in `Init`, so a later
    // change would not show.
    bool IsGameSelectionAvailable;
    ReadOnlyProperty<std::shared_ptr<const Application::IMissionState>> MissionState;
    ReadOnlyProperty<std::shared_ptr<const Application::IBoostPassStep>> CurrentBoostPassStep;
    ReadOnlyProperty<int> CurrentBoostPassPoints;
    ReadOnlyProperty<std::shared_ptr<const Application::IMissionRoadStep>> CurrentMissionRoadStep;
    ReadOnlyProperty<int> ClaimableMissionRoadRewardsCount;
    ReadOnlyProperty<bool> IsMissionRoadHighlightRequired;
    ReadOnlyProperty<bool> IsBoostPassHighlightRequired;
    ReadOnlyProperty<bool> IsGameSelectionHighlightRequired;
    ReadOnlyProperty<int> BoostTokenAmount;
    ReadOnlyProperty<int> PremiumCurrencyAmount;
    // Besides the layout of the buttons, this drives the star pass and mission displays, and it
    // decides whether the Android back button does anything.
    ReadOnlyProperty<bool> IsInFocusMode;
    ReadOnlyProperty<bool> IsGameSelectionNotificationRequired;
    ReadOnlyProperty<bool> IsShopNotificationRequired;
    // Shows the lock over the games button, and also mutes `IsGameSelectionNotificationRequired`.
    // The notifications for the shop and for customization are not muted by it.
    ReadOnlyProperty<bool> IsGameSelectionButtonLocked;
    ReadOnlyProperty<bool> IsLeaderboardButtonLocked;
    Stream<bool> IsFirstPurchaseBundleButtonShown;
    Stream<bool> IsNoAdsPurchaseButtonShown;
    Stream<bool> IsCustomizationNotificationRequired;
    // References from here on: each has to be bound when the struct is created, and they make it
    // impossible to assign one set of inputs to another.
    Application::IHighlightController& Highlights;
    Application::IGameInfoProvider& GameInfos;
    Application::ITweenedIconsController& TweenedIcons;
    const Application::TweenedIconsTargetKey& PremiumCurrencyTargetKey;
    const Application::TweenedIconsSourceKey& PremiumCurrencySourceKey;
    const Application::TweenedIconsTargetKey& BoostTokensTargetKey;
    const Application::TweenedIconsSourceKey& BoostTokensSourceKey;
    const Application::TweenedIconsTargetKey& MissionRoadPointsTargetKey;
    const Application::TweenedIconsTargetKey& BoostPassPointsTargetKey;
};

class UniversalMetaUIHandle final : public Application::UIHandle, public UniversalMetaUIInputs
{
public:
    // The screen has no buttons for the shop, the leaderboards and the boost pass at present, and never calls those
    // three.
    class ICallbacks
    {
    public:
        virtual void OnGameSelectionButton() = 0;
        virtual void OnShopButton() = 0;
        virtual void OnSettingsButton() = 0;
        virtual void OnLeaderboardsButton() = 0;
        virtual void OnBoostTokensButton() = 0;
        virtual void OnPremiumCurrencyButton() = 0;
        virtual void OpenFirstPurchaseUpsell() = 0;
        virtual void OpenNoAdsPurchaseUpsell() = 0;
        virtual void OnTapStarPass() = 0;
        virtual void OnBoostPassButton() = 0;
        virtual void OnTapMissionButton() = 0;
        virtual void OnBackButton() = 0;

    protected:
        // Protected and not virtual, so nobody can delete an implementation through this
        // interface. That fits a handle that only borrows its callbacks.
        ~ICallbacks() = default;
    };

    // The inputs are taken by value and moved into the base, so the handle has its own set of
    // properties and streams, whatever the caller does with its struct afterwards.
    UniversalMetaUIHandle(UniversalMetaUIInputs inputs, ICallbacks& callbacks)
        : UniversalMetaUIInputs(std::move(inputs)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Shared/UniversalMeta/UI"; }
    bool IsBlockingLowerUI() const override { return false; }

    ICallbacks& Callbacks;
};
}
