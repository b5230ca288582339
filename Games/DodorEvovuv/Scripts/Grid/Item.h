#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class ClipPlayer;
}

// The parts of a `GridManager`. The references between cells and items are kept up to date only by its methods.
namespace Corvalenta::DodorEvovuv
{
class Cell;

// Something that can stand on cells.
class Item : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `MoveDown` and `CheckChild` are for items that react when their stack changes. There are none, and nothing calls
    // these methods.
    virtual void MoveDown(std::optional<Vector3> position = {}) {}
    virtual void CheckChild() {}

    Ref<Cell> parentCell;
    // All cells that the item covers. As long as an item has not been dragged, this list may be empty, and only
    // `parentCell` says where the item is.
    std::vector<Ref<Cell>> parentCells;
    Ref<Item> parentItem;      // the item below in a stack
    Vector2Int itemSize{1, 1}; // in cells
    bool immovable = false;
    bool stackable = false; // further items can be put on top, each one unit higher
};

// An item without rules of its own.
class CharacterItem final : public Item
{
};

// The tile of a cell, which is visible while an item is dragged.
class Ground final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Appear();
    void Disappear();

    Ref<Node> graphic;
    Ref<ClipPlayer> anim;
};

class Cell final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Vector3Int coordinates{0};
    Ref<Ground> ground;
    Ref<Item> item;               // the lowest item of a stack
    std::vector<Ref<Item>> items; // items that were created on this cell, the lowest first
    bool locked = false;          // accepts no dragged item
    std::string unlockID;         // for the grid's owner, who decides when the cell is unlocked
};

struct GridPallette
{
    std::vector<Template<Item>> Items;

    void Fields(FieldVisitor& visit);
};
}
