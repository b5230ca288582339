#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

#include <optional>

namespace Corvalenta::DodorEvovuv
{
enum class GameplayResult
{
    ReadyForReload = 0,
    ReadyToExit = 1, // the player has chosen another game
};

struct RoundOutcome
{
    GameplayResult Result = GameplayResult::ReadyForReload;
    std::optional<Application::GameId> NextGame{};
};

// One round, in the scene that has just been loaded.
class IGameplayController
{
public:
    // Done when level, first runner and screens are there. The screens end with the round, or with `ct`.
    virtual Task<> SetupGame(CancellationToken ct) = 0;
    // From the wait for the first touch to the last result screen. Another game is heard only meanwhile.
    virtual Task<RoundOutcome> RunGame(CancellationToken ct) = 0;
    virtual const ReadOnlyProperty<int>& GameCurrency() const = 0;

protected:
    ~IGameplayController() = default;
};
}
