/*
 * Takes strokes until the health is used up, then pays out the resource through the engine. A
 * block that yields once passes through its damage states and ends in Kill. A field raises its
 * crop instead, starts over through CompleteFarmCycle, and ends in Kill with its last crop.
 * OnStart has to run before the first stroke, since it records the full health against which
 * progress is measured.
 */
#include "Games/ZiviVevuzer/Scripts/Villagers/IdleBuildlerHarvestable.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"
#include "Shared/Scripts/Motions/Chop.h"

namespace Corvalenta::ZiviVevuzer
{
COMPONENT(IdleBuildlerHarvestable, Component, _damageParticles, _subDamageParticles, _modelContainer, _health, _farm,
          _timesToHarvestFarm, Optional(_growable), _resource, _requiredBlockToHarvest, _requiredBlockLevelToHarvest,
          _damageStates, _harvestableType, _hitSound, _killSound)

void IdleBuildlerHarvestable::OnStart()
{
    _engine = FindInSceneRoots<ZiviVevuzerEngine>(Search::All);
    _startHealth = _health;
    SetDamageState();
}

void IdleBuildlerHarvestable::SetDamageState()
{
    // Maps the lost share of health to an index. With a health of 4 and three states, 4 left gives
    // 0, 2 left gives 0.5 * 3 = 1.5, so 1, and 1 left gives 2.25, so 2.
    const int stage = FloorToInt((_startHealth - _health) / _startHealth * static_cast<float>(_damageStates.size()));
    for (int index = 0; index < std::ssize(_damageStates); ++index)
    {
        _damageStates[index]->SetActive(index == stage);
    }
}

void IdleBuildlerHarvestable::Flinch()
{
    // End other tweens first: on new land, the block may still be growing to its full size.
    CompleteTweens(GetNode());
    PunchScale(GetNode(), Vector3(-0.2f), 0.2).From(1);
}

void IdleBuildlerHarvestable::Harvest(const Node& harvester, float amount)
{
    if (_isBusy || _isHarvested)
    {
        return;
    }
    _health -= amount;
    _engine->Play(_hitSound, 0.7f);
    if (_farm)
    {
        HarvestFarm();
        return;
    }
    SetDamageState();
    _health > 0 ? PlayDamageAnimation(harvester.Position()) : Kill();
}

void IdleBuildlerHarvestable::HarvestFarm()
{
    if (_health > 0)
    {
        // The crop's height is the share of strokes done: 1 of 4 gives 0.25.
        GrowCrop((_startHealth - _health) / _startHealth, 0.2);
    }
    else if (--_timesToHarvestFarm >= 1)
    {
        CompleteFarmCycle().Forget();
    }
    else
    {
        Kill();
    }
}

Task<> IdleBuildlerHarvestable::CompleteFarmCycle()
{
    // Set before the first wait. Health is still used up during it, so another stroke would count
    // as one more harvest and start a second cycle.
    _isBusy = true;
    co_await Delay(0.5);
    _health = _startHealth;
    GrowCrop(0, 0.01);
    _engine->AddResources(_resource, GetNode().Position());
    co_await Delay(0.5);
    _isBusy = false;
}

void IdleBuildlerHarvestable::GrowCrop(float height, double seconds)
{
    _growth = ScaleTo(*_growable, WithY(_growable->LocalScale(), height), seconds);
}

void IdleBuildlerHarvestable::PlayDamageAnimation(Vector3 damageOrigin, bool stateChanged)
{
    _damage.Complete();
    _damage = Shared::ShowChop(*this, *_modelContainer, *_damageParticles, _subDamageParticles->Look().StartColor,
                               damageOrigin, stateChanged);
}

void IdleBuildlerHarvestable::Kill()
{
    // Other villagers may still strike during the animation; this flag makes Harvest ignore them,
    // so the resource is paid once.
    _isHarvested = true;
    // The recoil moves the same model as the tweens below, so it has to end first.
    _damage.Complete();
    _engine->Play(_killSound);
    const Vector3 turn{GetRandom().Float(0, 360), GetRandom().Float(0, 360), GetRandom().Float(0, 360)};
    RotateTo(*_modelContainer, turn, 0.69);
    ScaleTo(*_modelContainer, 0, 0.69);
    const Vector3 landing = GetNode().Position() + WithY(GetRandom().InSphere(), 0) * 3.0f;
    // The jump lasts slightly longer than the turning and shrinking, 0.7 against 0.69 seconds, so
    // both are over when Vanish removes the node.
    JumpTo(*_modelContainer, landing, 4, 0.7).OnDone([this] { Vanish(); });

    // Remove the block from the saved state together with the payment. If it were saved until its animation ends, a
    // player who leaves before could harvest it again.
    if (auto* const block = Get<ZiviVevuzerBlock>())
    {
        block->IsUsedUp = true;
        _engine->Blocks().SaveAllBlockData();
    }
    _engine->AddResources(_resource, GetNode().Position());
}

void IdleBuildlerHarvestable::Vanish()
{
    GetNode().SetActive(false);
    // Only a harvestable that is also a block is taken out of the town and destroyed; others just
    // stay inactive.
    if (const auto* const block = Get<ZiviVevuzerBlock>())
    {
        _engine->Blocks().RemoveBlock(*block);
        Destroy(GetNode());
    }
}
}
