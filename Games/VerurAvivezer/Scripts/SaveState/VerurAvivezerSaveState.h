#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <optional>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
// A card that the player owns.
struct CardInventoryData
{
    int CardIndex = 0;
    int LevelIndex = 0;
    // The number of spare copies. Upgrades use them up.
    int Amount = 0;

    bool operator==(const CardInventoryData&) const = default;
};

struct VerurAvivezerSaveState
{
    // Positions within the triple that `CardData` has for each card.
    static constexpr int INDEX = 0;
    static constexpr int LEVEL = 1;
    static constexpr int COUNT = 2;
    static constexpr int CardSize = 3;

    int UnlockedEnemyAgeIndex = 0;  // the last age whose enemy the player may fight
    int UnlockedPlayerAgeIndex = 0; // the age that the player is in
    int GameCurrency = 0;
    int CurrentAgeFoodUpgradeIndex = 0;
    int CurrentAgeHealthUpgradeIndex = 0;
    int CurrentAgeCompletedBattlesCount = 0;
    bool HasSecondUnit = false;
    bool HasThirdUnit = false;
    // Three numbers for each owned card, in the order in which the player first got them.
    Lazy<std::vector<int>> CardData;
    int CurrentSummoningLevelIndex = 0;
    int CurrentSummoningProgress = 0; // cards summoned at this level
    int TotalBattlesCompletedCount = 0;
    // Not used, but part of the file format. Whether that tutorial is shown depends on the number of battles.
    bool HasSeenUnitSpawnTutorial = false;
    bool HasSeenUpgradeFoodProductionTutorial = false;
    bool HasSeenUpgradeHealthTutorial = false;
    bool HasSeenSummonCardsTutorial = false;
    bool HasSeenUpgradeCardsTutorial = false;
    bool HasSeenEvolutionTeaseTutorial = false;
    bool HasSeenEvolutionPurchaseTutorial = false;
    bool HasSeenAirdropTutorial = false;
    UnknownFields Unknown;

    // Ignores an incomplete triple at the end.
    std::vector<CardInventoryData> Cards() const;
    std::optional<CardInventoryData> FindCard(int cardIndex) const;

    void Fields(FieldVisitor& visit);
};

// The reference is valid until the application ends.
const VerurAvivezerSaveState& GetVerurAvivezerSaveState(ISaveStateController& saveState);
}
