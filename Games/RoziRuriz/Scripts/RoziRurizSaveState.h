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

// Must have been called once before the command above has any effect.
const RoziRurizSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
