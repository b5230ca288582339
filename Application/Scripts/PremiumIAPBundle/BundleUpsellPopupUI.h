#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class BundleCard;

struct BundleOffer
{
    class ICallbacks
    {
    public:
        // Sells the bundle. Returns at once.
        virtual void OnBundleUpsell(const IShopProductConfig& config, Utils::BreadCrumb source) = 0;

    protected:
        ~ICallbacks() = default;
    };

    ShopProductItem Bundle;
    // The popup closes when this turns false; its purchase button does not close it.
    ReadOnlyProperty<bool> IsWindowOpen;
    Utils::BreadCrumb Source;
    ICallbacks& Callbacks;
};

// Offers the first-purchase bundle, or thanks a player who already owns it.
class BundleUpsellPopupUIHandle : public UIHandle, public BundleOffer
{
public:
    BundleUpsellPopupUIHandle(bool hasPurchasedFirstPurchasePack, BundleOffer offer)
        : BundleOffer(std::move(offer)), HasPurchasedFirstPurchasePack(hasPurchasedFirstPurchasePack)
    {
    }

    std::string_view AddressableKey() const override { return "Application/BundleUpsellPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const bool HasPurchasedFirstPurchasePack;
};

// The popup for a bundle that ends advertisements. It always shows its bundle, never the thanks.
class NoAdsBundleUpsellPopupUIHandle final : public BundleUpsellPopupUIHandle
{
public:
    explicit NoAdsBundleUpsellPopupUIHandle(BundleOffer offer) : BundleUpsellPopupUIHandle(false, std::move(offer)) {}

    std::string_view AddressableKey() const override { return "Application/NoAdsBundleUpsellPopupUI"; }
};

class BundleUpsellPopupUIRoot final : public UIRoot<BundleUpsellPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<BundleCard> _starterBundleContainer;
    Ref<Node> _thanks;
    Ref<Button> _closeButton;
};
}
