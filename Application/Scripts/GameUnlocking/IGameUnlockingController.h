#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"

#include <vector>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class IRewardConfig;

struct GameUnlockRequirement
{
    Application::GameId Game;
    bool Unlocked = false;
    // When the game will open by itself. Empty if it is unlocked, or has nothing to wait for.
    std::optional<UtcTime> UnlockTime;
};

// The price of a locked game, in gems.
struct GameUnlockOffer
{
    Application::GameId Game;
    int UnlockPrice = 0;
};

// Decides which games the player can play, and when the others open.
class IGameUnlockingController
{
public:
    // Raised each time a game is unlocked, even if it was unlocked before.
    virtual Event<GameId>& NewAvailableGame() = 0;

    // Loads the order of the games, unlocks those whose time has come, and from then on each game when its time comes.
    virtual Task<> Setup(CancellationToken ct) = 0;
    virtual std::vector<GameId> GetUnlockedGames() const = 0;
    // The games in the order in which they open. Empty before `Setup`. An order that comes from the remote values may
    // leave out games.
    virtual std::vector<GameUnlockRequirement> GetUnlocks() const = 0;

    // Returns the game, or nothing if all games are unlocked already.
    virtual std::optional<GameId> UnlockNextGame() = 0;
    virtual void UnlockSpecificGame(const GameId& gameId) = 0;
    // The reward that the player will really get: the given one, or its fallback if there is no game to unlock.
    // `skipNextGames` is the number of games that other rewards will unlock before this one.
    virtual const IRewardConfig& GetEffectiveUnlockFromConfig(const IRewardConfig& rewardConfig,
                                                              int skipNextGames) const = 0;

    virtual GameUnlockOffer GenerateGameUnlockOffer(const GameId& gameId) const = 0;
    virtual Task<bool> TryPurchaseGameUnlockOffer(GameUnlockOffer offer, Utils::BreadCrumb source,
                                                  CancellationToken ct) = 0;

protected:
    ~IGameUnlockingController() = default;
};
}
