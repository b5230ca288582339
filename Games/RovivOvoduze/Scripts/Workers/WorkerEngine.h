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
    // Must be called whenever something has been built, for the workers to use it.
    void UpdateProvidersAndSinks();
    void PlayUpgradeEffect();

    bool IsAnyCarrying(CarryableItemType type) const;
    float TimeScale() const { return _timeScale; }
    // The workers' walking speed: 0 while the restaurant is paused.
    const ReadOnlyProperty<float>& Speed() const { return _speed; }
    int CarryingCapacity() const;
    Vector3 BurgerBoxPickupPoint() const;

    // The first provider with at least `fewest` things of this type that no other worker is heading for. Null if there
    // is none, or if no sink has room for such things.
    ItemProvider* FindJob(CarryableItemType type, int fewest) const;
    // Alternates between the counter and the packing table if the things are burgers.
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

// Connects the workers of the scene with the upgrades, the restaurant's clock and the unlocked items.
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
