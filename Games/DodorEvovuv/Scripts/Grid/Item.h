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

// What a `GridManager` is made of. Only its operations keep the references between cells and items.
namespace Corvalenta::DodorEvovuv
{
class Cell;

// Something that can stand on cells.
class Item : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // For kinds of items that settle when their stack changes; a plain one does not.
    virtual void MoveDown(std::optional<Vector3> position = {}) {}
    virtual void CheckChild() {}

    Ref<Cell> parentCell;
    std::vector<Ref<Cell>> parentCells; // all that it covers
    Ref<Item> parentItem;               // below it in a stack
    Vector2Int itemSize{1, 1};          // in cells
    bool immovable = false;
    bool stackable = false; // further items go on top of it
};

class CharacterItem final : public Item
{
};

// The tile of a cell, which shows while an item is dragged.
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
    Ref<Item> item;               // the lowest of a stack
    std::vector<Ref<Item>> items; // those that were made here, the lowest first
    bool locked = false;          // takes no dragged item
    std::string unlockID;
};

struct GridPallette
{
    std::vector<Template<Item>> Items;

    void Fields(FieldVisitor& visit);
};
}
