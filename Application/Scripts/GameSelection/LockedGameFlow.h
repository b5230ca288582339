#pragma once

#include "Application/Scripts/GameSelection/UI/LockedGamePopupUI.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IGameSelectionAnalyticsController;
class INotificationsController;
class IShopConnectedPremiumCurrencyController;
class IShopController;
class IUIController;

// Offers to unlock a game for gems.
class LockedGameFlow final : public Service, private LockedGamePopupUIHandle::ICallbacks
{
public:
    LockedGameFlow(IGameInfoProvider& gameInfoProvider, IGameSelectionAnalyticsController& analytics,
                   IGameUnlockingController& gameUnlocking, INotificationsController& notifications,
                   ITimeController& time, IUIController& ui, IShopConnectedPremiumCurrencyController& premiumCurrency,
                   IShopController& shop);

    // Returns true if the game is unlocked afterwards or its time has come. The time of a game without an unlock time
    // has always come.
    Task<bool> ShowLockedGamePopup(GameUnlockRequirement requirement, Utils::BreadCrumb source, CancellationToken ct);

private:
    void OnPremiumCurrencyButton(const Utils::BreadCrumb& source) override;
    Task<bool> OnPurchaseUnlock(GameUnlockOffer offer, CancellationToken ct) override;
    TimeSpan RemainingTime(const GameUnlockRequirement& requirement) const;

    IGameInfoProvider& _gameInfoProvider;
    IGameSelectionAnalyticsController& _analytics;
    IGameUnlockingController& _gameUnlocking;
    INotificationsController& _notifications;
    ITimeController& _time;
    IUIController& _ui;
    IShopConnectedPremiumCurrencyController& _premiumCurrency;
    IShopController& _shop;
};
}
