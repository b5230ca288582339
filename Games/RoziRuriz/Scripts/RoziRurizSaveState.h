#pragma once

#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::RoziRuriz
{
struct RoziRurizSaveState
{
    // The number of matches that have ended, whether won, lost or quit.
    int Attempt = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct IncreaseRoziRurizLevelCommand
{
    int Coins = 0; // always 0, because matches pay no coins

    void Execute(RoziRurizSaveState& record) const;
};

// Reads the game's saved state, and creates it if there is none. The command above has no effect before the first call.
const RoziRurizSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
