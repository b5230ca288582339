/*
 * Holds the id of a visited game until the command is executed on the save state.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct SetGameVisitedCommand
{
    GameId Game;
    void Execute(ApplicationSaveState& state) const;
};
}
