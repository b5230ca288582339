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
    // How often that level has been started, the start in progress included. Extra lives do not count.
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

// The commands do nothing until somebody has asked for it.
const ZazerOrivuvSaveState& GetZazerOrivuvSaveState(Application::ISaveStateController& saveState);

// What players and reports call the level of that index.
int LevelNumber(int levelIndex);
int NextLevelNumber(int levelIndex);
}
