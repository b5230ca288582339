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

namespace Corvalenta::RozIderuvu
{
struct RozIderuvuSaveState
{
    int Attempt = 0; // number of climbs that have ended, won or lost
    int Level = 0;   // number of finished levels, whatever the player's placement
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct IncreaseRozIderuvuAttemptCommand
{
    void Execute(RozIderuvuSaveState& record) const;
};

struct IncreaseRozIderuvuLevelCommand
{
    void Execute(RozIderuvuSaveState& record) const;
};

// Reads the game's saved state, and creates it if there is none. The commands above have no effect before the first
// call.
const RozIderuvuSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
