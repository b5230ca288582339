#pragma once

#include "Application/Scripts/SaveState/SaveState.h"

#include <memory>

namespace Corvalenta::Application
{
class ApplicationSaveState;
class GameId;

// Read access for those who must not cause the application's record to be read.
class ISaveStateProvider
{
public:
    // Null until somebody has asked for the record.
    virtual const ApplicationSaveState* GetCurrentStateAsOption() const = 0;

    // Read or created where nobody has asked for it yet. Null if the game's record is of another type.
    template <class TSaveState>
    const TSaveState* GetCurrentStateAsOption(const GameId& gameId)
    {
        return dynamic_cast<const TSaveState*>(
            &GetGameState(gameId, []() -> std::unique_ptr<GameSaveState> { return std::make_unique<TSaveState>(); }));
    }

protected:
    using GameStateMaker = std::unique_ptr<GameSaveState> (*)();

    ~ISaveStateProvider() = default;

    // The record as it is known, of whatever type; otherwise the one that `make` gives, with what the game's file says.
    virtual const GameSaveState& GetGameState(const GameId& gameId, GameStateMaker make) = 0;
};
}
