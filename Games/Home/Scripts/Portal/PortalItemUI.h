/*
 * Carries what the screen with the portal's games needs from the controller that opens it. The
 * handle keeps a fixed list of games and, optionally, the one game that must be chosen, while the
 * player's actions travel back through `ICallbacks`. It owns the list but only refers to the game
 * infos and the callbacks.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Core/Ref.h"
#include "Engine/UI/UIElement.h"

#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
struct PortalUIGameData
{
    Application::GameId Game;
    bool IsAvailable = false;
    bool IsNew = false;
};

// The list of games that the portal leads to.
class PortalItemUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // Does not close the screen.
        virtual void OnEnterButton(const Application::GameId& gameToExitTo) = 0;
        virtual void OnCloseButton() = 0;
        virtual void OnRequestHighlight(std::vector<Ref<UIElement>> areas) = 0;

    protected:
        // Protected and not virtual, so that nobody can delete the listener through this
        // interface.
        ~ICallbacks() = default;
    };

    PortalItemUIHandle(std::vector<PortalUIGameData> gameUnlocks, std::optional<Application::GameId> highlightedGameId,
                       const Application::IGameInfoProvider& gameInfos, ICallbacks& callbacks)
        : GameUnlocks(std::move(gameUnlocks)),
          HighlightedGameId(std::move(highlightedGameId)),
          GameInfos(gameInfos),
          Callbacks(callbacks)
    {
    }
    std::string_view AddressableKey() const override { return "Home/PortalItemUI"; }
    bool IsBlockingLowerUI() const override { return true; }
    // With a forced game there is nothing else to scroll to.
    bool IsScrollingEnabled() const { return !HighlightedGameId; }

    const std::vector<PortalUIGameData> GameUnlocks;
    // If set, the player can choose only this game.
    const std::optional<Application::GameId> HighlightedGameId;
    // This reference and the next must stay valid for as long as anyone shares the handle.
    const Application::IGameInfoProvider& GameInfos;
    ICallbacks& Callbacks;
};
}
