#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::ZiviVevuzer
{
enum class HarvestableType
{
    Instant = 0, // not used so far: a tap sends no villager, and yields nothing either
    Harvestable = 1
};

// Something that villagers harvest: a palm or a rock, which yields once and vanishes, or a field, which grows with each
// stroke and yields several times.
class IdleBuildlerHarvestable final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    bool Is(HarvestableType type) const { return _harvestableType == type; }
    // The building that the player needs before this can be harvested, or null.
    const BlockTemplate* RequiredBlockToHarvest() const
    {
        return _requiredBlockToHarvest ? &*_requiredBlockToHarvest : nullptr;
    }
    int RequiredBlockLevelToHarvest() const { return _requiredBlockLevelToHarvest; }
    // True for a field between two crops.
    bool Busy() const { return _isBusy; }
    bool Harvested() const { return _isHarvested; }

    // One stroke of a villager. Does nothing while the field is busy, or after the last harvest.
    void Harvest(const Node& harvester, float amount);
    // Shrinks for a moment, as the answer to a tap.
    void Flinch();
    // Tilts the model away from a blow. With `stateChanged`, which no villager uses, the blow looks harder.
    void PlayDamageAnimation(Vector3 damageOrigin, bool stateChanged = false);
    // Gives the resource at once, then lets the model whirl away.
    void Kill();

private:
    void SetDamageState();
    void HarvestFarm();
    Task<> CompleteFarmCycle();
    void GrowCrop(float height, double seconds);
    void Vanish();

    Ref<ParticleEmitter> _damageParticles;
    Ref<ParticleEmitter> _subDamageParticles; // the small debris takes its color from this one
    Ref<Node> _modelContainer;
    float _health = 4;           // strokes until it yields
    bool _farm = false;          // true for a field
    int _timesToHarvestFarm = 4; // how often a field yields
    Ref<Node> _growable;         // the crop of a field
    ResourceAmount _resource;
    std::optional<BlockTemplate> _requiredBlockToHarvest;
    int _requiredBlockLevelToHarvest = 0;
    std::vector<Ref<Node>> _damageStates; // from whole to nearly gone
    HarvestableType _harvestableType = HarvestableType::Instant;
    Asset<AudioClip> _hitSound;
    Asset<AudioClip> _killSound;

    Ref<ZiviVevuzerEngine> _engine;
    TweenSlot _damage;
    TweenSlot _growth;
    float _startHealth = 0;
    bool _isBusy = false;
    bool _isHarvested = false;
};
}
