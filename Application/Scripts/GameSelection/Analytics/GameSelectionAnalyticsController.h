/*
 * Declares the service that sends the events of game selection through a single analytics
 * controller. Apart from the reference to that controller it has no state, so the methods can be
 * called in any order and don't affect each other.
 */
#pragma once

#include "Application/Scripts/GameSelection/Analytics/IGameSelectionAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

/* Callers use this class through its interface, whose destructor is protected. It therefore can't
   be deleted through a pointer to the interface, and its lifetime has to be managed as this type
   or as a `Service`. */
class GameSelectionAnalyticsController final : public Service, public IGameSelectionAnalyticsController
{
public:
    /* Only the reference is stored, so the analytics controller must outlive this service. */
    explicit GameSelectionAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendFirstGameChoiceOpen(const GameId& gameA, const GameId& gameB) override;
    void SendFirstGameChoiceClose(const GameId& chosenGame) override;
    void SendGameSelectionPopupOpen(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                    const GameId& selectedGameId) override;
    void SendGameSelectionPopupClose(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                     const GameId& selectedGameId) override;
    void SendGameSelectionPopupSelect(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                      const GameId& selectedGameId) override;
    void SendGameSelectionPopupPlay(const Utils::BreadCrumb& source, const GameId& currentGameId,
                                    const GameId& selectedGameId) override;
    void SendGameSelectionPopupContinue(const Utils::BreadCrumb& source, const GameId& currentGameId) override;
    /* `GameCrossPromotion` calls these three: the first before it shows its popup, and then one of
       the other two, depending on the result. */
    void SendGameSelectionCrossPromotionOpen(const GameId& currentGameId, const GameId& crossPromotedGameId) override;
    void SendGameSelectionCrossPromotionClose(const GameId& currentGameId, const GameId& crossPromotedGameId) override;
    void SendGameSelectionCrossPromotionSelect(const GameId& currentGameId, const GameId& selectedGameId) override;
    void SendGameUnliked(const GameId& gameId) override;
    void SendGameLiked(const GameId& gameId) override;
    void SendGameUnfavourited(const GameId& gameId) override;
    void SendGameFavourited(const GameId& gameId) override;
    void SendGameShared(const GameId& gameId) override;
    void SendGameSelectionLockedGameOpen(const GameId& lockedGameId, TimeSpan remainingTime, int unlockCost,
                                         const Utils::BreadCrumb& source) override;
    /* A close event repeats the time, the cost and the source, so it can be read without its open
       event. */
    void SendGameSelectionLockedGameClose(const GameId& lockedGameId, bool didPurchaseUnlock, TimeSpan remainingTime,
                                          int unlockCost, const Utils::BreadCrumb& source) override;

private:
    IAnalyticsController& _analytics;
};
}
