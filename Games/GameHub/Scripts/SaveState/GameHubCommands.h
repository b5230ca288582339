/*
 * Describes changes to the saved record as small values, each with the data that its `Execute`
 * writes. Controllers hand them to the save state, or to the soft currency together with a
 * payment. The commands for tutorials and messages only ever set their flag to true, so running
 * one twice changes nothing more.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"

namespace Corvalenta::GameHub
{
// All commands but the first do nothing for a room without a record.

struct StartBuildRoomCommand
{
    int RoomIndex = 0;
    UtcTime UnlockEndTime;
    TimeSpan UnlockDuration;

    void Execute(GameHubSaveState& record) const;
};

// Does not compare the end of the build with the clock; the caller decides when the room may open.
struct CompleteBuildRoomCommand
{
    int RoomIndex = 0;

    void Execute(GameHubSaveState& record) const;
};

struct SkipBuildRoomTimerCommand
{
    int RoomIndex = 0;
    // Taken off the saved end: 30 minutes turn 12:10 into 11:40.
    TimeSpan Amount;

    void Execute(GameHubSaveState& record) const;
};

struct AssignGameToRoomCommand
{
    int RoomIndex = 0;
    // Replaces the game that was there. An id without a value leaves the old one in place.
    Application::GameId Game;

    void Execute(GameHubSaveState& record) const;
};

// The record itself remains, so the room stays bought.
struct RemoveGameFromRoomCommand
{
    int RoomIndex = 0;

    void Execute(GameHubSaveState& record) const;
};

struct AddCurrencyToVisitorBankStackCommand
{
    int Amount = 0;

    void Execute(GameHubSaveState& record) const;
};

// Empties the stack without reporting what it held, so a caller who needs the amount must read it
// first.
struct CollectCurrencyFromVisitorBankStackCommand
{
    void Execute(GameHubSaveState& record) const { record.VisitorBankStack = 0; }
};

struct MarkFirstRoomAssignmentTutorialAsSeenCommand
{
    void Execute(GameHubSaveState& record) const { record.HasSeenFirstRoomAssignmentTutorial = true; }
};

struct MarkFirstGamePlayTutorialAsSeenCommand
{
    void Execute(GameHubSaveState& record) const { record.HasSeenFirstGamePlayTutorial = true; }
};

struct MarkSecondChestTutorialAsSeenCommand
{
    void Execute(GameHubSaveState& record) const { record.HasSeenSecondChestTutorial = true; }
};

struct MarkSecondRoomAssignmentTutorialAsSeenCommand
{
    void Execute(GameHubSaveState& record) const { record.HasSeenSecondRoomAssignmentTutorial = true; }
};

struct MarkSecondGameAssignedOnceCommand
{
    void Execute(GameHubSaveState& record) const { record.HasAssignedASecondGameOnce = true; }
};

struct MarkTutorialCompleteMessageAsSeenCommand
{
    void Execute(GameHubSaveState& record) const { record.HasSeenTutorialCompleteMessage = true; }
};
}
