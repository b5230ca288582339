/*
 * Grants a reward that unlocks a game, and shows what the player got. Loading prepares the
 * fallback, claiming unlocks a game or claims the fallback, and showing presents the outcome.
 * `_unlockedGame` carries the result from the claim to the screen, so the steps must run in the
 * order load, claim, show.
 */
#include "Application/Scripts/GameUnlocking/GameUnlockRewardHandler.h"

#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardUI.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
GameUnlockRewardHandler::GameUnlockRewardHandler(const IGameUnlockRewardConfig& config,
                                                 IGameUnlockingController& gameUnlocking,
                                                 IGameInfoProvider& gameInfoProvider, IUIController& ui,
                                                 IRewardsController& rewards)
    : _config(config), _gameUnlocking(gameUnlocking), _gameInfoProvider(gameInfoProvider), _ui(ui), _rewards(rewards)
{
}

// Loads the fallback even if there is a game to unlock: time, or another reward of the same bundle, may unlock it
// before this reward is claimed.
Task<> GameUnlockRewardHandler::LoadReward(CancellationToken ct)
{
    _fallbackRewardHandler = co_await _rewards.LoadRewardHandler(_config.Fallback(), ct);
}

void GameUnlockRewardHandler::ClaimReward(const std::string& source)
{
    // The comparison is by address: if the controller returns this very config, a game is to be
    // unlocked, and any other object means that the fallback applies. A copy of the config would
    // therefore always lead to the fallback.
    if (&_gameUnlocking.GetEffectiveUnlockFromConfig(_config, /*skipNextGames=*/0) != &_config)
    {
        // Without a loaded handler the player gets nothing, and the claim still ends normally.
        if (_fallbackRewardHandler)
        {
            _fallbackRewardHandler->Claim(source);
        }
    }
    else if (const auto game = _config.SpecificGame())
    {
        _gameUnlocking.UnlockSpecificGame(*game);
        _unlockedGame = game;
    }
    else
    {
        _unlockedGame = _gameUnlocking.UnlockNextGame();
    }
}

// Goes by `_unlockedGame` alone, so a call before the claim would take the path of the fallback.
// The method is no coroutine: it hands on the task of the screen or of the fallback handler, or
// returns an empty one.
Task<> GameUnlockRewardHandler::ShowReward(CancellationToken ct)
{
    if (_unlockedGame)
    {
        if (const IGameInfo* const game = _gameInfoProvider.GetGameInfo(*_unlockedGame))
        {
            return _ui.ShowUI(std::make_shared<GameUnlockRewardUIHandle>(*game), std::move(ct));
        }
        LogError("Unable to get game info for {}", _unlockedGame->ToString());
        return {};
    }
    if (_fallbackRewardHandler)
    {
        return _fallbackRewardHandler->Show(std::move(ct));
    }
    LogWarning("GameUnlockRewardHandler: No valid game available to show unlock when fallback was not specified");
    return {};
}
}
