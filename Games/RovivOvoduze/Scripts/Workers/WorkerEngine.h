#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Services/Service.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedLoad.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RovivOvoduze
{
class ItemProvider;
class ItemSink;
class RestaurantSounds;
class TimeScaleController;
class UnlocksController;
class UpgradeController;
class WorkerBehaviour;

// Hires the workers that the upgrades have paid for, and tells them where there is work.
class WorkerEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const UpgradeController& upgrades, ReadOnlyProperty<float> timeScale);
    // After something has been built.
    void UpdateProvidersAndSinks();
    void PlayUpgradeEffect();

    bool IsAnyCarrying(CarryableItemType type) const;
    float TimeScale() const { return _timeScale; }
    // 0 while the restaurant is paused.
    const ReadOnlyProperty<float>& Speed() const { return _speed; }
    int CarryingCapacity() const;
    Vector3 BurgerBoxPickupPoint() const;

    // The first pile with that many such things to which nobody is going. None while they could not be put anywhere.
    ItemProvider* FindJob(CarryableItemType type, int fewest) const;
    // Burgers go to the counter and to the packing table in turn.
    ItemSink* NextSinkFor(CarryableItemType type);

private:
    static bool IsFor(const ItemSink& sink, CarryableItemType type);
    bool NoWorkerHasProvider(const ItemProvider& provider) const;
    void SetWorkerAmount(int amount);

    Template<WorkerBehaviour> _worker;
    Ref<Node> _spawnPosition;
    Template<Node> _upgradeEffect;
    Ref<Node> _burgerBoxPickupPoint;

    Ref<const UpgradeController> _upgrades;
    ReadOnlyProperty<float> _timeScale{0.0f};
    ReadOnlyProperty<float> _speed{0.0f};
    std::vector<Ref<WorkerBehaviour>> _workers;
    std::vector<ItemProvider*> _providers;
    std::vector<ItemSink*> _sinks;
    const ItemSink* _lastBurgerSink = nullptr;
};

// Connects the workers of the scene to the upgrades, the restaurant's clock and what is built.
class WorkerController final : public Service
{
public:
    WorkerController(Shared::ISceneEnginesController& sceneEngines, UpgradeController& upgrades,
                     TimeScaleController& timeScale, UnlocksController& unlocks, RestaurantSounds& sounds);

    void SetupAfterLevelLoad();
    void PlayUpgradeEffect();
    bool IsAnyCarrying(CarryableItemType type) const { return _engine->IsAnyCarrying(type); }

private:
    Shared::ISceneEnginesController& _sceneEngines;
    UpgradeController& _upgrades;
    TimeScaleController& _timeScale;
    UnlocksController& _unlocks;
    RestaurantSounds& _sounds;
    Ref<WorkerEngine> _engine;
};
}
