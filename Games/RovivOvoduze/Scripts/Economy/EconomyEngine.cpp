/*
 * Gives the economy services access to the things placed in the scene: piles, grills, counters and
 * spawn points. `Setup` connects the providers and sinks to the pile handler and gathers the lists
 * once, so it must run before grills or counters are asked for. `SetupPiles` then restores the
 * saved counts.
 */
#include "Games/RovivOvoduze/Scripts/Economy/EconomyEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoosterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Utils/Options/Sequences.h"

namespace Corvalenta::RovivOvoduze
{
COMPONENT(EconomyEngine, Component, _initialMoneyPile, _boosters, _boosterSpawnPoints, _gameStartSpawnPoint,
          _insideSpawnPoint, _floor)

void EconomyEngine::Setup(IPileHandler& handler)
{
    for (auto* provider : FindAllInScenes<PileOfThingsProvider>(Search::All))
    {
        provider->Setup(handler);
    }
    for (auto* sink : FindAllInScenes<ItemSink>(Search::All))
    {
        sink->Setup(handler);
    }
    // Grills that are not yet active have to be in this list too, as it is not gathered again;
    // `ProduceBurgers` skips them until they are.
    _grills = FindAllInScenes<ItemProvider>(Search::All);
    std::erase_if(_grills, [](const ItemProvider* provider)
                  { return provider->ProvidedItemType() != CarryableItemType::Burger; });
    _counters = FindAllInScenes<CustomerCounter>(Search::All);
    _conversionCounters = FindAllInScenes<ConversionCounter>(Search::All);
}

void EconomyEngine::SetupPiles(const std::map<std::string, int>& pileCounts)
{
    for (PileOfThings* pile : FindAllInScenes<PileOfThings>(Search::All))
    {
        // A pile that the record does not know keeps the count it has in the scene. A saved count
        // replaces the present one and is not added to it.
        if (const auto saved = pileCounts.find(pile->Id()); saved != pileCounts.end())
        {
            pile->SetTo(saved->second);
        }
    }
}

void EconomyEngine::UpdateWays()
{
    _floor->RequestRebuild();
}

CustomerCounter* EconomyEngine::CounterSelling(CarryableItemType goods) const
{
    // If several counters sell the same goods, the first in the list is used.
    return Utils::FirstAsOption(_counters,
                                [&](const CustomerCounter* counter) { return counter->SoldGoodsType() == goods; });
}

Vector3 EconomyEngine::StartSpawnPoint(bool isInside) const
{
    return (isInside ? _insideSpawnPoint : _gameStartSpawnPoint)->Position();
}

BoosterBehaviour& EconomyEngine::SpawnBooster(const std::string& type, int index)
{
    // Both lookups use `at`, so an unknown type or an index out of range throws instead of
    // spawning something wrong.
    return _boosters.at(type).Instantiate(GetNode(), {_boosterSpawnPoints.at(index)});
}
}
