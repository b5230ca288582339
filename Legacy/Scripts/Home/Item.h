#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::Legacy::Home
{
class Cell;
class ResourceStorage;

// An object on the plot. The name of its template is its id. Its visible part must be a node "Model".
class Item : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Called when the plot has been loaded and each time the item is placed. An item with a storage lets all boosters
    // choose their targets again.
    virtual void Initialize();

    const std::string& Name() const { return GetNode().Name(); }
    // The part that buttons show a copy of. It must not contain anything that runs by itself.
    Template<Node> Model() const { return Template<Node>(*GetNode().FindBelow("Model")); }
    float MenuScale() const;

    // In cells, with the current rotation.
    Vector2Int Size() const;
    int RotationIndex() const { return _rotationIndex; }
    // `index` counts quarter turns and may be any number. The caller has to rotate the node.
    void SetRotationIndex(int index) { _rotationIndex = (index % 4 + 4) % 4; }
    Vector3 Angles() const { return {0, 90 * _rotationIndex, 0}; }

    // The cell with the lowest x and y that the item covers. Null while the item is not on the plot.
    Cell* ParentCell() const { return _parentCells.empty() ? nullptr : _parentCells.front().Get(); }
    std::vector<Cell*> ParentCells() const;
    // Puts the item on `cells`, and frees the cells that it covered before.
    void Occupy(const std::vector<Cell*>& cells);

    bool Immovable = false;
    Ref<ResourceStorage> Storage; // null if the item produces no resources
    std::string DisplayName;
    std::string Description;
    std::string SceneToLoad; // scene of the game from which this item is a souvenir
    std::string FromGameName;
    std::optional<Material> CustomMenuMaterial; // for the item's model on its button in the inventory bar
    Ref<Animator> InteractionAnimator;          // for items that the player can switch on and off

private:
    Vector2Int _itemSize{1, 1}; // in cells, without rotation
    float _menuScale = 0;       // 0: depends on the item's size
    int _rotationIndex = 0;
    std::vector<Ref<Cell>> _parentCells;
};

// A trigger for picking an item. At each press it moves to where the bent world shows the item, before the pressed item
// is looked for.
class ItemCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    Item* GetItem() const { return _item.Get(); }
    void RestoreOrignalPosition();

private:
    void UpdatePosition();

    Ref<Item> _item;              // if missing, the nearest item above this node is used
    bool _constantUpdate = false; // true: also moves once per second
    Vector3 _offset{0};           // from this node to the item
};

// A list of all kinds of items.
struct GridPallette
{
    std::vector<Template<Item>> Items;

    void Fields(FieldVisitor& visit);
};
}
