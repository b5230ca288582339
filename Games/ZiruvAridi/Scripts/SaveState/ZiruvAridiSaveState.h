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
    // Indices of the world and of the track within it. They are checked when a level is set up.
    int CurrentWorld = 0;
    int CurrentLevel = 0;
    bool HasShownTutorial = false; // false again after each lost race
    int TotalWonLevelsCount = 0;
    int CurrentLevelAttemptCount = 0; // number of starts since the last won race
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
    BoostType Type = BoostType::SpeedBoost; // not saved: there is only one flag for all boosts

    void Execute(ZiruvAridiSaveState& record) const { record.HasUsedBoost = true; }
};

struct SetHasShownTutorialCommand
{
    bool HasShownTutorial = false;

    void Execute(ZiruvAridiSaveState& record) const { record.HasShownTutorial = HasShownTutorial; }
};

// Not used yet: players cannot upgrade the glider.
struct UpgradeGliderCommand
{
    void Execute(ZiruvAridiSaveState& record) const;
};

// Reads the game's saved state, and creates it if there is none. The commands above have no effect before the first
// call.
const ZiruvAridiSaveState& GetZiruvAridiSaveState(Application::ISaveStateController& saveState);
}
