#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

#include <map>

namespace Corvalenta::Application
{
class IDailyShopRewardsController;
class IGameSelectionController;
class IPremiumIAPBundleController;
}

namespace Corvalenta::Shared
{
// What the meta screen shows beyond the shell's own values, and whether the player can use it now.
class MetaScreenState final : public Service
{
public:
    MetaScreenState(Application::IGameSelectionController& gameSelection,
                    Application::IDailyShopRewardsController& dailyShopRewards,
                    Application::IPremiumIAPBundleController& bundles)
        : _gameSelection(gameSelection), _dailyShopRewards(dailyShopRewards), _bundles(bundles)
    {
    }

    Property<bool> IsMissionRoadHighlightRequired{false};
    Property<bool> IsBoostPassHighlightRequired{false};
    Property<bool> IsGameSelectionHighlightRequired{false};
    Property<bool> IsGameSelectionNotificationRequired{false};
    Property<bool> IsShopNotificationRequired{false};
    Property<bool> IsFirstPurchaseBundleShown{false};

    void CheckForGameSelectionNotification();
    void CheckForShopNotification();
    void CheckForBundleStatus();
    void CheckForGameSelectionLockedState();

    // Until the game ends. Of several the one that changed last counts.
    void FollowFocusMode(const ReadOnlyProperty<bool>& isInFocusMode);
    bool IsInFocusMode() const { return _isInFocusMode; }

    // Held for each open screen that has a games button.
    Utils::Scope OfferGamesButton();
    bool CanPressGamesButton() const { return _gamesButtons > 0 && !_isInFocusMode; }

private:
    void SetFocusMode(bool isInFocusMode);

    Application::IGameSelectionController& _gameSelection;
    Application::IDailyShopRewardsController& _dailyShopRewards;
    Application::IPremiumIAPBundleController& _bundles;

    std::map<const bool*, Subscription> _focusModes; // by the value that they follow
    bool _isInFocusMode = false;
    int _gamesButtons = 0;
};
}
