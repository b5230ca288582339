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

// The island's people: who is there, who wears the player's hat, and where they may farm.
class Village final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    RiruRazadavEngine& GetEngine() const { return *_engine; }
    const RiruRazadavGameSettings& Settings() const;
    int Population() const { return static_cast<int>(_characters.size()); }

    // He takes a second to get to `nextPos`, and lives his own life from there.
    RiruRazadavCharacter& CreateCharacter(Vector3 pos, Vector3 nextPos, bool lookAtNextPos);
    void RemoveCharacter(RiruRazadavCharacter& character);
    // The oldest villager wears a copy of it, now or as soon as there is one.
    void SetHat(const Template<Node>& hat);

    // The farm on which somebody who stands there may work, planted if need be; null if there is none for him.
    Farm* RequestFarm(Vector3 position);
    // Free land that nobody has been sent to since the last planting; null if there is none. It is then reserved.
    Block* GetClosestFarmableBlock(Vector3 start);
    Block* GetClosestWalkableBlock(Vector3 start) const;

    Event<> PopulationChanged;
    Event<> FarmPlanted;

private:
    void SetHatToVillager();
    bool IsFarmland(const Block& block) const;

    Ref<RiruRazadavEngine> _engine;
    Ref<Island> _island;
    Template<RiruRazadavCharacter> _characterTemplate;
    Template<Farm> _farmTemplate;

    std::vector<Ref<RiruRazadavCharacter>> _characters; // the oldest first
    std::vector<Ref<Block>> _reservedFarmingBlocks;
    Ref<Node> _hat;
};
}
