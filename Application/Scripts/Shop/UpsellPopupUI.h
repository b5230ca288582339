#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
// Offers a reward that is bought once, and closes after the purchase, even if that has failed. No feature shows this
// popup.
class UpsellPopupUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        // Buys the product. Returns when the reward has been shown.
        virtual Task<bool> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source,
                                      CancellationToken ct) = 0;
        // Only reports that a purchase begins. `OnPurchase` follows.
        virtual void OnStartUpsellPurchase(Utils::BreadCrumb source) = 0;

    protected:
        ~ICallbacks() = default;
    };

    UpsellPopupUIHandle(ShopProductItem premiumReward, Utils::BreadCrumb source, ICallbacks& callbacks)
        : PremiumReward(std::move(premiumReward)), Source(std::move(source)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/UpsellPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // If there is no product, the purchase button does nothing.
    const ShopProductItem PremiumReward;
    const Utils::BreadCrumb Source;
    ICallbacks& Callbacks;
};

class UpsellPopupUIRoot final : public UIRoot<UpsellPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Buy();

    Ref<Button> _closeButton;
    Ref<Button> _rewardPurchaseButton;
    Ref<Text> _rewardPriceText;
    std::string _defaultPriceText = "Buy";

    Completion<> _closeSignal;
};
}
