/*
 * Commands that note one-time steps of a new player. Each takes the first-time record, which is a
 * part of the application's record, so subscribers to either of the two hear of it. Most only set
 * a flag and never clear it. Repeating one leaves the flag as it is, but still counts as done,
 * marks the record as modified and notifies the subscribers.
 */
#pragma once

#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"

namespace Corvalenta::Application
{
struct MarkChestSlotTutorialSeenCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSeenChestSlotTutorial = true; }
};

struct MarkItemTutorialSeenCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSeenItemTutorial = true; }
};

struct MarkSecondChestSeenCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSeenSecondChest = true; }
};

struct MarkGameHubSeenCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSeenGameHub = true; }
};

struct MarkGameHubFirstPhaseSeenCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSeenGameHubFirstPhase = true; }
};

struct MarkGameHubSecondPhaseSeenCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSeenGameHubSecondPhase = true; }
};

struct SecondPortalEntranceCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.SecondPortalEntranceDone = true; }
};

struct SetSpentSoftCurrencyOnAnyGridSectionCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasSpentSoftCurrencyOnAnyGridSection = true; }
};

struct SetBuiltAnyGridSectionAtHomeCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.HasBuiltAnyGridSectionAtHome = true; }
};

struct SetBuiltEnoughGridSectionAtHomeToAccessGamesCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const
    {
        record.HasBuiltEnoughGridSectionAtHomeToAccessGames = true;
    }
};

struct SetBuiltEnoughGridSectionAtHomeToAccessTheHouseCommand
{
    void Execute(FirstTimeUserExperienceSaveState& record) const
    {
        record.HasBuiltEnoughGridSectionAtHomeToAccessTheHouse = true;
    }
};

// Unlike the flags above, this one copies the value it was given, so running it with the default
// false clears the flag again.
struct FirstHatEquipSaveCommand
{
    bool FirstEquipDone = false;
    void Execute(FirstTimeUserExperienceSaveState& record) const { record.FirstHatEquipDone = FirstEquipDone; }
};

// Does nothing if the player's first game is known already.
struct SaveFirstGameCommandIfEmpty
{
    std::string FirstGame;
    void Execute(FirstTimeUserExperienceSaveState& record) const
    {
        // A missing name and an empty one both count as not known yet. If an empty name is stored,
        // a later command can therefore still replace it.
        if (record.FirstGame.value_or("").empty())
        {
            // Once a name that is not empty is stored, further commands leave it alone, though
            // they still report success because nothing is returned here.
            record.FirstGame = FirstGame;
        }
    }
};
}
