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
// As players and reports count, from 1.
struct LevelAttempt
{
    int TotalLevelNumber = 1;
    int AttemptNumber = 1;
};

struct RiviRuzozuSaveState
{
    int CurrentLevelIndex = 0;
    int CurrentAttemptIndex = 0; // how often that level was lost
    int MoveSpeedLevel = 1;
    // How many were ever used.
    int MoveSpeedBoostCount = 0;
    int AttackSpeedBoostCount = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);

    LevelAttempt Attempt() const;
    // As it is saved: the record does not know the highest level.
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

// The commands do nothing until somebody has asked for it.
const RiviRuzozuSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
