#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

#include <functional>
#include <string>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class GameId;
class IGameSelectionGameFeatureProvider;

// Lets the player choose a game, and suggests promoted ones.
class IGameSelectionController
{
public:
    // Raised when the player wants to play a game. If that is another than the running one, the running game may end
    // itself; if it does not, the shell ends it.
    virtual Event<GameId>& NextGameRequested() = 0;

    // Both tutorials lead to the list of games, from the levels of the star pass in `GameSelectionConfig` on. The first
    // is for players who have never started a game from the list, and are playing neither a promoted game nor one that
    // was named on the command line; the second for those who have never opened the list.
    virtual bool ShouldShowForcedSecondGameTutorial() const = 0;
    virtual bool ShouldShowGameSelectionTutorial() const = 0;
    // True if there is more than one game. Locked games count, too.
    virtual bool IsGameSelectionAvailable() const = 0;
    // False at first. Only `UpdateGameSelectionLockedState` changes it.
    virtual const ReadOnlyProperty<bool>& IsGameSelectionLocked() const = 0;
    virtual bool IsPlayingPromotedGame() const = 0;

    virtual Task<> Setup(CancellationToken ct) = 0;
    // Shows the list of games. Returns the game whose card the player tapped before "Play", or else `currentGame`. The
    // game to start may be another one, because a game's page can turn to another game: `NextGameRequested` names it.
    // `gameFeatureId` has no effect.
    virtual Task<std::optional<GameId>> ShowGameSelectionUI(GameId currentGame, Utils::BreadCrumb source,
                                                            std::function<void()> onShowComplete, bool isClosingAllowed,
                                                            std::optional<std::string> gameFeatureId,
                                                            CancellationToken ct) = 0;
    virtual Task<> TryShowGameCrossPromotionUI(GameId currentGame, CancellationToken ct) = 0;
    virtual bool HasNewPromotedGames() const = 0;
    virtual void UpdateGameSelectionLockedState() = 0;

    // Remembers how the player came to a promoted game. `LockInCurrentPromotedGamePath` reports it when the next game
    // starts.
    virtual void SchedulePromotedGamePath(std::string path) = 0;
    virtual void LockInCurrentPromotedGamePath() = 0;

    virtual Utils::Scope RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider& provider) = 0;

    // Closes the list of games.
    virtual void ContinueCurrentGame() = 0;
    // Shows the list of games again after another tab of the bottom bar has hidden it.
    virtual void ForceUnhiddenFlag() = 0;

protected:
    ~IGameSelectionController() = default;
};
}
