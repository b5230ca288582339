#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RiruRazadav
{
class Block;
class Farm;
class Island;
class RiruRazadavCharacter;
class RiruRazadavEngine;
struct RiruRazadavGameSettings;

// Knows all villagers of the island, who of them wears the player's hat, and where they may farm.
class Village final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    RiruRazadavEngine& GetEngine() const { return *_engine; }
    const RiruRazadavGameSettings& Settings() const;
    int Population() const { return static_cast<int>(_characters.size()); }

    // Creates a villager, who walks from `pos` to `nextPos` and then acts on his own.
    RiruRazadavCharacter& CreateCharacter(Vector3 pos, Vector3 nextPos, bool lookAtNextPos);
    void RemoveCharacter(RiruRazadavCharacter& character);
    // Gives a copy of the hat to the oldest villager, or to the first one who comes if there is none yet.
    void SetHat(const Template<Node>& hat);

    // The farm for a villager who stands at this position. If there is free land but no farm yet, one is planted. Null
    // if he can't work here.
    Farm* RequestFarm(Vector3 position);
    // Returns the nearest free land, measured without z, and reserves it for a villager. Null if there is none. All
    // reservations end when a farm is planted.
    Block* GetClosestFarmableBlock(Vector3 start);
    Block* GetClosestWalkableBlock(Vector3 start) const;

    Event<> PopulationChanged;
    Event<> FarmAmountChanged; // raised when a farm is planted, and when it ends with its harvest

private:
    void SetHatToVillager();
    bool IsFarmland(const Block& block) const;

    Ref<RiruRazadavEngine> _engine;
    Ref<Island> _island;
    Template<RiruRazadavCharacter> _characterTemplate;
    Template<Farm> _farmTemplate;

    std::vector<Ref<RiruRazadavCharacter>> _characters; // in the order in which they came
    std::vector<Ref<Block>> _reservedFarmingBlocks;
    Ref<Node> _hat;
};
}
