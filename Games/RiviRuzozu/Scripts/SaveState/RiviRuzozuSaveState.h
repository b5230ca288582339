#pragma once

#include "Engine/Fields/UnknownFields.h"
#include "Games/RiviRuzozu/Scripts/Stats/UpgradeType.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::RiviRuzozu
{
// The level and the attempt as players and analytics count them, from 1.
struct LevelAttempt
{
    int TotalLevelNumber = 1;
    int AttemptNumber = 1;
};

struct RiviRuzozuSaveState
{
    int CurrentLevelIndex = 0;
    int CurrentAttemptIndex = 0; // how often the current level was lost
    int MoveSpeedLevel = 1;
    // How many boosts of each kind the player has ever used.
    int MoveSpeedBoostCount = 0;
    int AttackSpeedBoostCount = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);

    LevelAttempt Attempt() const;
    // The saved level. It may be one that the configuration does not allow, so callers must limit it.
    int GetUpgradeLevel(UpgradeType type) const;
    int GetBoostUsageCount(UpgradeType type) const;
};

struct LevelUpCommand
{
    void Execute(RiviRuzozuSaveState& record) const;
};

struct LevelFailCommand
{
    void Execute(RiviRuzozuSaveState& record) const;
};

struct UpgradeCommand
{
    UpgradeType Type;

    void Execute(RiviRuzozuSaveState& record) const;
};

struct BoostCommand
{
    UpgradeType Type;

    void Execute(RiviRuzozuSaveState& record) const;
};

// Reads the game's saved state, and creates it if there is none. The commands above have no effect before the first
// call.
const RiviRuzozuSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
