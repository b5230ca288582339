#pragma once

#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Math/Vector.h"
#include "Games/ZiviVevuzer/Scripts/Resources/ResourceType.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::ZiviVevuzer
{
// One saved block of the town.
struct ZiviVevuzerBlockData
{
    Vector3Int Coordinates{0};
    std::string Name;

    void Fields(FieldVisitor& visit);
    bool operator==(const ZiviVevuzerBlockData&) const = default;
};

// Timers, stores and the villagers' work are not saved. If a damaged file holds a negative number, it counts as 0, for
// commands too.
struct ZiviVevuzerSaveState
{
    Lazy<std::map<int, int>> Resources; // by identifier
    Lazy<std::vector<ZiviVevuzerBlockData>> Blocks;
    Lazy<std::map<std::string, int>> BuildingLevels; // by the kind's name
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
    int ResourceCountFor(const ResourceType& type) const;
    std::map<std::string, int> GetBuildingLevels() const;
};

struct AddResourceSaveStateCommand
{
    ResourceType ResourceToAdd;
    int Amount = 0;

    void Execute(ZiviVevuzerSaveState& record) const;
};

// Changes nothing and returns false if the player has less than `Amount`, or has never had the resource.
struct SubstractResourceSaveStateCommand
{
    ResourceType ResourceToSubstract;
    int Amount = 0;

    bool Execute(ZiviVevuzerSaveState& record) const;
};

struct IncreaseBuildingLevelCommand
{
    std::string BuildingId;

    void Execute(ZiviVevuzerSaveState& record) const;
};

struct StoreBlockDataCommand
{
    std::vector<ZiviVevuzerBlockData> Data;

    void Execute(ZiviVevuzerSaveState& record) const { record.Blocks.Edit() = Data; }
};

// Reads the game's saved state, and creates it if there is none. The commands above have no effect before the first
// call.
const ZiviVevuzerSaveState& GetZiviVevuzerSaveState(Application::ISaveStateController& saveState);
}
