#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class NavigationSurface;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
class BoosterBehaviour;
class ConversionCounter;
class CustomerCounter;
class IPileHandler;
class ItemProvider;
class PileOfThings;

// The piles, stations and spots of the scene that the economy works with.
class EconomyEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Finds all stations, built or not, and connects their piles to the handler.
    void Setup(IPileHandler& handler);
    void SetupPiles(const std::map<std::string, int>& pileCounts);
    // Updates the walkable floor. Must be called whenever something has been built.
    void UpdateWays();

    const std::vector<ItemProvider*>& Grills() const { return _grills; }
    const std::vector<ConversionCounter*>& ConversionCounters() const { return _conversionCounters; }
    // Null if the scene has no counter for these goods.
    CustomerCounter* CounterSelling(CarryableItemType goods) const;
    PileOfThings& InitialMoneyPile() const { return *_initialMoneyPile; }
    Vector3 StartSpawnPoint(bool isInside) const;

    // `index` is that of a spot on which a power-up can lie.
    bool HasBoostLocation(int index) const { return index >= 0 && index < std::ssize(_boosterSpawnPoints); }
    BoosterBehaviour& SpawnBooster(const std::string& type, int index);

private:
    Ref<PileOfThings> _initialMoneyPile;
    std::map<std::string, Template<BoosterBehaviour>> _boosters; // by type
    std::vector<Vector3> _boosterSpawnPoints;
    Ref<Node> _gameStartSpawnPoint;
    Ref<Node> _insideSpawnPoint;
    Ref<NavigationSurface> _floor;

    std::vector<ItemProvider*> _grills;
    std::vector<CustomerCounter*> _counters;
    std::vector<ConversionCounter*> _conversionCounters;
};
}
