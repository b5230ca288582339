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
// What the meta screen shows besides values of the shell (highlights, notification badges), and whether the player can
// use it at the moment.
class MetaScreenState final : public Service
{
public:
    MetaScreenState(Application::IGameSelectionController& gameSelection,
                    Application::IDailyShopRewardsController& dailyShopRewards,
                    Application::IPremiumIAPBundleController& bundles)
        : _gameSelection(gameSelection), _dailyShopRewards(dailyShopRewards), _bundles(bundles)
    {
    }

    // No tutorial sets the first two at present.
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

    // Follows the flag until the game ends. If several flags are followed, the one that changed last decides.
    void FollowFocusMode(const ReadOnlyProperty<bool>& isInFocusMode);
    bool IsInFocusMode() const { return _isInFocusMode; }

    // Every open screen with a games button holds one of these scopes.
    Utils::Scope OfferGamesButton();
    bool CanPressGamesButton() const { return _gamesButtons > 0 && !_isInFocusMode; }

private:
    void SetFocusMode(bool isInFocusMode);

    Application::IGameSelectionController& _gameSelection;
    Application::IDailyShopRewardsController& _dailyShopRewards;
    Application::IPremiumIAPBundleController& _bundles;

    std::map<const bool*, Subscription> _focusModes; // by the address of the flag that is followed
    bool _isInFocusMode = false;
    int _gamesButtons = 0;
};
}
