#include "Application/Scripts/GameUnlocking/GameUnlockingController.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockConfigLoader.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardHandler.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingCommands.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Flows.h"
#include "Utils/Options/Contains.h"
#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/LevelScaling.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr double PricePerMinute = 0.5; // in gems, for the time that the player does not have to wait
constexpr int PriceStep = 5;
}

GameUnlockingController::GameUnlockingController(ISaveStateController& saveState, GameUnlockConfigLoader& configs,
                                                 HandlerFactory& handlers, IGameInfoProvider& gameInfoProvider,
                                                 IRewardsController& rewards,
                                                 IShopConnectedPremiumCurrencyController& premiumCurrency,
                                                 ITimeController& time)
    : _saveState(saveState),
      _configs(configs),
      _handlers(handlers),
      _gameInfoProvider(gameInfoProvider),
      _rewards(rewards),
      _premiumCurrency(premiumCurrency),
      _time(time)
{
}

void GameUnlockingController::Initialize()
{
    _registration = _rewards.RegisterRewardHandlerProvider(*this);
    _saveState.SubscribeToChanges<UnlockGameCommand>(this, [this](const UnlockGameCommand& command)
                                                     { _newAvailableGame.Raise(command.Game); });
}

Task<> GameUnlockingController::Setup(CancellationToken ct)
{
    auto order = _configs.GetUnlockOrderConfig(ct);
    auto triggers = _configs.GetUnlockTriggersConfig(ct);
    std::tie(_unlockOrderConfig, _unlockTriggersConfig) = co_await WhenAll(std::move(order), std::move(triggers));

    // A game without an unlock time is due at once. Games that are unlocked already have none either:
    // `NewAvailableGame` is raised for them again at each start.
    for (const GameUnlockRequirement& requirement : GetUnlocks())
    {
        if (IsDue(requirement))
        {
            UnlockSpecificGame(requirement.Game);
        }
    }
    NotifyAboutTimedUnlocks(ct).Forget();
}

// Unlocks games when their time has come. They open in their order: a game whose time has come still waits for those
// before it.
Task<> GameUnlockingController::NotifyAboutTimedUnlocks(CancellationToken ct)
{
    while (const auto next = GetNextGame())
    {
        if (IsDue(*next))
        {
            UnlockSpecificGame(next->Game);
        }
        co_await Delay(1, TimeBase::Unscaled);
    }
}

bool GameUnlockingController::IsDue(const GameUnlockRequirement& requirement) const
{
    return !requirement.UnlockTime || *requirement.UnlockTime <= _time.UtcNow();
}

std::vector<GameId> GameUnlockingController::GetUnlockedGames() const
{
    return _saveState.GetCurrentState().GetUnlockedGames();
}

std::vector<GameUnlockRequirement> GameUnlockingController::GetUnlocks() const
{
    std::vector<GameUnlockRequirement> unlocks;
    if (!_unlockOrderConfig)
    {
        return unlocks;
    }
    std::vector<GameId> order = _unlockOrderConfig->UnlockOrder;
    if (const auto start = GetStartingGame(_saveState.GetCurrentState());
        start && _gameInfoProvider.GetGameInfo(*start))
    {
        unlocks.push_back({.Game = *start, .Unlocked = true});
        // The game with which the player began takes the first place. It is removed from its own place in the order. If
        // the order does not contain it, it replaces the order's first game.
        std::ranges::stable_partition(order, [&](const GameId& game) { return game == *start; });
        if (!order.empty())
        {
            order.erase(order.begin());
        }
    }
    const std::vector<GameId> unlockedGames = GetUnlockedGames();
    for (const GameId& game : order)
    {
        const bool isUnlocked = Utils::Contains(unlockedGames, game);
        const int position = static_cast<int>(unlocks.size());
        unlocks.push_back({game, isUnlocked, isUnlocked ? std::nullopt : GetUnlockTimeForGameUnlockIndex(position)});
    }
    return unlocks;
}

std::optional<UtcTime> GameUnlockingController::GetUnlockTimeForGameUnlockIndex(int index) const
{
    const auto wait = _unlockTriggersConfig ? _unlockTriggersConfig->TimeUntilUnlock(index) : std::nullopt;
    if (!wait)
    {
        return std::nullopt;
    }
    return _saveState.GetCurrentState().FirstSessionStartTime.value_or(_time.UtcNow()) + *wait;
}

std::optional<GameUnlockRequirement> GameUnlockingController::GetNextGame(int skipNextGames) const
{
    for (const GameUnlockRequirement& requirement : GetUnlocks())
    {
        if (!requirement.Unlocked && skipNextGames-- <= 0)
        {
            return requirement;
        }
    }
    return std::nullopt;
}

std::optional<GameId> GameUnlockingController::UnlockNextGame()
{
    const auto next = GetNextGame();
    if (!next)
    {
        return std::nullopt;
    }
    // The unlocked game must not be written to the file at once. The command that marks the reward as claimed comes
    // later, and if only the first of the two were saved, the player would get the reward again.
    UnlockSpecificGame(next->Game);
    return next->Game;
}

void GameUnlockingController::UnlockSpecificGame(const GameId& gameId)
{
    _saveState.ModifyState(UnlockGameCommand{gameId});
}

const IRewardConfig& GameUnlockingController::GetEffectiveUnlockFromConfig(const IRewardConfig& rewardConfig,
                                                                           int skipNextGames) const
{
    const auto* const unlock = dynamic_cast<const IGameUnlockRewardConfig*>(&rewardConfig);
    if (!unlock)
    {
        return rewardConfig;
    }
    const std::optional<GameId> game = unlock->SpecificGame();
    const bool givesGame = game ? CanBeWon(*game) : GetNextGame(skipNextGames).has_value();
    return givesGame ? rewardConfig : unlock->Fallback();
}

bool GameUnlockingController::CanBeWon(const GameId& gameId) const
{
    return _unlockOrderConfig && _gameInfoProvider.GetGameInfo(gameId) && !Utils::Contains(GetUnlockedGames(), gameId);
}

Owned<RewardHandler> GameUnlockingController::GetHandler(const IRewardConfig& rewardConfig)
{
    const auto* const unlock = dynamic_cast<const IGameUnlockRewardConfig*>(&rewardConfig);
    return unlock ? Owned<RewardHandler>(_handlers.Create(*unlock)) : Owned<RewardHandler>();
}

int GameUnlockingController::GetUnlockPriceForGame(const GameId& gameId) const
{
    const std::vector<GameUnlockRequirement> unlocks = GetUnlocks();
    const auto requirement = std::ranges::find(unlocks, gameId, &GameUnlockRequirement::Game);
    if (requirement == unlocks.end() || !requirement->UnlockTime)
    {
        return 0;
    }
    const TimeSpan remaining = std::max(TimeSpan(), *requirement->UnlockTime - _time.UtcNow());
    return Utils::CeilToNextMultiple(CeilToInt(remaining.TotalMinutes() * PricePerMinute), PriceStep);
}

GameUnlockOffer GameUnlockingController::GenerateGameUnlockOffer(const GameId& gameId) const
{
    return {gameId, GetUnlockPriceForGame(gameId)};
}

Task<bool> GameUnlockingController::TryPurchaseGameUnlockOffer(GameUnlockOffer offer, Utils::BreadCrumb source,
                                                               CancellationToken ct)
{
    if (offer.UnlockPrice < 0)
    {
        co_return false;
    }
    // If the game's time came while the offer was open, it is free now.
    if (offer.UnlockPrice == 0 || GetUnlockPriceForGame(offer.Game) == 0)
    {
        UnlockSpecificGame(offer.Game);
        co_return true;
    }
    co_return co_await _premiumCurrency.TrySpend(offer.UnlockPrice, source, {UnlockGameCommand{offer.Game}}, ct);
}
}
