/*
 * Sets up a reward tile for each kind of reward and compares a short text about its visible parts
 * with the expected one. LookOf makes that text from the tile's children, so a single table covers
 * all kinds.
 */
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardTile.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
namespace
{
// The icon of Home contains a node named "House", by which LookOf knows that it has reached the
// tile. Nowhere has no context among these assets, and its tile is expected to stay empty.
constexpr const char* GameRewards = R"([
  { "key": "Home/Context", "template": { "IdleGameContext": { "id": "Home", "gamePreviewConfig": "Home/Preview" } } },
  { "key": "Home/Preview", "GamePreviewConfig": { "gameBanner": null, "gameIcon": "Home/Icon", "gameLoadingScreen": null } },
  { "key": "Home/Icon", "template": { "name": "House", "Image": {} } },
  { "key": "Application/Rewards/Home", "GameUnlockRewardConfig": {
    "isSpecificGame": true, "gameId": "Home", "fallback": "Application/Rewards/Gems5" } },
  { "key": "Application/Rewards/Nowhere", "GameUnlockRewardConfig": {
    "isSpecificGame": true, "gameId": "Nowhere", "fallback": "Application/Rewards/Gems5" } } ])";

// The name of each part that is switched on, with "filled" if something has been put into it, and then the label.
std::string LookOf(const RewardTile& tile)
{
    std::string look;
    for (const Node* part : tile.GetNode().Children())
    {
        // A label adds its text whether it is switched on or not, so it must be empty for rewards
        // without an amount.
        if (const Text* const label = part->Get<Text>())
        {
            look += label->Value();
        }
        else if (part->IsActive())
        {
            const ModelView* const view = part->Get<ModelView>();
            // The space after an unfilled part separates it from the label, as in
            // "_premiumCurrency 10". A part counts as filled by an icon below it or by a model in
            // its view.
            look += part->Name() + (part->FindBelow("House") || (view && view->Model()) ? " filled" : " ");
        }
    }
    return look;
}

TEST(RewardTile, ShowsEveryKindOfRewardInItsOwnWay)
{
    const std::pair<const char*, const char*> cases[] = {
        {"Gems10", "_premiumCurrency 10"},
        {"Tokens3", "_boostTokens 3"},
        {"Stars10", "_missionRoadPoints 10"},
        {"Coins100", "_chest "},
        {"NextGame", "_gameUnlock "},
        {"Home", "_gameIcon filled"},
        {"Nowhere", ""},
        {"Hats/crown", "_hatContainer filled"},
        {"Avatars/pirate", "_avatarContainer filled"},
    };
    ShellTest shell{{.Assets = GameRewards}};
    const auto original = Assets::Current().Load<RewardTile>("Application/RewardTile");
    for (const auto& [name, look] : cases)
    {
        const auto reward = Assets::Current().Load<IRewardConfig>(std::string{"Application/Rewards/"} + name);
        // The tile is loaded once before the loop and the reward in each round, and both must have
        // arrived before the tile is copied.
        shell.Await([&] { return original && reward; }, "it is loaded");
        RewardTile& tile = Template<RewardTile>{original}.Instantiate();
        shell.Finish(tile.Setup(reward.Get(), &shell.Get<IGameInfoProvider>(), {}));
        EXPECT_EQ(LookOf(tile), look) << name;
        // Each round makes its own tile, so nothing that one reward switched on can show up in the
        // next look.
        Destroy(tile.GetNode());
    }
}
}
}
