/*
 * Declares the shop section that shows the free offer and the two advertisement offers.
 * `ApplyProductCatalog` receives the catalog and uses the two helpers to bind the widgets.
 */
#pragma once

#include "Application/Scripts/DailyShopRewards/DailyRewardsShopProductCatalog.h"
#include "Application/Scripts/Shop/ShopExtensionUI.h"

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Application
{
// The shop's section with the three daily offers.
class DailyShopRewardsShopExtensionUI final : public ShopExtensionUI<DailyRewardsShopProductCatalog>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    // The catalog has to outlive the bindings, since the click handlers keep references to it and
    // to its offers.
    void ApplyProductCatalog(const DailyRewardsShopProductCatalog& catalog) override;
    void BindButton(Button& button, const DailyShopRewardUIPackage& offer,
                    const DailyRewardsShopProductCatalog& catalog);
    void ShowEither(Node& whileOpen, Node& whenClaimed, const DailyShopRewardUIPackage& offer);

    Ref<Button> _freeDailyRewardButton;
    Ref<Text> _freeDailyBoostTokensAmountText;
    Ref<Text> _freeDailyButtonText;

    // The first advertisement offer shows either the parent of its amount or its claimed text, and
    // has no view count.
    Ref<Button> _adViewBasedRewardButton;
    Ref<Text> _boostTokensAmountText;
    Ref<Node> _adViewBasedRewardClaimedText;
    Ref<Node> _adViewBasedAmountParent;

    // The second one also shows how many advertisements were watched and how many it takes.
    Ref<Button> _secondAdViewBasedRewardButton;
    Ref<Text> _secondAdWatchesAmountText;
    Ref<Text> _secondAdWatchesTotalText;
    Ref<Node> _secondAdAmountParent;
    Ref<Node> _secondAdViewClaimedText;
};
}
