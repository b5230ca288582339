/*
 * Checks which link goes into the text a player shares: that of the game if its preview names one,
 * otherwise that of the store page. The previews are written as JSON into a temporary folder and
 * loaded through the engine's assets. The game, the toasts and the platform are simple recorders
 * or providers, on which the two real share controllers are built.
 */
#include "Application/Scripts/GameInitialization/GamePreviewConfig.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/Share/DeviceShareController.h"
#include "Application/Scripts/Share/ShareController.h"
#include "Engine/Content/Assets.h"
#include "Engine/Engine.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <fstream>
#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
// A game whose id is the key of its preview.
class PreviewedGame final : public IGameInfo, public IGameInfoProvider
{
public:
    const GameId& GetGameId() const override { return Id; }
    std::string DisplayName() const override { return ""; }
    std::string ShortCode() const override { return ""; }
    Task<std::optional<GamePicture>> LoadGameBanner(CancellationToken ct) const override { co_return std::nullopt; }
    Task<std::optional<GamePicture>> LoadGameIcon(CancellationToken ct) const override { co_return std::nullopt; }
    Task<std::optional<GamePicture>> LoadGameLoadingScreen(CancellationToken ct) const override
    {
        co_return std::nullopt;
    }
    Task<Asset<IGamePreviewConfig>> LoadGamePreviewConfig(CancellationToken ct) const override
    {
        // The id is used as the key of the asset, so changing `Id` to "linked" or "unlinked"
        // selects the preview with that key.
        co_return co_await Assets::Current().Load<IGamePreviewConfig>(*Id.Value());
    }
    // Only the current `Id` is known; any other gives null, which is the case of the "unknown"
    // game at the end of the test.
    const IGameInfo* GetGameInfo(const GameId& id) const override { return id == Id ? this : nullptr; }
    std::vector<const IGameInfo*> AllGameInfos() const override { return {this}; }

    GameId Id;
};

struct Toasts final : IToastsController
{
    Task<> Setup(CancellationToken ct) override { return {}; }
    Task<> ShowToast(std::string message, TimeSpan duration, CancellationToken ct) override
    {
        // The message is noted and the task is finished at once, so nobody who awaits a toast is
        // held up by its duration.
        Shown.push_back(std::move(message));
        return {};
    }

    std::vector<std::string> Shown;
};

// The second preview leaves out shareLinkUrl altogether, which must lead to the link of the store.
constexpr const char* Previews = R"([
    { "key": "linked", "GamePreviewConfig": { "gameBanner": null, "gameIcon": null, "gameLoadingScreen": null, "shareLinkUrl": "https://game" } },
    { "key": "unlinked", "GamePreviewConfig": { "gameBanner": null, "gameIcon": null, "gameLoadingScreen": null } } ])";
}

TEST(Share, SendsTheLinkOfTheGameOrThatOfTheStore)
{
    Engine engine;
    const TemporaryFolder folder;
    std::ofstream(folder.Path() / "Previews.json") << Previews;
    engine.Get<Assets>().AddFolder({folder.Path(), {"Application"}});
    RecordingPlatform platform;
    PreviewedGame game;
    const ServiceSettings settings{.StorePageUrl = "https://store"};
    Toasts toasts;
    // The controllers hold on to what was declared above them, so they come last and are destroyed
    // first.
    const auto device = MakeOwned<DeviceShareController>(platform, toasts);
    const auto share = MakeOwned<ShareController>(*device, game, settings);

    for (const auto& [id, link] :
         std::map<std::string, std::string>{{"linked", "https://game"}, {"unlinked", "https://store"}})
    {
        // The one game plays both parts, so it must take the new id before it is shared.
        game.Id = GameId(id);
        platform.Calls.clear();
        share->ShareGame(game.Id, {}).Forget();
        // The preview is loaded by a coroutine, and the frames let it finish before the calls are
        // compared.
        engine.RunFrame();
        engine.RunFrame();
        EXPECT_THAT(platform.Calls, testing::ElementsAre("ShareText Come play this cool new game with me:\n" + link));
    }
    platform.Calls.clear();
    share->ShareGame(GameId("unknown"), {}).Forget();
    // No frame is run here: without a known game there is no preview to load, and the text goes
    // out within the call.
    EXPECT_THAT(platform.Calls, testing::ElementsAre(testing::EndsWith("https://store")));
    EXPECT_EQ(toasts.Shown.size(), 3u) << "the player is told each time that the link was copied";
}
}
