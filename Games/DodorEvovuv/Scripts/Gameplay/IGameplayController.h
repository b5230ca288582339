#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <optional>

namespace Corvalenta::DodorEvovuv
{
enum class GameplayResult
{
    ReadyForReload = 0, // another round follows, in a fresh scene
    ReadyToExit = 1,    // the player has chosen another game
};

struct RoundOutcome
{
    GameplayResult Result = GameplayResult::ReadyForReload;
    std::optional<Application::GameId> NextGame{};
};

// Plays one round in the scene that has just been loaded.
class IGameplayController
{
public:
    // Returns when the level, the first runner and the screens have been set up. The screens close at the end of the
    // round at the latest.
    virtual Task<> SetupGame(CancellationToken ct) = 0;
    // Lasts from the wait for the first touch to the last result screen. The player can choose another game only during
    // this time.
    virtual Task<RoundOutcome> RunGame(CancellationToken ct) = 0;
    // The game's own coins. Nothing in the game calls this.
    virtual const ReadOnlyProperty<int>& GameCurrency() const = 0;

protected:
    ~IGameplayController() = default;
};
}
