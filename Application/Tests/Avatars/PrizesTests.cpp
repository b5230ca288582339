#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopProductCatalog.h"
#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsConfig.h"
#include "Application/Scripts/Items/ItemConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Application/Scripts/Rewards/ItemReward.h"
#include "Application/Scripts/Rewards/PetReward.h"
#include "Application/Tests/Avatars/AvatarsTest.h"

#include <set>

namespace Corvalenta::Application
{
namespace
{
// Collects the ids of all things that rewards give.
class Prizes : public AvatarsTest
{
public:
    void AddChests()
    {
        for (const ChestRewardPoolConfig& pool : Load<IChestConfig>("Generic Chest Config")->RewardPools())
        {
            if (pool.Weight > 0)
            {
                Add(pool.Rewards);
            }
        }
    }

    void AddDailyRewards()
    {
        for (const RewardSequence& week :
             Load<DailyLoginRewardsConfig>("Application/Daily Login Rewards Config")->FirstSequences)
        {
            for (const Asset<IRewardConfig>& day : week.DailyRewards)
            {
                Add(day.Get());
            }
        }
    }

    void AddPacks()
    {
        const auto packs = Load<AvatarExtensionsRewardsConfig>("Application/Shop/AvatarExtensionsRewardsConfig");
        for (const auto& pack :
             {packs->FaceProduct, packs->MemeFaceProduct, packs->OutfitProduct, packs->BackAttachmentsProduct})
        {
            Add(pack.RewardConfig.Get());
        }
    }

    std::set<std::string> Found;

private:
    void Add(const std::vector<AssetKey<IRewardConfig>>& rewards)
    {
        for (const AssetKey<IRewardConfig>& reward : rewards)
        {
            Add(Load<IRewardConfig>(reward.Key).Get());
        }
    }

    void Add(const IRewardConfig* reward)
    {
        if (const auto* const rollable = dynamic_cast<const IRollableRewardConfig*>(reward))
        {
            Add(rollable->Rewards());
        }
        else if (const auto* const extension = dynamic_cast<const IAvatarExtensionRewardConfig*>(reward))
        {
            Found.insert(Load<IAvatarExtensionConfig>(extension->Config().Key)->Id().Id);
        }
        else if (const auto* const avatar = dynamic_cast<const IAvatarRewardConfig*>(reward))
        {
            Found.insert(*Load<IAvatarConfig>(avatar->AvatarConfig().Key)->Id().Value);
        }
        else if (const auto* const pet = dynamic_cast<const IPetRewardConfig*>(reward))
        {
            Found.insert(*Load<IPetConfig>(pet->PetConfig().Key)->Id().Value);
        }
        else if (const auto* const item = dynamic_cast<const IItemRewardConfig*>(reward))
        {
            Found.insert(*Load<IItemConfig>(item->ItemConfig().Key)->Id().Value);
        }
    }
};
}

// The passes do not count: their hats and avatars are in the paid tiers, and go with the pass.
TEST(AvatarContent, EverythingHasAKeyOfItsOwnAndCanBeWonWithoutPaying)
{
    Prizes prizes;
    prizes.AddChests();
    prizes.AddDailyRewards();
    prizes.AddPacks();

    Ids all;
    for (const char* const label :
         {"AvatarConfig", "HatConfig", "OutfitConfig", "AvatarFaceConfig", "BackAttachmentConfig", "PetConfig"})
    {
        const Ids ids = Assets::Current().FindKeys(label);
        all.insert(all.end(), ids.begin(), ids.end());
    }
    for (const AssetKey<IItemConfig>& item : prizes.Load<ItemsResources>("Application/ItemsResources")->ItemConfigs())
    {
        all.push_back(item.Key);
    }
    EXPECT_GE(all.size(), 74u);
    std::erase(all, "default");
    for (const std::string& id : all)
    {
        // A reward names it by this word alone, which would also find a label.
        EXPECT_EQ(Assets::Current().FindKeys(id).size(), 1u) << id;
        // These three come with the land at home.
        const bool isFixture = id == "Portal Runner" || id == "Chest Slot" || id == "Chest Blue";
        EXPECT_NE(prizes.Found.contains(id), isFixture) << id;
    }
}
}
