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

// A cell of the island: land, which may carry a farm, or a storey, which brings a villager. Its `TownHouse` is what is
// seen, and wobbles; the colliders lie beside that and keep their size, for fingers and for the villagers' ways.
class Block final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Both before its first dressing.
    void Place(const Shared::ITown& town, Vector3Int cell, int typeIndex);
    void SetUp(Village& village);
    // Gives up its villager and its farm, can no longer be touched or walked on, and shrinks away.
    void RemoveBlock();

    int TypeIndex() const { return _typeIndex; }
    Vector3Int Coordinates() const;
    Vector3Int CellAbove() const { return Coordinates() + Vector3Int(0, 1, 0); }
    bool IsLand() const { return Coordinates().y == 0; }
    // Land with nothing on it, as of the last dressing.
    bool IsOpenLand() const;
    // The middle of its upper face.
    Vector3 Top() const;
    Shared::TownHouse& House() const { return *_house; }

    // Counts only where farms keep away from buildings.
    bool CanFarm() const { return _canFarm; }
    void SetCanFarm(bool canFarm);
    void RemoveFarm();

    void Punch(Vector3 strength, double seconds);

    // Of its type's button.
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
