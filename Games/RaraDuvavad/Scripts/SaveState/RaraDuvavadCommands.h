/*
 * Defines the changes that can be made to the game's save, each as a small value carrying its data
 * and an Execute method. Callers fill in a command and pass it to ModifyState, while the rest of
 * the game reads the record as const. Execute is const, so a command alters the record and never
 * itself.
 */
#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Time/DateTime.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"
#include "Utils/Values/ShortGuid.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
struct SetTreeHealthRaraDuvavadCommand
{
    TreeId Tree;
    float RemainingHealth = 0;

    void Execute(RaraDuvavadSaveState& record) const;
};

struct SpawnLogRaraDuvavadCommand
{
    TreeId Tree;
    TreeType Type;

    void Execute(RaraDuvavadSaveState& record) const;
};

struct CollectLogRaraDuvavadCommand
{
    TreeId Tree;
    TreeType Type;

    void Execute(RaraDuvavadSaveState& record) const;
};

struct SpawnPowerUpRaraDuvavadCommand
{
    Utils::ShortGuid Guid;
    Vector3 Position{0};
    PowerUpType Type{};

    void Execute(RaraDuvavadSaveState& record) const;
};

struct RemovePowerUpRaraDuvavadCommand
{
    Utils::ShortGuid Guid;

    void Execute(RaraDuvavadSaveState& record) const;
};

struct UpdateTrackedLevelRaraDuvavadCommand
{
    // Supplied by the caller, so Execute doesn't depend on a clock.
    DateTime UtcNow;

    void Execute(RaraDuvavadSaveState& record) const;
};

// Adds wood each time it runs, so the caller has to check the phase first, as BookLevel does.
struct EnterBuildingModeCommand
{
    void Execute(RaraDuvavadSaveState& record) const;
};

struct StoreBuilderModeDataCommand
{
    std::vector<BuilderModeBuildingData> Data;
    int WoodAmount = 0; // what is left after paying for them

    void Execute(RaraDuvavadSaveState& record) const;
};

struct CompleteBuildingModeCommand
{
    void Execute(RaraDuvavadSaveState& record) const;
};

struct CompleteRaraDuvavadLevelCommand
{
    // GameFlow fills these two flags by position. Swapping them would still compile but exchange
    // their effects.
    bool IsIncreasingSeasonIndex = false;
    bool IsUpdatingReferenceStrength = false;

    void Execute(RaraDuvavadSaveState& record) const;
};

// The flag is a template argument, so each alias below is a type of its own without data. It can
// only set a flag, not clear it.
template <bool RaraDuvavadSaveState::* Mark>
struct MarkCommand
{
    void Execute(RaraDuvavadSaveState& record) const { record.*Mark = true; }
};

using MarkFirstForcedBoostTokenUsedCommand = MarkCommand<&RaraDuvavadSaveState::HasUsedFirstForcedBoostToken>;
using MarkSecondForcedBoostTokenUsedCommand = MarkCommand<&RaraDuvavadSaveState::HasUsedSecondForcedBoostToken>;
using MarkThirdForcedBoostTokenUsedCommand = MarkCommand<&RaraDuvavadSaveState::HasUsedThirdForcedBoostToken>;
using MarkMagnetTutorialAsSeenCommand = MarkCommand<&RaraDuvavadSaveState::HasSeenMagnetTutorial>;
}
