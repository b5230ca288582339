#include "Shared/Scripts/UniversalMeta/MetaScreenState.h"

#include "Application/Scripts/DailyShopRewards/IDailyShopRewardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"

namespace Corvalenta::Shared
{
void MetaScreenState::CheckForGameSelectionNotification()
{
    IsGameSelectionNotificationRequired.Set(_gameSelection.HasNewPromotedGames());
}

void MetaScreenState::CheckForShopNotification()
{
    IsShopNotificationRequired.Set(_dailyShopRewards.CanClaimFreeReward());
}

void MetaScreenState::CheckForBundleStatus()
{
    IsFirstPurchaseBundleShown.Set(_bundles.HasProgressedEnoughToShowFirstPurchase());
}

void MetaScreenState::CheckForGameSelectionLockedState()
{
    _gameSelection.UpdateGameSelectionLockedState();
}

void MetaScreenState::FollowFocusMode(const ReadOnlyProperty<bool>& isInFocusMode)
{
    // A game may open the screen again for every level, with the same flag. That flag must not be followed twice.
    _focusModes[&isInFocusMode.Get()] = isInFocusMode.Subscribe([this](bool isOn) { SetFocusMode(isOn); });
}

void MetaScreenState::SetFocusMode(bool isInFocusMode)
{
    _isInFocusMode = isInFocusMode;
    // While a highlight is shown, only the highlighted button can be touched, and focus mode disables that button. A
    // highlight may still be there if the flow that showed it was cancelled.
    if (isInFocusMode)
    {
        IsGameSelectionHighlightRequired.Set(false);
    }
}

Utils::Scope MetaScreenState::OfferGamesButton()
{
    ++_gamesButtons;
    return Utils::Scope{[this] { --_gamesButtons; }};
}
}
