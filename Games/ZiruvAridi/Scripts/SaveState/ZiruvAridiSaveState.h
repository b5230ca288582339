#pragma once

#include "Engine/Fields/UnknownFields.h"
#include "Games/ZiruvAridi/Scripts/BoostType.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::ZiruvAridi
{
struct ZiruvAridiSaveState
{
    // Indexes, of the world and of the track within it. Whether they exist is seen when a level is set up.
    int CurrentWorld = 0;
    int CurrentLevel = 0;
    bool HasShownTutorial = false; // since the last lost race
    int TotalWonLevelsCount = 0;
    int CurrentLevelAttemptCount = 0; // starts since the last win
    int GliderLevel = 1;
    bool HasUsedBoost = false;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct StartZiruvAridiLevelCommand
{
    void Execute(ZiruvAridiSaveState& record) const;
};

struct WinZiruvAridiLevelCommand
{
    void Execute(ZiruvAridiSaveState& record) const;
};

struct UpdateLevelCommand
{
    int Track = 0;
    int World = 0;

    void Execute(ZiruvAridiSaveState& record) const;
};

struct UseBoostCommand
{
    BoostType Type = BoostType::SpeedBoost; // not saved

    void Execute(ZiruvAridiSaveState& record) const { record.HasUsedBoost = true; }
};

struct SetHasShownTutorialCommand
{
    bool HasShownTutorial = false;

    void Execute(ZiruvAridiSaveState& record) const { record.HasShownTutorial = HasShownTutorial; }
};

// Nothing offers it to players yet.
struct UpgradeGliderCommand
{
    void Execute(ZiruvAridiSaveState& record) const;
};

// The commands do nothing until somebody has asked for it.
const ZiruvAridiSaveState& GetZiruvAridiSaveState(Application::ISaveStateController& saveState);
}
