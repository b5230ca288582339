/*
 * Gathers the ids of what chests, daily rewards and the shop's packs give, and holds the shipped
 * content against them. `Prizes` walks each source and resolves its reward configs down to single
 * things, whose ids end up in `Found`. That set starts empty, so a test first calls the `Add...`
 * methods for the sources that it wants to count. One test then looks up the content's keys in the
 * set, and the other hands out what chests give until a mission is no longer offered.
 */
#include "Application/Scripts/AvatarExtensions/Shop/AvatarExtensionsShopProductCatalog.h"
#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsConfig.h"
#include "Application/Scripts/Items/ItemConfig.h"
#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionCatalog.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Application/Scripts/Rewards/ItemReward.h"
#include "Application/Scripts/Rewards/PetReward.h"
#include "Application/Tests/Avatars/AvatarsTest.h"

#include <algorithm>
#include <functional>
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
            // A thing that is listed only in pools without a positive weight does not count as
            // something that chests give.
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

    // Ids of all kinds share this set, so a hat and a pet with the same key could not be told
    // apart here. An id that several sources give is kept once.
    std::set<std::string> Found;

private:
    // Takes turns with the overload below: a rollable reward brings its own list back here, until
    // only single things are left. The nesting must therefore not lead back to itself.
    void Add(const std::vector<AssetKey<IRewardConfig>>& rewards)
    {
        for (const AssetKey<IRewardConfig>& reward : rewards)
        {
            // The loaded asset is a temporary that lives until `Add` returns, which is as long as
            // the raw pointer is used.
            Add(Load<IRewardConfig>(reward.Key).Get());
        }
    }

    // A reward of another kind, such as a currency, matches no branch and adds nothing. The same
    // goes for a null pointer, because each cast then gives null.
    void Add(const IRewardConfig* reward)
    {
        if (const auto* const rollable = dynamic_cast<const IRollableRewardConfig*>(reward))
        {
            Add(rollable->Rewards());
        }
        else if (const auto* const extension = dynamic_cast<const IAvatarExtensionRewardConfig*>(reward))
        {
            // What is stored is the id inside the loaded config, not the key in the reward. The
            // lookup by asset key in the first test thus also needs the two to be equal.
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

// The shop's packs count, because they cost gems, which chests give too. The passes do not count: they have hats and
// avatars in their paid tiers only.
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
        // Without this, a label that finds nothing would pass unnoticed, since the loop below
        // would have nothing to check for it.
        EXPECT_FALSE(ids.empty()) << label;
        all.insert(all.end(), ids.begin(), ids.end());
    }
    const auto items = prizes.Load<ItemsResources>("Application/ItemsResources");
    EXPECT_FALSE(items->ItemConfigs().empty());
    for (const AssetKey<IItemConfig>& item : items->ItemConfigs())
    {
        all.push_back(item.Key);
    }
    std::erase(all, "default"); // the avatar that everybody has from the beginning
    for (const std::string& id : all)
    {
        // Rewards name a thing by its key alone, and would also find other assets that have this word as a label.
        EXPECT_EQ(Assets::Current().FindKeys(id).size(), 1u) << id;
        const bool comesWithLandAtHome = id == "Portal Runner" || id == "Chest Slot" || id == "Chest Blue";
        // The two sides have to differ. An ordinary hat is found and not excepted, "Chest Blue" is
        // excepted and not found. If a chest began to give "Chest Blue", both would be true and
        // the test would fail.
        EXPECT_NE(prizes.Found.contains(id), comesWithLandAtHome) << id;
    }
}

TEST(AvatarContent, NoMissionAsksForALookThatChestsCannotGiveAnyMore)
{
    Prizes prizes;
    prizes.AddChests();
    // Asks the catalog anew with each call, so the answer takes in everything that has been given
    // up to then.
    const auto isOffered = [&](const char* type)
    {
        const MissionCandidates missions = prizes.Finish(prizes.Get<MissionCatalog>().GetAvailable({}));
        return std::ranges::any_of(missions,
                                   [&](const auto& mission) { return mission.Config->Type() == MissionTypeId{type}; });
    };
    const struct
    {
        const char* Mission;
        const char* Looks;
        std::function<void(const std::string&)> Give;
    } cases[] = {
        {"unlock-new-avatar", "AvatarConfig", [&](const auto& id) { prizes.GiveAvatar(AvatarId{id}); }},
        {"unlock-new-hat", "HatConfig", [&](const auto& id) { prizes.GiveHat(id); }},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Mission);
        for (const std::string& id : Assets::Current().FindKeys(c.Looks))
        {
            // With three such avatars, the mission is checked with three, two and one of them
            // still to win, and after the loop with none. Looks that chests do not give are never
            // handed out, so the last check shows that they do not keep the mission alive.
            if (prizes.Found.contains(id))
            {
                EXPECT_TRUE(isOffered(c.Mission));
                c.Give(id);
            }
        }
        EXPECT_FALSE(isOffered(c.Mission));
    }
}
}
