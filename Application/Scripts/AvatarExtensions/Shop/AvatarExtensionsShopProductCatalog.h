#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Content/Asset.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// A pack that the shop sells. Its reward is normally a random thing that the player does not have yet.
struct AvatarExtensionsRewardProductConfig
{
    Asset<IRewardConfig> RewardConfig;
    int PremiumCurrencyCost = 0;

    void Fields(FieldVisitor& visit);
};

struct AvatarExtensionsRewardsConfig
{
    AvatarExtensionsRewardProductConfig FaceProduct;
    AvatarExtensionsRewardProductConfig MemeFaceProduct;
    AvatarExtensionsRewardProductConfig OutfitProduct;
    AvatarExtensionsRewardProductConfig BackAttachmentsProduct;

    void Fields(FieldVisitor& visit);
};

class AvatarExtensionsShopProductCatalog final : public IShopExtensionProductCatalog
{
public:
    class ICallbacks
    {
    public:
        using Pack = AvatarExtensionsRewardProductConfig;

        virtual Task<> OnInfoButtonClicked(std::string title, const Pack& pack, Utils::BreadCrumb source,
                                           CancellationToken ct) = 0;
        // Returns true if the pack was bought. A purchase that has begun continues even if the caller is cancelled.
        virtual Task<bool> OnStartClaimingReward(const Pack& pack, Utils::BreadCrumb source) = 0;

    protected:
        ~ICallbacks() = default;
    };

    AvatarExtensionsShopProductCatalog(const AvatarExtensionsRewardsConfig& packs, Utils::BreadCrumb source,
                                       ICallbacks& callbacks)
        : Packs(packs), Source(std::move(source)), Callbacks(callbacks)
    {
    }

    const AvatarExtensionsRewardsConfig& Packs;
    Utils::BreadCrumb Source;
    ICallbacks& Callbacks;
};
}
