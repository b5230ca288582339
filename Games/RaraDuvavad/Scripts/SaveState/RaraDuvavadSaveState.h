#pragma once

#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Time/DateTime.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"
#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"
#include "Utils/Values/ShortGuid.h"

#include <optional>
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

namespace Corvalenta::RaraDuvavad
{
// The logs of one tree that lie on the ground.
struct RaraDuvavadSpawnedLogsSaveState
{
    int TreeTypeIndex = 0;
    int Amount = 0;
    UnknownFields Unknown{};

    void Fields(FieldVisitor& visit);
};

// A tree that has been hit. The others are not saved.
struct RaraDuvavadTreeSaveState
{
    int TreeId = 0;
    // 0 or less for a felled tree.
    float RemainingHealth = 0;
    std::optional<RaraDuvavadSpawnedLogsSaveState> Logs{};
    UnknownFields Unknown{};

    void Fields(FieldVisitor& visit);
};

// A pick-up that lies in the level.
struct RaraDuvavadPowerUpSaveState
{
    Utils::ShortGuid Guid;
    float X = 0;
    float Y = 0;
    float Z = 0;
    int TypeIndex = 0; // a `PowerUpType`
    UnknownFields Unknown{};

    Vector3 Position() const { return {X, Y, Z}; }
    void Fields(FieldVisitor& visit);
};

struct RaraDuvavadSaveState
{
    // The values of `CurrentLevelPhase`.
    static constexpr int ChoppingPhase = 0;
    static constexpr int BuildingPhase = 1; // in the town, where the wood is turned into houses
    static constexpr int EditingPhase = 2;  // still in the town, where houses can now only be moved

    int CoinsAmount = 0;
    int CompletedLevelCount = 0;
    // The value of `CompletedLevelCount` when the start of a level was last reported.
    int TrackedLevelCount = 0;
    int CurrentLevelPhase = ChoppingPhase;
    int BuilderWoodAmount = 0; // for the town; each level adds the number of its sold logs when it ends
    // How often all levels have been completed.
    int LevelSeasonIndex = 0;
    int StrengthLevelIndex = 0;
    // The strength level for which the health of the trees is computed.
    int StrengthLevelIndexReference = 0;
    int CapacityLevelIndex = 0;
    int CurrentLevelSoldLogs = 0;
    Lazy<std::vector<RaraDuvavadTreeSaveState>> Trees;
    // The logs that the player carries; the last one is on top.
    Lazy<std::vector<int>> CollectedLogsTreeTypeIndexes;
    DateTime StrengthUpEndDate;
    DateTime SpeedUpEndDate;
    Lazy<std::vector<RaraDuvavadPowerUpSaveState>> SpawnedPowerUps;
    DateTime CurrentLevelStartDate;
    Lazy<Shared::BadgeOfferSaveState> PremiumCurrencyConversionSaveState;
    bool HasUsedFirstForcedBoostToken = false;
    bool HasUsedSecondForcedBoostToken = false;
    bool HasUsedThirdForcedBoostToken = false;
    bool HasSeenMagnetTutorial = false;
    // The town, as written by `SerializeBuildings`.
    std::optional<std::string> SerializedBuilderModeData;
    bool IsLevelRewardPaid = false; // whether the town has paid for the current level
    UnknownFields Unknown;

    // Counts from 1 and goes on through all seasons.
    int LevelNumber() const;
    // Null for a tree that has not been hit.
    const RaraDuvavadTreeSaveState* FindTree(TreeId id) const;
    void Fields(FieldVisitor& visit);
};

// The reference stays valid, and always shows the current state.
const RaraDuvavadSaveState& GetRaraDuvavadSaveState(Application::ISaveStateController& saveState);
}
