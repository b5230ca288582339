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
// What the plot needs to know of an item. It has the labels "GridItemConfig" and the item's id.
class GridItemConfig
{
public:
    void Fields(FieldVisitor& visit);

    Application::ItemId Id() const { return Application::ItemId{_id}; }
    GridSize Size() const { return {_size.x, _size.y, _size.z}; }
    bool CanBeMoved() const { return _canBeMoved; }
    bool CanBeStored() const { return _canBeStored; }
    // The item's plain model, with what it does at home.
    const Template<Node>& Prefab() const { return _prefab; }

private:
    std::string _id;
    Vector3Int _size{1};
    bool _canBeMoved = true;
    bool _canBeStored = true;
    Template<Node> _prefab;
};

// An item that comes with a section.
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

// A rectangle of land that can be bought.
class GridSectionConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& Id() const { return _id; }
    bool IsAlwaysUnlocked() const { return _isAlwaysUnlocked; }
    int UnlockWithSoftCurrencyCost() const { return _unlockWithSoftCurrencyCost; }
    GridBox Area() const { return {{_position.x, _position.y, _position.z}, {_size.x, _size.y, _size.z}}; }
    std::vector<GridPosition> GridPositions() const { return Area().Cells(); }
    // It is offered once any of these is open.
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

// "Home/GridSections".
struct GridSectionsConfig
{
    std::vector<GridSectionConfig> Sections;

    void Fields(FieldVisitor& visit);
};

// Loads the configuration of each item once, and keeps it for the visit.
class GridItemConfigLoader final : public Service
{
public:
    // Null for an item that has none, or a broken one.
    Task<const GridItemConfig*> LoadGridItemConfig(Application::ItemId itemId, CancellationToken ct);

private:
    std::map<std::string, Asset<GridItemConfig>> _configCache;
};
}
