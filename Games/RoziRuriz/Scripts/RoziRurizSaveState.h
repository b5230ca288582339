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
    // How many matches have ended: won, lost or quit.
    int Attempt = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct IncreaseRoziRurizLevelCommand
{
    int Coins = 0; // matches pay none

    void Execute(RoziRurizSaveState& record) const;
};

// The command does nothing until somebody has asked for it.
const RoziRurizSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
