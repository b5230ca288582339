/*
 * Carries the packs and the token counter's data from the shop extension to the section that shows
 * them. A choice travels the other way, through `Callbacks`. The members are constant or
 * references, so a catalog keeps its packs and source for as long as it exists.
 */
#pragma once

#include "Application/Scripts/BoostTokens/Shop/BoostTokensPacks.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// The packs that the shop offers during one visit, and the data for the counter of boost tokens in the shop.
class BoostTokensShopProductCatalog final : public IShopExtensionProductCatalog
{
public:
    class ICallbacks
    {
    public:
        // `source` is the catalog's `Source` with the letter of the chosen pack appended.
        virtual void OnStartPurchase(const ShopProductItem& productItem, Utils::BreadCrumb source) = 0;

    protected:
        ~ICallbacks() = default;
    };

    BoostTokensShopProductCatalog(BoostTokensPacks packs, ICallbacks& callbacks,
                                  ReadOnlyProperty<int> currentBoostTokens, const TweenedIconsTargetKey& targetKey,
                                  const TweenedIconsSourceKey& sourceKey, Utils::BreadCrumb source)
        : Packs(std::move(packs)),
          Callbacks(callbacks),
          CurrentBoostTokens(std::move(currentBoostTokens)),
          BoostTokensTargetKey(targetKey),
          BoostTokensSourceKey(sourceKey),
          Source(std::move(source))
    {
    }

    const BoostTokensPacks Packs;
    // Must outlive the catalog, as must the two keys below.
    ICallbacks& Callbacks;
    const ReadOnlyProperty<int> CurrentBoostTokens;
    const TweenedIconsTargetKey& BoostTokensTargetKey;
    const TweenedIconsSourceKey& BoostTokensSourceKey;
    const Utils::BreadCrumb Source;
};
}
