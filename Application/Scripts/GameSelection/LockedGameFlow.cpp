/*
 * Runs the popup for a game that is still locked and tells the caller whether the game can be
 * entered afterwards. `ShowLockedGamePopup` opens the popup and waits for it, while the popup
 * reports its buttons back through the callbacks: one opens the shop, the other tries the
 * purchase. The purchase result is not handed over directly. Once the popup has closed, the flow
 * reads the unlocked games and the clock again and decides from those.
 */
#include "Application/Scripts/GameSelection/LockedGameFlow.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameSelection/Analytics/IGameSelectionAnalyticsController.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardUI.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Utils/Options/Contains.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
LockedGameFlow::LockedGameFlow(IGameInfoProvider& gameInfoProvider, IGameSelectionAnalyticsController& analytics,
                               IGameUnlockingController& gameUnlocking, INotificationsController& notifications,
                               ITimeController& time, IUIController& ui,
                               IShopConnectedPremiumCurrencyController& premiumCurrency, IShopController& shop)
    : _gameInfoProvider(gameInfoProvider),
      _analytics(analytics),
      _gameUnlocking(gameUnlocking),
      _notifications(notifications),
      _time(time),
      _ui(ui),
      _premiumCurrency(premiumCurrency),
      _shop(shop)
{
}

Task<bool> LockedGameFlow::ShowLockedGamePopup(GameUnlockRequirement requirement, Utils::BreadCrumb source,
                                               CancellationToken ct)
{
    // An unknown game gives false before anything is shown or sent, so open and close events stay
    // paired.
    const IGameInfo* const game = _gameInfoProvider.GetGameInfo(requirement.Game);
    if (!game)
    {
        co_return false;
    }
    const GameUnlockOffer offer = _gameUnlocking.GenerateGameUnlockOffer(requirement.Game);
    _analytics.SendGameSelectionLockedGameOpen(requirement.Game, RemainingTime(requirement), offer.UnlockPrice, source);
    // `ICallbacks` is a private base, so the conversion has to happen here, inside a member.
    // `make_shared` could not do it.
    ICallbacks& callbacks = *this;
    const auto popup = std::make_shared<LockedGamePopupUIHandle>(requirement, *game, offer,
                                                                 _premiumCurrency.CurrentAmount(), _time, callbacks);
    co_await _ui.AwaitUI(popup, ct);

    // Measured again, because time has passed while the popup was open.
    const TimeSpan remaining = RemainingTime(requirement);
    const bool isEarly = remaining > TimeSpan();
    const bool isUnlocked = Utils::Contains(_gameUnlocking.GetUnlockedGames(), requirement.Game);
    // Being unlocked counts as bought only while time is left. With an unlock time of 15:00, a
    // game found unlocked at 14:00 was bought, but one found unlocked at 15:10 may simply have
    // opened by itself.
    const bool isBought = isUnlocked && isEarly;
    _analytics.SendGameSelectionLockedGameClose(requirement.Game, isBought, remaining, offer.UnlockPrice, source);
    if (isUnlocked || !isEarly)
    {
        co_return true;
    }
    if (!popup->HasTabClosed)
    {
        // A player who would rather wait may want a notification when the game opens.
        co_await _notifications.TryAskForPermission("game-selection", ct);
    }
    co_return false;
}

// Zero without an unlock time and negative once it has passed: 15:00 seen at 15:10 gives minus ten
// minutes. Callers must therefore compare with zero and not test for equality.
TimeSpan LockedGameFlow::RemainingTime(const GameUnlockRequirement& requirement) const
{
    return requirement.UnlockTime ? *requirement.UnlockTime - _time.UtcNow() : TimeSpan();
}

void LockedGameFlow::OnPremiumCurrencyButton(const Utils::BreadCrumb& source)
{
    // Not awaited, and bound to the life of this service instead of the popup's token, so the
    // popup's closing does not cancel the shop.
    _shop.ShowShop(source, DestructionToken()).Forget();
}

Task<bool> LockedGameFlow::OnPurchaseUnlock(GameUnlockOffer offer, CancellationToken ct)
{
    const bool isBought = co_await _gameUnlocking.TryPurchaseGameUnlockOffer(offer, UnlockSource(offer.Game), ct);
    // The reward needs the game's info. Without it the screen is skipped, but the purchase still
    // counts in the result.
    if (const IGameInfo* const game = _gameInfoProvider.GetGameInfo(offer.Game); isBought && game)
    {
        co_await _ui.ShowUI(std::make_shared<GameUnlockRewardUIHandle>(*game), ct);
    }
    co_return isBought;
}
}
