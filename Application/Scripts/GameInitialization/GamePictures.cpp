/*
 * Gets a game's pictures through its `IGameInfo` and puts copies of them into the UI. The two
 * functions that show a game's pictures wait for the loads first, and change the frame or start
 * the slide show only afterwards.
 */
#include "Application/Scripts/GameInitialization/GamePictures.h"

#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Utils/Scene/Nodes.h"

namespace Corvalenta::Application
{
Task<std::vector<GamePicture>> LoadGamePreviewGameSelectionSprites(const IGameInfo& gameInfo, CancellationToken ct)
{
    std::vector<GamePicture> pictures;
    if (const auto preview = co_await gameInfo.LoadGamePreviewConfig(ct))
    {
        // All loads begin before the first one is awaited.
        for (const AssetKey<Node>& sprite : preview->GameSelectionSprites())
        {
            pictures.push_back(sprite.Load());
        }
    }
    // The loads are already under way, so awaiting them one by one takes about as long as the
    // slowest one.
    for (const GamePicture& picture : pictures)
    {
        co_await picture;
    }
    std::erase_if(pictures, [](const GamePicture& picture) { return !picture; });
    co_return pictures;
}

void ShowPicture(Node& frame, const Template<Node>& picture)
{
    if (picture)
    {
        Utils::DestroyChildren(frame);
        picture.Instantiate(frame);
    }
}

std::vector<Template<Node>> ToSlides(const std::vector<GamePicture>& pictures)
{
    return std::vector<Template<Node>>(pictures.begin(), pictures.end());
}

Task<> ShowGameBanner(Node& frame, const IGameInfo& gameInfo, CancellationToken ct)
{
    // An empty optional means that the game has no preview. An empty asset inside it means a
    // failed load, and is left to the check in `ShowPicture`.
    if (const std::optional<GamePicture> banner = co_await gameInfo.LoadGameBanner(ct))
    {
        ShowPicture(frame, Template<Node>(*banner));
    }
}

Task<> ShowGameSlides(ImageSlideShow& slideShow, const IGameInfo& gameInfo, CancellationToken ct)
{
    const std::vector<GamePicture> pictures = co_await LoadGamePreviewGameSelectionSprites(gameInfo, ct);
    // The list may be empty here, if there is no preview or none of its pictures could be loaded.
    slideShow.StartSlideShow(ToSlides(pictures));
}
}
