#pragma once

#include "Application/Scripts/BoostPass/BoostPassPurchaseTier.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
struct CloseTabUIs;

// Offers the paid tiers that the player does not have. The result is true if the player has taken one.
class BoostPassPromoUIHandle final : public UIHandleWithResult<bool>
{
public:
    class ICallbacks
    {
    public:
        // The callbacks for the two purchases return whether the player got the tier. If not, the popup stays open.
        virtual Task<bool> OnPremiumPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) = 0;
        virtual Task<bool> OnPremiumPlusPurchaseButton(Utils::BreadCrumb source, CancellationToken ct) = 0;
        virtual void OnInfoButton(Utils::BreadCrumb source) = 0;

    protected:
        ~ICallbacks() = default;
    };

    BoostPassPromoUIHandle(std::string premiumPrice, std::string premiumPlusPrice, std::string premiumPlusUpgradePrice,
                           int premiumPlusLooks, ReadOnlyProperty<BoostPassPurchaseTier> currentTier,
                           Utils::BreadCrumb source, ICallbacks& callbacks)
        : PremiumPriceString(std::move(premiumPrice)),
          PremiumPlusPriceString(std::move(premiumPlusPrice)),
          PremiumPlusUpgradePriceString(std::move(premiumPlusUpgradePrice)),
          PremiumPlusLooks(premiumPlusLooks),
          CurrentTier(std::move(currentTier)),
          Source(std::move(source)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/BoostPass/BoostPassPromoUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::string PremiumPriceString;
    const std::string PremiumPlusPriceString;
    const std::string PremiumPlusUpgradePriceString;
    // How many new looks (avatars and things to wear) the steps of the tier "premium plus" pay. Steps whose look the
    // player owns already pay gems instead, and don't count.
    const int PremiumPlusLooks;
    const ReadOnlyProperty<BoostPassPurchaseTier> CurrentTier;
    const Utils::BreadCrumb Source;
    ICallbacks& Callbacks;
};

class BoostPassPromoUIRoot final : public UIRootWithResult<BoostPassPromoUIHandle, bool>,
                                   public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    using Purchase = Task<bool> (BoostPassPromoUIHandle::ICallbacks::*)(Utils::BreadCrumb, CancellationToken);

    void Init() override;
    Task<bool> IdleWithResult(CancellationToken ct) override;
    void ShowTier(BoostPassPurchaseTier tier);
    Task<> WaitUntilBought(Ref<Button> button, Purchase purchase, CancellationToken ct);

    Ref<Button> _closeButton;
    std::vector<Ref<Button>> _infoButtons;
    Ref<Button> _premiumPurchaseButton;
    Ref<Button> _premiumPlusPurchaseButton;
    Ref<Text> _premiumPriceText;
    Ref<Text> _premiumPlusPriceText;
    Ref<Text> _premiumPlusPerks;
    Ref<Node> _premiumTierOffer;
};
}
