/*
 * Shares a game as a line of invitation with a link below it. The link is settled first, and only
 * then does the platform controller get the finished text.
 */
#include "Application/Scripts/Share/ShareController.h"

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/Share/ISharePlatformController.h"

namespace Corvalenta::Application
{
Task<> ShareController::ShareGame(GameId id, CancellationToken ct)
{
    // The store page stays the link if the game is unknown, its preview config is empty or the
    // config's own link is empty.
    std::string link = _settings.StorePageUrl;
    if (const IGameInfo* const game = _gameInfoProvider.GetGameInfo(id))
    {
        const auto config = co_await game->LoadGamePreviewConfig(ct);
        if (config && !config->ShareLinkUrl().empty())
        {
            link = config->ShareLinkUrl();
        }
    }
    co_await _platform.Share("Come play this cool new game with me:\n" + link, ct);
}
}
