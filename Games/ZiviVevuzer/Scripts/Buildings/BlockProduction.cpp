/*
 * Runs a generator's production as one endless task that waits, pays, works and stores, batch
 * after batch. Setup and CheckResourceGenerationTask start it, and Suspend ends it. The task and
 * the methods called from outside meet in the store and the list of villagers: the task looks at
 * both again about once a second, so collecting or assigning somebody needs no signal to it. The
 * cancellation source exists just while a task is meant to run.
 */
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerBuildingUI.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/ZiviVevuzerVillager.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// Seconds. A kind whose batches take no longer than this produces nothing.
constexpr float ShortestGenerationTime = 0.1f;

std::string IconOf(const std::optional<ResourceAmount>& resource)
{
    return resource ? resource->ResourceType->Icon() : "";
}
}

COMPONENT(BlockProduction, Component, _resourceGenerationTime, _generationAmount, _generationCost, _resourceStorage,
          _resourceStorageMultiplierPerLevel, _resourceMultiplierPerBuilding, _villagersNeeded, Optional(_animator),
          Optional(_growable), _assignedVillagersVisible, Optional(_villagerParent), _useGenerationTween)

ZiviVevuzerBlock& BlockProduction::Block() const
{
    return *Get<ZiviVevuzerBlock>();
}

// Needs the building's UI to exist. The task waits for it before its first use, and nothing is
// stored earlier, so CollectResources does not get here without it either.
ZiviVevuzerBuildingUI& BlockProduction::Panel() const
{
    return *Ref<ZiviVevuzerBuildingUI>(Block().BuildingUI());
}

std::string BlockProduction::GetProductionTimeText() const
{
    // Also keeps the division below from meeting zero villagers. With 10 s, three needed and two
    // assigned, the text says 15 s.
    if (LacksVillagers())
    {
        return "Assign villagers!";
    }
    const float seconds = _villagersNeeded < 1 ? _resourceGenerationTime
                                               : _resourceGenerationTime * static_cast<float>(_villagersNeeded) /
                                                     static_cast<float>(AssignedVillagers());
    return fmt::format("Every {}s", seconds);
}

int BlockProduction::GetGenerationAmount() const
{
    Ref<ZiviVevuzerEngine> engine = _engine;
    if (!engine)
    {
        // A template has no engine, because it is never set up.
        LogInfo("No engine assigned!");
        engine = FindInScenes<ZiviVevuzerEngine>(Search::All);
    }
    const int base = _generationAmount ? _generationAmount->Amount : 0;
    const auto level = static_cast<float>(engine->GetBuildingLevel(Block()));
    // At least 0: for a kind without copies this is the amount that the first one would make.
    const auto otherCopies = static_cast<float>(std::max(engine->GetAmountOfBuilding(Block()) - 1, 0));
    // The first copy gets no bonus at whatever level, because the factor for other copies is 0.
    // With a base of 10, level 0, three copies and the default factors, the bonus is 1 * (1.1 * 2)
    // * 10 = 22, and a batch yields 32.
    const float bonus = (1 + _resourceStorageMultiplierPerLevel * level) *
                        (_resourceMultiplierPerBuilding * otherCopies) * static_cast<float>(base);
    return Utils::AddSaturated(base, ToInt(bonus));
}

std::string BlockProduction::GetProductionResourceIcon() const
{
    return IconOf(_generationAmount);
}

std::string BlockProduction::GetProductionCostIcon() const
{
    return IconOf(_generationCost);
}

void BlockProduction::Setup(ZiviVevuzerEngine& engine)
{
    // Comes first, because the cap depends on the level, which the engine knows. The cap in turn
    // has to be set before the task compares the store with it.
    _engine = engine;
    _storedResources = 0;
    UpdateResourceStorageCap();
    CheckResourceGenerationTask();
}

void BlockProduction::UpdateResourceStorageCap()
{
    const auto level = static_cast<float>(_engine->GetBuildingLevel(Block()));
    // Grows by the same step with each level: with the default values the store holds 20 at level
    // 0, 46 at level 1 and 72 at level 2.
    const float factor = _resourceStorageMultiplierPerLevel * level + 1;
    _resourceStorageCap = ToInt(factor * static_cast<float>(_resourceStorage));
}

void BlockProduction::CheckResourceGenerationTask()
{
    if (_generationAmount && _resourceGenerationTime > ShortestGenerationTime)
    {
        // Ends the former task first, so that two of them never fill the same store.
        StopResourceGenerationTask();
        Generate(_cts.emplace().Token()).Forget();
    }
}

void BlockProduction::StopResourceGenerationTask()
{
    if (!_cts)
    {
        return;
    }
    _cts->Cancel();
    _cts.reset();
    // The task may be stopped before the UI has been made, and then there are no indicators to
    // hide.
    if (Block().BuildingUI())
    {
        Panel().ShowNeedVillagersIndicator(false);
        Panel().ShowNeedResourceIndicator(false);
        Panel().ShowResourceIndicator(false);
    }
}

void BlockProduction::Suspend()
{
    CollectResources();
    while (!_villagers.empty())
    {
        RemoveVillager();
    }
    StopResourceGenerationTask();
    // The villagers are gone from the list by now, so this only stops the block's own animation
    // and pulse.
    SetGeneratingAnimation(false);
}

// Each round begins by showing the store, which also makes the batch of the round before visible.
// A cap of 0 counts as full, so such a block never gets past the wait for room.
Task<> BlockProduction::Generate(CancellationToken ct)
{
    while (!Block().Ready())
    {
        co_await Delay(0.1);
    }
    co_await Block().WaitForBuildingUI(ct);
    while (true)
    {
        Panel().UpdateFill(static_cast<float>(_storedResources) / static_cast<float>(std::max(_resourceStorageCap, 1)),
                           _storedResources);
        SetGeneratingAnimation(false);
        while (_storedResources >= _resourceStorageCap)
        {
            co_await Delay(1);
        }
        co_await WaitForVillagers(ct);
        co_await PayForBatch(ct);
        co_await WorkOnBatch(ct);
        // What exceeds the cap is lost: 18 in store and a batch of 5 make 20 if the cap is 20.
        _storedResources = std::min(_resourceStorageCap, Utils::AddSaturated(_storedResources, GetGenerationAmount()));
    }
}

// One villager is enough to go on; fewer than needed only slow the work down. The sign appears
// after the first second of waiting, so a short gap does not show it at once.
Task<> BlockProduction::WaitForVillagers(CancellationToken ct)
{
    while (LacksVillagers())
    {
        co_await Delay(1);
        Panel().ShowNeedVillagersIndicator(true);
        SetGeneratingAnimation(false);
    }
    Panel().ShowNeedVillagersIndicator(false);
}

Task<> BlockProduction::PayForBatch(CancellationToken ct)
{
    if (GetGenerationCost() > 0)
    {
        while (!_engine->CanAfford(*_generationCost))
        {
            Panel().ShowNeedResourceIndicator(true, GetProductionCostIcon());
            co_await Delay(1);
        }
        // Follows the check without a wait in between, so the resource cannot be spent elsewhere
        // by another task on the same thread. The whole batch is paid for before any work on it.
        _engine->DeductResource(*_generationCost, /*updateUI=*/true);
    }
    Panel().ShowNeedResourceIndicator(false);
}

Task<> BlockProduction::WorkOnBatch(CancellationToken ct)
{
    for (float remaining = _resourceGenerationTime; remaining > 0;)
    {
        // Asked again in each step, so a batch pauses when its last villager leaves and later goes
        // on with the time that remained.
        co_await WaitForVillagers(ct);
        SetGeneratingAnimation(true);
        const double begun = GetClock().Now();
        co_await Delay(1);
        // Not always a whole second: a wait ends up to a frame late.
        const auto seconds = static_cast<float>(GetClock().Now() - begun);
        // Progress follows the share of villagers present: with one of two, a second counts as
        // half, and a batch of 10 s takes about 20 s.
        remaining -= _villagersNeeded > 0
                         ? seconds * static_cast<float>(AssignedVillagers()) / static_cast<float>(_villagersNeeded)
                         : seconds;
        if (_growable && remaining > 0)
        {
            // Height stands for progress: with 3 of 10 s remaining, it goes to 0.7.
            ScaleTo(*_growable, WithY(_growable->LocalScale(), 1 - remaining / _resourceGenerationTime), 0.5);
        }
    }
}

void BlockProduction::SetGeneratingAnimation(bool enable)
{
    if (_animator)
    {
        _animator->SetFlag("Generating", enable);
    }
    const auto hasArrived = [this](const ZiviVevuzerVillager& villager)
    { return glm::distance(villager.GetNode().Position(), GetVillagerParent().Position()) < 0.1f; };
    for (const Ref<ZiviVevuzerVillager>& villager : _villagers)
    {
        // Villagers still on their way are left alone. WorkOnBatch calls this in each step, so
        // they join in once they have arrived.
        if (_assignedVillagersVisible && hasArrived(*villager))
        {
            villager->SetHarvestingAnimation(enable);
        }
    }
    if (_useGenerationTween)
    {
        _pulse = enable ? Tween(PunchScale(Block().Model(), {-0.1f, 0.2f, -0.1f}, 0.9, 1)) : Tween();
        // A pulse that was cut short may leave the model out of shape, so its scale is set back.
        Block().Model().SetLocalScale(1);
    }
}

void BlockProduction::CollectResources()
{
    // Also guards the resource type below: only a kind that has a generation amount ever stores
    // anything.
    if (_storedResources < 1)
    {
        return;
    }
    _engine->AddResources({_generationAmount->ResourceType, _storedResources}, GetNode().Position() + Axis::Up * 0.5f);
    Block().Punch(Vector3(-0.2f), 0.2, 10);
    _storedResources = 0;
    Panel().UpdateFill(0, 0);
}

void BlockProduction::EmptyStore()
{
    if (_storedResources > 0)
    {
        // The store is emptied in the same step that pays it out, so a second call adds nothing.
        _engine->AddResource({_generationAmount->ResourceType, std::exchange(_storedResources, 0)});
    }
}

void BlockProduction::TryAddVillager()
{
    if (ZiviVevuzerVillager* const villager = _engine->Villagers().GetAvailableVillager())
    {
        _villagers.emplace_back(villager);
        villager->GotoAssignedBuilding(Block(), _assignedVillagersVisible);
    }
}

void BlockProduction::RemoveVillager()
{
    if (_villagers.empty())
    {
        return;
    }
    // Refers to the villager itself and not to the list's entry, so it stays valid after the entry
    // is removed. The one who came last leaves first.
    ZiviVevuzerVillager& villager = *_villagers.back();
    _engine->Villagers().AddAvailableVillager(villager);
    _villagers.pop_back();
    villager.LeaveAssignedBuilding();
}
}
