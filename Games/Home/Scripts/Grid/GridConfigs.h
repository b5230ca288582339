#pragma once

#include "Application/Scripts/Items/ItemId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::Home
{
// What the plot needs to know about an item. The asset is found by two labels: "GridItemConfig" and the item's id.
class GridItemConfig
{
public:
    void Fields(FieldVisitor& visit);

    Application::ItemId Id() const { return Application::ItemId{_id}; }
    GridSize Size() const { return {_size.x, _size.y, _size.z}; }
    bool CanBeMoved() const { return _canBeMoved; }
    bool CanBeStored() const { return _canBeStored; }
    // The item's plain model, with the components that it needs at home.
    const Template<Node>& Prefab() const { return _prefab; }

private:
    std::string _id;
    Vector3Int _size{1};
    bool _canBeMoved = true;
    bool _canBeStored = true;
    Template<Node> _prefab;
};

// An item that the player gets together with a section.
class GridSectionPresetItemConfig
{
public:
    void Fields(FieldVisitor& visit);

    Application::ItemId Id() const { return Application::ItemId{_id}; }
    GridPosition Position() const { return {_position.x, _position.y, _position.z}; }
    GridRotation Rotation() const { return _rotation; }

private:
    std::string _id;
    Vector3Int _position{0};
    GridRotation _rotation = GridRotation::North;
};

// A rectangle of land that the player can buy.
class GridSectionConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& Id() const { return _id; }
    bool IsAlwaysUnlocked() const { return _isAlwaysUnlocked; }
    int UnlockWithSoftCurrencyCost() const { return _unlockWithSoftCurrencyCost; }
    GridBox Area() const { return {{_position.x, _position.y, _position.z}, {_size.x, _size.y, _size.z}}; }
    std::vector<GridPosition> GridPositions() const { return Area().Cells(); }
    // The section is offered once any of these sections is unlocked.
    const std::vector<std::string>& AppearRequirementIds() const { return _appearRequirementIds; }
    const std::vector<GridSectionPresetItemConfig>& PresetItems() const { return _presetItems; }

private:
    std::string _id;
    bool _isAlwaysUnlocked = false;
    int _unlockWithSoftCurrencyCost = 0;
    Vector3Int _position{0};
    Vector3Int _size{12, 1, 12};
    std::vector<std::string> _appearRequirementIds;
    std::vector<GridSectionPresetItemConfig> _presetItems;
};

// The asset "Home/GridSections".
struct GridSectionsConfig
{
    std::vector<GridSectionConfig> Sections;

    void Fields(FieldVisitor& visit);
};

// Loads each item's configuration once, and keeps it until Home ends.
class GridItemConfigLoader final : public Service
{
public:
    // Null if the item has no configuration, or a broken one.
    Task<const GridItemConfig*> LoadGridItemConfig(Application::ItemId itemId, CancellationToken ct);

private:
    std::map<std::string, Asset<GridItemConfig>> _configCache;
};
}
