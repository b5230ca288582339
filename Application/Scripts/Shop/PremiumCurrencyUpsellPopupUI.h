#pragma once

#include "Application/Scripts/Shop/IPremiumCurrencyPackCallbacks.h"
#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

#include <array>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
class PackList;
struct CloseTabUIs;

struct PremiumCurrencyUpsellPopupUIData
{
    // The small, the medium and the large pack of gems, each with its amount.
    std::array<ShopProductItem, 3> Packs;
    bool HasPurchasedDoublePremiumCurrency = true; // false: the popup says that the next pack is doubled
    int MissingAmount = 0;
    Utils::BreadCrumb Source;
    IPremiumCurrencyPackCallbacks& Callbacks;
};

// Tells the player how many gems are missing, offers packs of gems, and closes after a purchase, even if that has
// failed.
class PremiumCurrencyUpsellPopupUIHandle final : public UIHandle, public PremiumCurrencyUpsellPopupUIData
{
public:
    explicit PremiumCurrencyUpsellPopupUIHandle(PremiumCurrencyUpsellPopupUIData data)
        : PremiumCurrencyUpsellPopupUIData(std::move(data))
    {
    }

    std::string_view AddressableKey() const override { return "Application/GemUpsellPopupUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

class PremiumCurrencyUpsellPopupUIRoot final : public UIRoot<PremiumCurrencyUpsellPopupUIHandle>,
                                               public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override { _closeSignal.SetResult(); }

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Buy(ShopProductItem pack, std::string_view letter);

    Ref<Button> _closeButton;
    Ref<Button> _fullScreenCloseButton;
    Ref<PackList> _packs;
    Ref<Text> _descriptionText;

    Completion<> _closeSignal;
};
}
