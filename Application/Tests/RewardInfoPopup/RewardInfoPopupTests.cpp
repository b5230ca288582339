/*
 * Shows the popup that lists possible rewards and checks which of them appear and with what share.
 * Small configuration types registered here let the assets be written as JSON text. Pool serves
 * the popup twice: it supplies the keys of the rewards, and as the callbacks it tells what the
 * player owns.
 */
#include "Application/Scripts/RewardInfoPopup/RewardInfoPopupUI.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
// Its label is the id, the name and the description at once, so the text in a row can be traced to
// one asset.
struct TestHat : IAvatarExtensionConfig
{
    std::string Label;
    void Fields(FieldVisitor& visit);

    AvatarExtensionId Id() const override { return {Label}; }
    int SortingOrder() const override { return 0; }
    const AssetKey<Node>& Prefab() const override { return _prefab; }
    const std::string& Name() const override { return Label; }
    const std::string& Description() const override { return Label; }

private:
    // Not among the FIELDS, so it stays an empty key.
    AssetKey<Node> _prefab;
};
FIELDS(TestHat, Label)
REGISTER(TestHat)

struct TestHatReward : IAvatarExtensionRewardConfig
{
    std::string Type = "Hats";
    AssetKey<IAvatarExtensionConfig> Hat;
    void Fields(FieldVisitor& visit);

    const std::string& ExtensionType() const override { return Type; }
    const AssetKey<IAvatarExtensionConfig>& Config() const override { return Hat; }
};
FIELDS(TestHatReward, Hat)
REGISTER(TestHatReward)

struct TestCoins : IRewardConfig
{
    int Amount = 1;
    void Fields(FieldVisitor& visit);
};
FIELDS(TestCoins, Amount)
REGISTER(TestCoins)

// A list of rewards, for a player who has only the fez.
struct Pool final : IRollableRewardConfig, RewardInfoPopupUIHandle::ICallbacks
{
    const std::vector<AssetKey<IRewardConfig>>& Rewards() const override { return Keys; }
    bool OwnsExtension(const std::string& extensionType, const IAvatarExtensionConfig& config) const override
    {
        // The kind and the name must both match, so the other three hats count as missing.
        return extensionType == "Hats" && config.Name() == "Fez";
    }

    std::vector<AssetKey<IRewardConfig>> Keys;
};

TEST(RewardInfoPopup, ListsWhatThePlayerDoesNotHaveWithEqualShares)
{
    ScreenTest screens;
    Pool pool;
    std::string assets = R"([ { "key": "Coins", "TestCoins": {} })";
    for (const char* hat : {"Crown", "Fez", "Viking helmet", "Top hat"})
    {
        // Each hat makes two assets: "Crown" is the hat, and "Crown reward" points to it by its
        // key.
        assets += fmt::format(R"(, {{ "key": "{0}", "TestHat": {{ "Label": "{0}" }} }},
                                   {{ "key": "{0} reward", "TestHatReward": {{ "Hat": "{0}" }} }})",
                              hat);
        pool.Keys.push_back({{fmt::format("{} reward", hat)}});
    }
    pool.Keys.push_back({{"Coins"}});
    screens.AddAssets(assets + "]");

    // The pool is passed once as the list and once as the callbacks.
    const auto handle = screens.Show<RewardInfoPopupUIHandle>(pool, "Hat box", pool);
    screens.SavePicture("RewardInfoPopup");
    const Node& list = UISystem::Find("RewardInfoPopup/_content")->GetNode();
    EXPECT_EQ(screens.TextOf("RewardInfoPopup/Title"), "Hat box");
    // Five keys less the fez and the coins leave three rows, and 100 / 3 is shown as 33%.
    ASSERT_EQ(list.ChildCount(), 3) << "neither the fez nor the coins, which are nothing to wear";
    EXPECT_EQ(screens.TextOf("RewardInfoText/_text"), "Crown");
    EXPECT_EQ(screens.TextOf("RewardInfoText/_percentage"), "33%");
    screens.PressBack();
    EXPECT_EQ(handle->State(), UIState::Done);
}
}
}
