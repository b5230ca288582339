#pragma once

#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class CountdownTimerBehaviour;
class IGameInfo;
class ImageSlideShow;
class ITimeController;
struct CloseTabUIs;

// The source that analytics receive when the player buys this game, or buys gems for it.
Utils::BreadCrumb UnlockSource(const GameId& game);

// Offers to unlock a game for gems. The popup closes when the player closes it, when the game is bought, or when its
// time has come.
class LockedGamePopupUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnPremiumCurrencyButton(const Utils::BreadCrumb& source) = 0;
        // Returns true if the game was unlocked.
        virtual Task<bool> OnPurchaseUnlock(GameUnlockOffer offer, CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    LockedGamePopupUIHandle(GameUnlockRequirement requirement, const IGameInfo& gameInfo, GameUnlockOffer unlockOffer,
                            ReadOnlyProperty<int> premiumCurrencyAmount, ITimeController& timeController,
                            ICallbacks& callbacks)
        : Requirement(std::move(requirement)),
          GameInfo(gameInfo),
          UnlockOffer(std::move(unlockOffer)),
          PremiumCurrencyAmount(std::move(premiumCurrencyAmount)),
          TimeController(timeController),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/GameSelection/LockedGamePopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const GameUnlockRequirement Requirement;
    const IGameInfo& GameInfo;
    const GameUnlockOffer UnlockOffer;
    const ReadOnlyProperty<int> PremiumCurrencyAmount;
    ITimeController& TimeController;
    ICallbacks& Callbacks;

    // Set if the popup was closed because the player went elsewhere by the bottom bar. The player must not be asked
    // anything afterwards then.
    bool HasTabClosed = false;
};

class LockedGamePopupUIRoot final : public UIRoot<LockedGamePopupUIHandle>, public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;

    // `ct` ends the wait for a button. A purchase that has begun uses `showing` instead, so that it continues.
    Task<> WaitForPurchase(CancellationToken showing, CancellationToken ct);
    Task<> WaitForUnlockTime(CancellationToken ct);

    Ref<Button> _closeButton;
    Ref<Button> _backgroundCloseButton;
    Ref<Button> _purchaseButton;
    Ref<Text> _gameTitleLabel;
    Ref<CountdownTimerBehaviour> _unlockTimer;
    Ref<Text> _priceLabel;
    Ref<ImageSlideShow> _slideShow;
    Ref<Text> _premiumCurrencyLabel;
    Ref<Button> _premiumCurrencyButton;
};
}
