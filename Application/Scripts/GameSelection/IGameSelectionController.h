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

// The games that the player can choose from.
class IGameSelectionController
{
public:
    // The player wants to play this one; the running game ends itself, or else the shell ends it.
    virtual Event<GameId>& NextGameRequested() = 0;

    virtual bool ShouldShowForcedSecondGameTutorial() const = 0;
    virtual bool ShouldShowGameSelectionTutorial() const = 0;
    // There is more than one game to choose from.
    virtual bool IsGameSelectionAvailable() const = 0;
    virtual const ReadOnlyProperty<bool>& IsGameSelectionLocked() const = 0;
    virtual bool IsPlayingPromotedGame() const = 0;

    virtual Task<> Setup(CancellationToken ct) = 0;
    // The game whose card led to "Play", or else `currentGame`.
    virtual Task<std::optional<GameId>> ShowGameSelectionUI(GameId currentGame, Utils::BreadCrumb source,
                                                            std::function<void()> onShowComplete, bool isClosingAllowed,
                                                            std::optional<std::string> gameFeatureId,
                                                            CancellationToken ct) = 0;
    virtual Task<> TryShowGameCrossPromotionUI(GameId currentGame, CancellationToken ct) = 0;
    virtual bool HasNewPromotedGames() const = 0;
    virtual void UpdateGameSelectionLockedState() = 0;

    // Told to analytics when the next game starts.
    virtual void SchedulePromotedGamePath(std::string path) = 0;
    virtual void LockInCurrentPromotedGamePath() = 0;

    virtual Utils::Scope RegisterGameFeatureProvider(IGameSelectionGameFeatureProvider& provider) = 0;

    // Closes the open selection.
    virtual void ContinueCurrentGame() = 0;
    // Shows the open selection again after another tab has hidden it.
    virtual void ForceUnhiddenFlag() = 0;

protected:
    ~IGameSelectionController() = default;
};
}
