/*
 * Works out which games are open, when the locked ones open by themselves and what it costs to
 * open one early. `GetUnlocks` builds its list anew at each call, from the loaded configurations,
 * the saved state and the clock, and the next game and the prices are taken from that list.
 * Unlocks are written to the saved state as `UnlockGameCommand`. `Initialize` has to run before
 * `Setup`, because its subscription to that command raises `NewAvailableGame`, and `Setup` may
 * already unlock games.
 */
#pragma once

#include "Application/Scripts/GameUnlocking/GameUnlockOrderConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockTriggersConfig.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
class GameUnlockConfigLoader;
class GameUnlockRewardHandler;
class IGameUnlockRewardConfig;
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class ITimeController;

class GameUnlockingController final : public Service,
                                      public IGameUnlockingController,
                                      public IRewardsController::IHandlerProvider,
                                      public IInitializable,
                                      public IDisposable
{
public:
    using HandlerFactory = Factory<GameUnlockRewardHandler, const IGameUnlockRewardConfig&>;

    GameUnlockingController(ISaveStateController& saveState, GameUnlockConfigLoader& configs, HandlerFactory& handlers,
                            IGameInfoProvider& gameInfoProvider, IRewardsController& rewards,
                            IShopConnectedPremiumCurrencyController& premiumCurrency, ITimeController& time);

    void Initialize() override;
    void Dispose() override { _registration.End(); }

    Event<GameId>& NewAvailableGame() override { return _newAvailableGame; }
    Task<> Setup(CancellationToken ct) override;
    std::vector<GameId> GetUnlockedGames() const override;
    std::vector<GameUnlockRequirement> GetUnlocks() const override;
    std::optional<GameId> UnlockNextGame() override;
    void UnlockSpecificGame(const GameId& gameId) override;
    const IRewardConfig& GetEffectiveUnlockFromConfig(const IRewardConfig& rewardConfig,
                                                      int skipNextGames) const override;
    GameUnlockOffer GenerateGameUnlockOffer(const GameId& gameId) const override;
    Task<bool> TryPurchaseGameUnlockOffer(GameUnlockOffer offer, Utils::BreadCrumb source,
                                          CancellationToken ct) override;

    Owned<RewardHandler> GetHandler(const IRewardConfig& rewardConfig) override;

private:
    /* `index` is the place in the list of `GetUnlocks`, counted from 0 with the starting game
       included. The wait counts from the first session: 2 hours after a start at 10:00 gives
       12:00. While no first session is saved, it counts from the current time, so the result moves
       on with each call. */
    std::optional<UtcTime> GetUnlockTimeForGameUnlockIndex(int index) const;
    bool IsDue(const GameUnlockRequirement& requirement) const;
    Task<> NotifyAboutTimedUnlocks(CancellationToken ct);
    /* Counts only locked games: if A is open and B, C and D are locked, `skipNextGames` = 1 gives
       C. */
    std::optional<GameUnlockRequirement> GetNextGame(int skipNextGames = 0) const;
    /* The game need not be part of the unlock order, but the order must be loaded. */
    bool CanBeWon(const GameId& gameId) const;
    /* Half a gem for each minute left, rounded up to a whole gem and then to a multiple of 5: 61
       minutes give 30.5, then 31, then 35. A game without an unlock time, or outside the list,
       costs 0. */
    int GetUnlockPriceForGame(const GameId& gameId) const;

    ISaveStateController& _saveState;
    GameUnlockConfigLoader& _configs;
    HandlerFactory& _handlers;
    IGameInfoProvider& _gameInfoProvider;
    IRewardsController& _rewards;
    IShopConnectedPremiumCurrencyController& _premiumCurrency;
    ITimeController& _time;

    std::optional<GameUnlockOrderConfig> _unlockOrderConfig;
    std::optional<GameUnlockTriggersConfig> _unlockTriggersConfig;
    Event<GameId> _newAvailableGame;
    /* Keeps this object registered as a provider of reward handlers, from `Initialize` until
       `Dispose`. */
    Utils::Scope _registration;
};
}
