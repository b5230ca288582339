/*
 * Connects the three offers of a catalog to the widgets of the shop's section. Fixed values, such
 * as token amounts, are set once, while buttons and claim states follow each offer's
 * `IsClaimeable` property. A click goes from the button to the catalog's callbacks, and the
 * resulting change comes back through the properties, so nothing here changes an offer directly.
 */
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsShopExtensionUI.h"

#include "Application/Scripts/DailyShopRewards/DailyShopRewardsConfig.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(DailyShopRewardsShopExtensionUI, Component, _freeDailyRewardButton, _freeDailyBoostTokensAmountText,
          _freeDailyButtonText, _adViewBasedRewardButton, _boostTokensAmountText, _adViewBasedRewardClaimedText,
          _adViewBasedAmountParent, _secondAdViewBasedRewardButton, _secondAdWatchesAmountText,
          _secondAdWatchesTotalText, _secondAdAmountParent, _secondAdViewClaimedText)

void DailyShopRewardsShopExtensionUI::ApplyProductCatalog(const DailyRewardsShopProductCatalog& catalog)
{
    const DailyShopRewardUIPackage& free = catalog.FreeReward;
    BindButton(*_freeDailyRewardButton, free, catalog);
    _freeDailyBoostTokensAmountText->Set(free.Config.BoostTokenAmount());
    // The label is read before the text starts to follow the offer, and the lambda keeps it. That
    // way the wording from the layout can return when the offer opens again after "Claimed".
    _freeDailyButtonText->Follow(free.IsClaimeable, [label = _freeDailyButtonText->Value()](bool isOpen)
                                 { return isOpen ? label : "Claimed"; });

    const DailyShopRewardUIPackage& first = catalog.AdWatchReward;
    BindButton(*_adViewBasedRewardButton, first, catalog);
    _boostTokensAmountText->Set(first.Config.BoostTokenAmount());
    ShowEither(*_adViewBasedAmountParent, *_adViewBasedRewardClaimedText, first);

    const DailyShopRewardUIPackage& second = catalog.SecondAdWatchReward;
    BindButton(*_secondAdViewBasedRewardButton, second, catalog);
    // The count of watched advertisements may be absent. Without this check the next line would
    // dereference null; with it, the text just keeps its content.
    if (second.AdWatches)
    {
        _secondAdWatchesAmountText->Follow(*second.AdWatches);
    }
    // The total is fixed, so it is set once. With an `AdCost` of 3 and one advertisement watched,
    // the two texts show 1 and 3.
    _secondAdWatchesTotalText->Set(second.Config.AdCost);
    ShowEither(*_secondAdAmountParent, *_secondAdViewClaimedText, second);
}

void DailyShopRewardsShopExtensionUI::BindButton(Button& button, const DailyShopRewardUIPackage& offer,
                                                 const DailyRewardsShopProductCatalog& catalog)
{
    button.InteractableWhile(offer.IsClaimeable);
    // The lambda holds references, so the id, config and source are read at the time of the click
    // and not when the button is bound.
    button.Clicked.Subscribe(this, [&offer, &catalog]
                             { catalog.Callbacks.OnStartClaimingReward(offer.Config, offer.Id, catalog.Source); });
}

void DailyShopRewardsShopExtensionUI::ShowEither(Node& whileOpen, Node& whenClaimed,
                                                 const DailyShopRewardUIPackage& offer)
{
    // Both nodes are switched in the same callback with opposite values, so after each call
    // exactly one of them is active.
    offer.IsClaimeable.Subscribe(this,
                                 [&whileOpen, &whenClaimed](bool isOpen)
                                 {
                                     whileOpen.SetActive(isOpen);
                                     whenClaimed.SetActive(!isOpen);
                                 });
}
}
