/*
 * Declares the fields of a single pack and of the set of four, and marks each as required, the
 * price included.
 */
#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopProductCatalog.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(AvatarExtensionsRewardProductConfig, Required(RewardConfig), Required(PremiumCurrencyCost))
FIELDS(AvatarExtensionsRewardsConfig, Required(FaceProduct), Required(MemeFaceProduct), Required(OutfitProduct),
       Required(BackAttachmentsProduct))
REGISTER(AvatarExtensionsRewardsConfig)
}
