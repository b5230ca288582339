#include "Application/Scripts/GameInitialization/GamePictures.h"

#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"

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
    for (const GamePicture& picture : pictures)
    {
        co_await picture;
    }
    std::erase_if(pictures, [](const GamePicture& picture) { return !picture; });
    co_return pictures;
}
}
