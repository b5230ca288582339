#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZiviVevuzer/Scripts/Resources/ResourceType.h"

#include <optional>

namespace Corvalenta
{
class Animator;
}

namespace Corvalenta::ZiviVevuzer
{
class ZiviVevuzerBlock;
class ZiviVevuzerBuildingUI;
class ZiviVevuzerEngine;
class ZiviVevuzerVillager;

// The production of a generator, on the same node as its `ZiviVevuzerBlock`. It makes batch after batch, and stores
// them until the player collects them. Each batch first waits for room in the store, then for a villager, then for the
// resource that it consumes.
class BlockProduction final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The getters down to `GetProductionCostIcon` also work on a template, for a kind that is not built yet. An icon's
    // name is empty if there is no such resource.
    float ResourceGenerationTime() const { return _resourceGenerationTime; } // not used so far
    int VillagersNeeded() const { return _villagersNeeded; }
    std::string GetProductionTimeText() const;
    // The amount of one batch. It grows with each further copy of the kind in town; a higher level makes that bonus
    // larger.
    int GetGenerationAmount() const;
    int GetGenerationCost() const { return _generationCost ? _generationCost->Amount : 0; }
    std::string GetProductionResourceIcon() const;
    std::string GetProductionCostIcon() const;

    void Setup(ZiviVevuzerEngine& engine);
    // Restarts the production. It begins as soon as the block is ready.
    void CheckResourceGenerationTask();
    // Stops the production for an upgrade: pays the store out to the player, sends the villagers away, and drops the
    // batch that is being made.
    void Suspend();

    int StoredResources() const { return _storedResources; }
    int ResourceStorageCap() const { return _resourceStorageCap; }
    void UpdateResourceStorageCap();
    void CollectResources();
    // Pays the store out to the player who leaves, without showing it.
    void EmptyStore();

    int AssignedVillagers() const { return static_cast<int>(_villagers.size()); }
    // Takes an idle villager, if there is one. The caller must not exceed `VillagersNeeded()`.
    void TryAddVillager();
    void RemoveVillager();
    Node& GetVillagerParent() const { return _villagerParent ? *_villagerParent : GetNode(); }

private:
    ZiviVevuzerBlock& Block() const;
    ZiviVevuzerBuildingUI& Panel() const;
    bool LacksVillagers() const { return _villagersNeeded > 0 && _villagers.empty(); }
    void StopResourceGenerationTask();
    Task<> Generate(CancellationToken ct);
    Task<> WaitForVillagers(CancellationToken ct);
    Task<> PayForBatch(CancellationToken ct);
    Task<> WorkOnBatch(CancellationToken ct);
    void SetGeneratingAnimation(bool enable);

    float _resourceGenerationTime = 0;               // seconds for a batch with all needed villagers
    std::optional<ResourceAmount> _generationAmount; // what a batch yields while the kind has only one copy
    std::optional<ResourceAmount> _generationCost;   // what a batch consumes
    int _resourceStorage = 20;                       // what the store holds at level 0
    // What each level adds to the store, and to the bonus for further copies, as a share of their size at level 0.
    float _resourceStorageMultiplierPerLevel = 1.3f;
    float _resourceMultiplierPerBuilding = 1.1f; // the bonus for each further copy, as a share of a batch
    int _villagersNeeded = 0;
    Ref<Animator> _animator;
    Ref<Node> _growable;                    // grows while a batch is made, such as the basket of a grove
    bool _assignedVillagersVisible = false; // whether villagers can be seen at their work
    Ref<Node> _villagerParent;              // where villagers work; if not set, the middle of the block
    bool _useGenerationTween = true;        // whether the model pulses while a batch is made

    Ref<ZiviVevuzerEngine> _engine;
    std::vector<Ref<ZiviVevuzerVillager>> _villagers;
    std::optional<CancellationSource> _cts;
    TweenSlot _pulse;
    int _resourceStorageCap = 0;
    int _storedResources = 0;
};
}
