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

namespace Corvalenta::ZazerOrivuv
{
struct ZazerOrivuvSaveState
{
    int CurrentLevelIndex = 0;
    // How often the current level was started, including the current attempt. Extra lives don't count.
    int AttemptCount = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct IncreaseAttemptCount
{
    void Execute(ZazerOrivuvSaveState& record) const;
};

struct IncreaseZazerOrivuvLevelCommand
{
    void Execute(ZazerOrivuvSaveState& record) const;
};

// Reads the game's saved state, and creates it if there is none. The commands above have no effect before the first
// call.
const ZazerOrivuvSaveState& GetZazerOrivuvSaveState(Application::ISaveStateController& saveState);

// The number that players and analytics see for the level with this index.
int LevelNumber(int levelIndex);
int NextLevelNumber(int levelIndex);
}
