/*
 * Defines the game's saved progress, how it is read and written, and the commands that change it.
 * Each command reaches the data through `Edit` on the lazily held `DodorEvovuvData`, while readers
 * get a const state from `GetDodorEvovuvSaveState`. Counters are raised through one saturating
 * helper, so that a huge value cannot overflow into a negative one.
 */
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/DodorEvovuv/Scripts/DodorEvovuvConstants.h"
#include "Utils/Options/Contains.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
using Utils::AddSaturated;
using Utils::SavedCount;

namespace
{
constexpr int CheatCoins = 1000;

void Increase(int& count, int by = 1)
{
    // Stops at the largest int: a count that is already there stays unchanged.
    count = AddSaturated(count, by);
}
}

FIELDS(Attributes, As<SavedCount>(DamageLevel), As<SavedCount>(FireRateLevel))
FIELDS(DodorEvovuvSaveState, DodorEvovuvData, Unknown)

void DodorEvovuvData::Fields(FieldVisitor& visit)
{
    LIST_FIELDS(DodorEvovuvData, AlwaysWritten(BaseAttributes), As<SavedCount>(LevelIndex),
                As<SavedCount>(IngameCurrency), As<SavedCount>(StartedRuns), As<SavedCount>(CurrentLevelAttempts),
                As<SavedCount>(CompletedRuns), AlwaysWritten(Vars));
    // These two are written only for people who read the file. Their values are ignored when the file is loaded.
    bool isFirstStart = IsFirstStart();
    // Both flags are derived from the run counters, so the visitor gets local copies and whatever
    // it stores in them is lost.
    bool isFirstRun = IsFirstRun();
    visit("IsFirstStart", isFirstStart);
    visit("IsFirstRun", isFirstRun);
}

int DodorEvovuvData::LevelNumber() const
{
    // Saturates too, so the largest possible index does not wrap to a negative level number.
    return AddSaturated(LevelIndex, 1);
}

bool DodorEvovuvData::HasFlag(const std::string& name) const
{
    return Utils::Contains(Vars, name);
}

void DodorEvovuvData::SetFlag(const std::string& name, bool isSet)
{
    if (!isSet)
    {
        // Removes all entries with this name, so duplicates from a loaded file disappear as well.
        std::erase(Vars, name);
    }
    else if (!HasFlag(name))
    {
        // Added only if absent, so setting a flag twice leaves one entry.
        Vars.push_back(name);
    }
}

std::string DodorEvovuvData::ToString() const
{
    // Prints the index, which counts from 0: a player on level 5 appears here as "Level: 4".
    return fmt::format("Damage: {0}, Fire Rate: {1}, Level: {2}", BaseAttributes.DamageLevel,
                       BaseAttributes.FireRateLevel, LevelIndex);
}

const DodorEvovuvSaveState& GetDodorEvovuvSaveState(Application::ISaveStateController& saveState)
{
    return saveState.GetCurrentState<DodorEvovuvSaveState>(DodorEvovuvConstants::GAME_ID);
}

void EnsureInitializedDodorEvovuvSaveStateCommand::Execute(DodorEvovuvSaveState& record) const
{
    // Changes no value; calling `Edit` is the whole effect.
    record.DodorEvovuvData.Edit();
}

void StartRunSaveStateCommand::Execute(DodorEvovuvSaveState& record) const
{
    DodorEvovuvData& data = record.DodorEvovuvData.Edit();
    // `StartedRuns` counts over the whole game, while `CurrentLevelAttempts` goes back to 0 with
    // each completed level. With 7 and 2 before the call, they are 8 and 3 after it.
    Increase(data.StartedRuns);
    Increase(data.CurrentLevelAttempts);
}

void IncreaseCurrentDodorEvovuvLevelCommand::Execute(DodorEvovuvSaveState& record) const
{
    // Completing level index 3 after three attempts leaves index 4, no attempts, and one more
    // completed run. `StartedRuns` is untouched, because the run was counted when it started.
    DodorEvovuvData& data = record.DodorEvovuvData.Edit();
    Increase(data.LevelIndex);
    data.CurrentLevelAttempts = 0;
    Increase(data.CompletedRuns);
}

void IncreaseFirePowerCommand::Execute(DodorEvovuvSaveState& record) const
{
    Increase(record.DodorEvovuvData.Edit().BaseAttributes.DamageLevel);
}

void IncreaseFireRateCommand::Execute(DodorEvovuvSaveState& record) const
{
    Increase(record.DodorEvovuvData.Edit().BaseAttributes.FireRateLevel);
}

void SetGameCurrencyCommand::Execute(DodorEvovuvSaveState& record) const
{
    // Overwrites the balance instead of adding to it, and takes the amount as it is.
    record.DodorEvovuvData.Edit().IngameCurrency = Amount;
}

void AddCoinsCommand::Execute(DodorEvovuvSaveState& record) const
{
    Increase(record.DodorEvovuvData.Edit().IngameCurrency, CheatCoins);
}

void VomitWholeRunCommand::Execute(DodorEvovuvSaveState& record) const
{
    // Copies the whole structure, including upgrades and flags. `Unknown` lies outside it and is
    // kept.
    record.DodorEvovuvData.Edit() = RunData;
}
}
