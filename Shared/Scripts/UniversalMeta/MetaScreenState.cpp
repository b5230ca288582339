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
    // A game may open the screen with the same flag for every level.
    _focusModes[&isInFocusMode.Get()] = isInFocusMode.Subscribe([this](bool isOn) { SetFocusMode(isOn); });
}

void MetaScreenState::SetFocusMode(bool isInFocusMode)
{
    _isInFocusMode = isInFocusMode;
    // A highlight lets nothing be touched but its button, which is dead now. One may be left from a cancelled pass.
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
