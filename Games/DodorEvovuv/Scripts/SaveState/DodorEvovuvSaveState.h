#pragma once

#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::DodorEvovuv
{
// How often each of the squad's two upgrades has been bought.
struct Attributes
{
    int DamageLevel = 0;
    int FireRateLevel = 0;

    void Fields(FieldVisitor& visit);
};

// All progress in this game. Keys that the program does not know are dropped.
struct DodorEvovuvData
{
    Attributes BaseAttributes;
    int LevelIndex = 0; // index of the level that is played next, from 0
    int IngameCurrency = 0;
    int StartedRuns = 0;
    int CurrentLevelAttempts = 0; // includes the run in progress
    int CompletedRuns = 0;
    std::vector<std::string> Vars; // names of all flags that are set; the game itself sets none

    void Fields(FieldVisitor& visit);

    bool IsFirstStart() const { return StartedRuns == 0; }
    bool IsFirstRun() const { return CompletedRuns == 0; }
    // The level that is played next, counted from 1 as players and reports do.
    int LevelNumber() const;

    bool HasFlag(const std::string& name) const;
    void SetFlag(const std::string& name, bool isSet);

    std::string ToString() const;
};

struct DodorEvovuvSaveState
{
    Lazy<DodorEvovuv::DodorEvovuvData> DodorEvovuvData;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

// Reads the game's saved state, and creates it if there is none. The commands below have no effect before the first
// call.
const DodorEvovuvSaveState& GetDodorEvovuvSaveState(Application::ISaveStateController& saveState);

struct EnsureInitializedDodorEvovuvSaveStateCommand
{
    void Execute(DodorEvovuvSaveState& record) const;
};

struct StartRunSaveStateCommand
{
    void Execute(DodorEvovuvSaveState& record) const;
};

struct IncreaseCurrentDodorEvovuvLevelCommand
{
    void Execute(DodorEvovuvSaveState& record) const;
};

struct IncreaseFirePowerCommand
{
    void Execute(DodorEvovuvSaveState& record) const;
};

struct IncreaseFireRateCommand
{
    void Execute(DodorEvovuvSaveState& record) const;
};

struct SetGameCurrencyCommand
{
    int Amount = 0;

    void Execute(DodorEvovuvSaveState& record) const;
};

// For developers: adds 1,000 coins.
struct AddCoinsCommand
{
    void Execute(DodorEvovuvSaveState& record) const;
};

// Replaces all progress in this game. The game itself never does this.
struct VomitWholeRunCommand
{
    DodorEvovuvData RunData;

    void Execute(DodorEvovuvSaveState& record) const;
};
}
