/*
 * Lets the code of game selection report events without knowing how they are named or sent. Most
 * methods belong to a sequence that begins with an open event and goes on with what the player
 * did. The interface doesn't enforce these sequences, so callers must keep to them.
 */
#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class GameId;

// Reports what players do when they choose a game. In the methods' names, "Popup" means the list of all games as well
// as the page of a single game. `currentGameId` is the game that is running.
class IGameSelectionAnalyticsController
{
public:
    // The first two are for `FirstGameChoiceUIHandle`, which no feature shows. Nothing calls them.
    virtual void SendFirstGameChoiceOpen(const GameId& gameA, const GameId& gameB) = 0;
    // `chosenGame` stands alone, without a hint whether it was `gameA` or `gameB`.
    virtual void SendFirstGameChoiceClose(const GameId& chosenGame) = 0;
    // Both games have the same type, so the compiler doesn't notice if they are swapped. The event
    // would then report the selected game as the running one.
    virtual void SendGameSelectionPopupOpen(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                            const GameId& selectedGameId) = 0;
    virtual void SendGameSelectionPopupClose(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                             const GameId& selectedGameId) = 0;
    virtual void SendGameSelectionPopupSelect(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                              const GameId& selectedGameId) = 0;
    virtual void SendGameSelectionPopupPlay(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                            const GameId& selectedGameId) = 0;
    // Has no selected game, unlike the other popup methods.
    virtual void SendGameSelectionPopupContinue(const Utils::BreadCrumb& source, const GameId& currentGameId) = 0;
    // Sent once a game to promote has been found and recorded, just before the popup is shown.
    virtual void SendGameSelectionCrossPromotionOpen(const GameId& currentGameId,
                                                     const GameId& crossPromotedGameId) = 0;
    // Sent for every result of the popup other than trying the new game.
    virtual void SendGameSelectionCrossPromotionClose(const GameId& currentGameId,
                                                      const GameId& crossPromotedGameId) = 0;
    // Sent instead of the close event, not in addition to it, when the player wants to try the
    // promoted game.
    virtual void SendGameSelectionCrossPromotionSelect(const GameId& currentGameId, const GameId& selectedGameId) = 0;
    // Liking and unliking are separate events, as are adding and removing a favourite, so callers
    // must pick the one that fits the new state.
    virtual void SendGameUnliked(const GameId& gameId) = 0;
    virtual void SendGameLiked(const GameId& gameId) = 0;
    virtual void SendGameUnfavourited(const GameId& gameId) = 0;
    virtual void SendGameFavourited(const GameId& gameId) = 0;
    virtual void SendGameShared(const GameId& gameId) = 0;
    virtual void SendGameSelectionLockedGameOpen(const GameId& lockedGameId, TimeSpan remainingTime, int unlockCost,
                                                 const Utils::BreadCrumb& source) = 0;
    // `didPurchaseUnlock` tells a purchase from leaving without one. The remaining arguments have
    // the same meaning as in the open event.
    virtual void SendGameSelectionLockedGameClose(const GameId& lockedGameId, bool didPurchaseUnlock,
                                                  TimeSpan remainingTime, int unlockCost,
                                                  const Utils::BreadCrumb& source) = 0;

protected:
    ~IGameSelectionAnalyticsController() = default;
};
}
