/*
 * Creates the workers and shares out their jobs. Setup ties their speed and number to the upgrades
 * and the clock, and collects the active providers and sinks of the scenes. Workers then ask for a
 * job and later for a sink, and the engine answers from these lists and from what the other
 * workers are heading for. The controller finds the engine after a level has loaded and has the
 * lists renewed when unlocks change, so its setup must come before its other calls.
 */
#include "Games/RovivOvoduze/Scripts/Workers/WorkerEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/RestaurantSounds.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TimeScaleController.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlocksController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"
#include "Games/RovivOvoduze/Scripts/Workers/WorkerBehaviour.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Options/Sequences.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
COMPONENT(WorkerEngine, Component, _worker, _spawnPosition, _upgradeEffect, _burgerBoxPickupPoint)

void WorkerEngine::Setup(const UpgradeController& upgrades, ReadOnlyProperty<float> timeScale)
{
    // Both members must be set first, because the speed and the subscription below read them.
    _upgrades = upgrades;
    _timeScale = std::move(timeScale);
    // The level only triggers the calculation; the effect comes from the controller. An effect of
    // 3 at scale 0 gives speed 0.
    const auto speed = [this](int, float scale)
    { return _upgrades->Value(UpgradeTrack::EmployeeMovementSpeed) * scale; };
    _speed = ToProperty(CombineLatest(speed, upgrades.State(UpgradeTrack::EmployeeMovementSpeed).Level, _timeScale));
    upgrades.State(UpgradeTrack::EmployeeAmount)
        .Level.Subscribe(this, [this] { SetWorkerAmount(_upgrades->WholeValue(UpgradeTrack::EmployeeAmount)); });
    UpdateProvidersAndSinks();
}

void WorkerEngine::UpdateProvidersAndSinks()
{
    // The lists are replaced as a whole, and things that are inactive now are left out until the
    // next update.
    _providers = FindAllInScenes<ItemProvider>(Search::Active);
    _sinks = FindAllInScenes<ItemSink>(Search::Active);
}

void WorkerEngine::PlayUpgradeEffect()
{
    _upgradeEffect.Instantiate(*_spawnPosition);
}

bool WorkerEngine::IsAnyCarrying(CarryableItemType type) const
{
    return std::ranges::any_of(_workers, [type](const auto& worker) { return worker->Load().Type() == type; });
}

int WorkerEngine::CarryingCapacity() const
{
    // Before `Setup` there are no upgrades to ask, and so no capacity.
    return _upgrades ? _upgrades->WholeValue(UpgradeTrack::EmployeeCarryingCapacity) : 0;
}

Vector3 WorkerEngine::BurgerBoxPickupPoint() const
{
    return _burgerBoxPickupPoint->Position();
}

ItemProvider* WorkerEngine::FindJob(CarryableItemType type, int fewest) const
{
    // Checked first, so that nobody fetches things that he couldn't put down anywhere.
    if (std::ranges::none_of(_sinks, [&](const ItemSink* sink) { return IsFor(*sink, type) && sink->Room() > 0; }))
    {
        return nullptr;
    }
    return Utils::FirstAsOption(_providers,
                                [&](const ItemProvider* provider)
                                {
                                    // The asking worker is checked like the others, but he has no
                                    // target while he looks for a job.
                                    return provider->ProvidedItemType() == type && provider->Amount() >= fewest &&
                                           NoWorkerHasProvider(*provider);
                                });
}

ItemSink* WorkerEngine::NextSinkFor(CarryableItemType type)
{
    ItemSink* best = nullptr;
    for (ItemSink* sink : _sinks)
    {
        // The first match is taken, and a later one replaces it only if the first was used last
        // time. With sinks A and B, A is chosen if nothing was used yet or B was last, and B if A
        // was last. A single sink is chosen every time. Room plays no part here, so the sink may
        // be full.
        if (IsFor(*sink, type) && (!best || best == _lastBurgerSink))
        {
            best = sink;
        }
    }
    // The memory is shared by all workers, which spreads their burgers over both places.
    if (best && type == CarryableItemType::Burger)
    {
        _lastBurgerSink = best;
    }
    return best;
}

bool WorkerEngine::IsFor(const ItemSink& sink, CarryableItemType type)
{
    // No sink is meant for trash alone: the trash can is the one that accepts anything.
    return sink.ItemType() == (type == CarryableItemType::Trash ? CarryableItemType::Anything : type);
}

bool WorkerEngine::NoWorkerHasProvider(const ItemProvider& provider) const
{
    return std::ranges::none_of(_workers, [&](const auto& worker) { return worker->TargetProvider() == &provider; });
}

void WorkerEngine::SetWorkerAmount(int amount)
{
    // Workers are only ever added. With two workers, an amount of 4 hires two more, while an
    // amount of 1 changes nothing.
    while (std::ssize(_workers) < amount)
    {
        WorkerBehaviour& worker = _worker.Instantiate(GetNode(), {_spawnPosition->Position()});
        ScaleTo(worker, 1, 0.4).From(0.2f).Eased(Ease::OutBack);
        // Listed before his loop starts, so his claims count from his first job on.
        _workers.emplace_back(worker);
        worker.Setup(*this);
    }
}

WorkerController::WorkerController(Shared::ISceneEnginesController& sceneEngines, UpgradeController& upgrades,
                                   TimeScaleController& timeScale, UnlocksController& unlocks, RestaurantSounds& sounds)
    : _sceneEngines(sceneEngines), _upgrades(upgrades), _timeScale(timeScale), _unlocks(unlocks), _sounds(sounds)
{
}

void WorkerController::SetupAfterLevelLoad()
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<WorkerEngine>();
    _engine->Setup(_upgrades, _timeScale.TimeScale());
    // The engine owns the subscription, so it must have been found by now.
    _unlocks.Updated.Subscribe(_engine.Get(), &WorkerEngine::UpdateProvidersAndSinks);
}

void WorkerController::PlayUpgradeEffect()
{
    _sounds.Play(&SoundsConfig::UpgradeSound);
    _sounds.Play(&SoundsConfig::ConfettiSound);
    _engine->PlayUpgradeEffect();
}
}
