/*
 * Ties items to the cells they cover and to the colliders that pick them. `Occupy` keeps both
 * sides of that link in step, the item's list of cells and the `Occupant` of each cell, and
 * `Initialize` finds the boosters through those occupants. Colliders subscribe to the
 * `GridManager` when they start, so its instance must exist by then.
 */
#include "Legacy/Scripts/Home/Item.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Tasks/Flows.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/Resources.h"
#include "Legacy/Scripts/World/MatchCurvedPosition.h"

#include <algorithm>

namespace Corvalenta::Legacy::Home
{
COMPONENT(Item, Component, _itemSize, Immovable, Optional(Storage), DisplayName, Description, SceneToLoad, FromGameName,
          _menuScale, CustomMenuMaterial, Optional(InteractionAnimator))
COMPONENT(ItemCollider, Component, Optional(_item), _constantUpdate)
FIELDS(GridPallette, Items)
REGISTER(GridPallette)

void Item::Initialize()
{
    if (!Storage)
    {
        return;
    }
    // A booster is reached once for each cell it covers, so its `Initialize` must bear repetition:
    // one of 2 by 2 cells gets four calls.
    for (const Ref<Cell>& cell : GridManager::Instance()->Cells())
    {
        if (auto* booster = dynamic_cast<ResourceBooster*>(cell->Occupant.Get()))
        {
            booster->Initialize();
        }
    }
}

float Item::MenuScale() const
{
    constexpr float cellsAtFullSize = 4; // smaller items are enlarged, larger ones reduced
    // An item of 2 by 1 cells gets 4 / 2 = 2, one of 4 by 2 cells gets 4 / 8 = 0.5.
    return _menuScale > 0 ? _menuScale : cellsAtFullSize / static_cast<float>(_itemSize.x * _itemSize.y);
}

Vector2Int Item::Size() const
{
    return _rotationIndex % 2 == 0 ? _itemSize : Vector2Int(_itemSize.y, _itemSize.x);
}

std::vector<Cell*> Item::ParentCells() const
{
    std::vector<Cell*> cells;
    std::ranges::transform(_parentCells, std::back_inserter(cells), &Ref<Cell>::Get);
    std::erase(cells, nullptr);
    return cells;
}

void Item::Occupy(const std::vector<Cell*>& cells)
{
    // The old cells are freed before the new ones are set, otherwise a cell in both lists would
    // end up empty. A cell that another item has taken in the meantime keeps that item.
    for (Cell* cell : ParentCells())
    {
        if (cell->Occupant == this)
        {
            cell->Occupant = nullptr;
        }
    }
    _parentCells.assign(cells.begin(), cells.end());
    for (Cell* cell : cells)
    {
        cell->Occupant = *this;
    }
}

void ItemCollider::OnStart()
{
    if (!_item)
    {
        _item = GetNode().GetAbove<Item>(Search::All);
    }
    // Measured once, before `UpdatePosition` first moves this node. Later the difference would
    // include the bend of the world.
    _offset = _item->GetNode().Position() - GetNode().Position();
    GridManager::Instance()->TapDown.Subscribe(this, &ItemCollider::UpdatePosition);
    if (_constantUpdate)
    {
        constexpr double secondsBetweenUpdates = 1;
        Repeat(*this, secondsBetweenUpdates, -1, [this] { UpdatePosition(); });
    }
}

void ItemCollider::UpdatePosition()
{
    GetNode().SetPosition(MatchCurvedPosition::GetCurvedPosition(_item->GetNode().Position() - _offset));
}

void ItemCollider::RestoreOrignalPosition()
{
    GetNode().SetPosition(_item->GetNode().Position() - _offset);
}
}
