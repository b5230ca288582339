/*
 * Pairs the data of the upsell popup with its on-screen root. The handle carries the packs, the
 * source and the callbacks; the root reads them through `Handle()`, shows the packs and passes a
 * purchase on to `Callbacks`.
 */
#pragma once

#include "Application/Scripts/BoostTokens/Shop/BoostTokensPacks.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Tasks/Completion.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class PackList;

// Offers the small, medium and large pack to a player who has too few boost tokens. Closes after a purchase.
class BoostTokensUpsellPopupUIHandle final : public UIHandle
{
public:
    class ICallbacks
    {
    public:
        // Only reports that a purchase begins. `OnPurchase` follows.
        virtual void OnStartPurchase(int amount, Utils::BreadCrumb source) = 0;
        // The popup stays open until this task ends.
        virtual Task<> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source,
                                  CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    BoostTokensUpsellPopupUIHandle(BoostTokensPacks packs, Utils::BreadCrumb source, ICallbacks& callbacks)
        : Packs(std::move(packs)), Source(std::move(source)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/BoostTokensUpsellPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const BoostTokensPacks Packs;
    const Utils::BreadCrumb Source;
    // Held by reference, so it must outlive the handle.
    ICallbacks& Callbacks;
};

class BoostTokensUpsellPopupUIRoot final : public UIRoot<BoostTokensUpsellPopupUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // Takes its arguments by value, because the coroutine may run on after the callback that
    // started it has returned.
    Task<> Purchase(ShopProductItem pack, Utils::BreadCrumb packSource, CancellationToken ct);

    Ref<Button> _closeButton;
    Ref<Button> _fullScreenCloseButton;
    Ref<PackList> _packs;

    Completion<> _closed;
    // True from the choice of a pack until its purchase ends, so that only one runs at a time.
    bool _isPurchasing = false;
};
}
