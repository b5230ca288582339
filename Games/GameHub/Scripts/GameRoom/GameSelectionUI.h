#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/UI/UIHandle.h"

#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Application
{
class IGameInfo;
class IHighlightController;
}

namespace Corvalenta::GameHub
{
enum class GameSelectionUIResultType
{
    SelectGame = 0,
    Close = 1,
    ShowMe = 2 // the player wants to be shown the way to more games
};

struct GameSelectionUIResult
{
    GameSelectionUIResultType Type = GameSelectionUIResultType::Close;
    std::optional<Application::GameId> Game{}; // set if `Type` is `SelectGame`
};

// The list of games for an empty room. Games that stand in other rooms follow at the end, dimmed.
class GameSelectionUIHandle final : public Application::UIHandleWithResult<GameSelectionUIResult>
{
public:
    using Games = std::vector<const Application::IGameInfo*>;

    GameSelectionUIHandle(Games availableGames, Games assignedGames, bool forceFirstGame, bool canVisitFriends,
                          Application::IHighlightController& highlights)
        : AvailableGames(std::move(availableGames)),
          AssignedGames(std::move(assignedGames)),
          ForceFirstGame(forceFirstGame),
          CanVisitFriends(canVisitFriends),
          Highlights(highlights)
    {
    }

    std::string_view AddressableKey() const override { return "GameHub/GameSelectionUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const Games AvailableGames;
    const Games AssignedGames;
    const bool ForceFirstGame; // highlights the first game, and lets the player touch nothing else
    const bool CanVisitFriends;
    Application::IHighlightController& Highlights;
};
}
