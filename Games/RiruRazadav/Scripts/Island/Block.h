#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta::Shared
{
class ITown;
class TownHouse;
}

namespace Corvalenta::RiruRazadav
{
class Farm;
class RiruRazadavCharacter;
class Village;

// A cell of the island: a piece of land, which may carry a farm, or a storey of a house, which brings a villager. The
// visible part is its `TownHouse`, which may wobble. The colliders of the block's body are beside that node and keep
// their size, because fingers and the navigation surface need them.
class Block final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `Place` and `SetUp` must be called before the next `Island::Refresh`.
    void Place(const Shared::ITown& town, Vector3Int cell, int typeIndex);
    void SetUp(Village& village);
    // Removes the block's villager and its farm, makes the block untouchable at once, and lets it shrink away.
    void RemoveBlock();

    int TypeIndex() const { return _typeIndex; }
    Vector3Int Coordinates() const;
    Vector3Int CellAbove() const { return Coordinates() + Vector3Int(0, 1, 0); }
    bool IsLand() const { return Coordinates().y == 0; }
    // Whether this is land with nothing built on it, as of the last `Island::Refresh`.
    bool IsOpenLand() const;
    // The middle of the upper face.
    Vector3 Top() const;
    Shared::TownHouse& House() const { return *_house; }

    // Whether no building stands next to this land. This is kept up to date only if the game's settings keep farms away
    // from buildings, and otherwise has no meaning.
    bool CanFarm() const { return _canFarm; }
    void SetCanFarm(bool canFarm);
    void RemoveFarm();

    void Punch(Vector3 strength, double seconds);

    // The color of the button that chooses this type.
    Color UIColor = Color::White;
    Ref<Farm> MyFarm;

private:
    void BringVillager();

    Ref<Shared::TownHouse> _house;
    Ref<Node> _landBody;
    Ref<Node> _storeyBody;
    Ref<Node> _farmSpot;

    int _typeIndex = 0;
    bool _canFarm = false;
    Ref<Village> _village;
    Ref<RiruRazadavCharacter> _myVillager;
    TweenSlot _punch;
};
}
