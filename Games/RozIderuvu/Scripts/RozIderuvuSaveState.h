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
    int Attempt = 0; // climbs that have ended, won or lost
    int Level = 0;   // levels finished, at any placement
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

// The commands do nothing until somebody has asked for it.
const RozIderuvuSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
