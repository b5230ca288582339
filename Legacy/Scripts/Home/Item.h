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

// Something that stands on the plot. It is known by the name of its template; what is seen of it is a node "Model".
class Item : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // When the plot is loaded, and whenever it is placed. With a storage, all boosters choose their targets anew.
    virtual void Initialize();

    const std::string& Name() const { return GetNode().Name(); }
    // What a button copies: nothing of it goes on working there.
    Template<Node> Model() const { return Template<Node>(*GetNode().FindBelow("Model")); }
    float MenuScale() const;

    // In cells, as it is turned now.
    Vector2Int Size() const;
    int RotationIndex() const { return _rotationIndex; }
    // Quarter turns, any number of them. Its node is turned by whoever calls this.
    void SetRotationIndex(int index) { _rotationIndex = (index % 4 + 4) % 4; }
    Vector3 Angles() const { return {0, 90 * _rotationIndex, 0}; }

    // The one with the lowest x and y; null while it is not on the plot.
    Cell* ParentCell() const { return _parentCells.empty() ? nullptr : _parentCells.front().Get(); }
    std::vector<Cell*> ParentCells() const;
    // Leaves the cells that it had.
    void Occupy(const std::vector<Cell*>& cells);

    bool Immovable = false;
    Ref<ResourceStorage> Storage;
    std::string DisplayName;
    std::string Description;
    std::string SceneToLoad; // of the game that it is a souvenir of
    std::string FromGameName;
    std::optional<Material> CustomMenuMaterial;
    Ref<Animator> InteractionAnimator;

private:
    Vector2Int _itemSize{1, 1}; // unturned
    float _menuScale = 0;       // 0: by its size
    int _rotationIndex = 0;
    std::vector<Ref<Cell>> _parentCells;
};

// A trigger by which an item is picked. Before each press it goes to where the bent world shows the item.
class ItemCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    Item* GetItem() const { return _item.Get(); }
    void RestoreOrignalPosition();

private:
    void UpdatePosition();

    Ref<Item> _item;              // left out: the nearest one above
    bool _constantUpdate = false; // also once per second
    Vector3 _offset{0};
};

// Every item that there is.
struct GridPallette
{
    std::vector<Template<Item>> Items;

    void Fields(FieldVisitor& visit);
};
}
