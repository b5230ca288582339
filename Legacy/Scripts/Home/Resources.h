#pragma once

#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Legacy/Scripts/Home/Item.h"
#include "Legacy/Scripts/Prototypes/ResourceStack.h"

#include <algorithm>

namespace Corvalenta::Legacy::Home
{
// Produces one resource after the other. A player who comes near gets all of them except one, each as a particle.
class ResourceStorage final : public ResourceStack
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnStart() override;
    void OnUpdate() override;

    // `SetResourceCount` and `AddResourcesByTime` only change the count, up to the maximum. `AddResources` shows the
    // resources.
    void SetResourceCount(int count) { _resourceCount = std::clamp(count, 0, _maxResourceCount); }
    void AddResourcesByTime(double time);
    // Makes the next resource ready that many seconds earlier.
    void Boost(float amout) { _time += amout; }
    void AddResource(bool addToCount = true);
    Vector3 NewResourcePosition() const;

private:
    void ShowResource() override { AddResource(false); }
    void AddResourceBase();
    Node& PlaceResource();
    Task<> GiveResources();

    float _generationTime = 1;
    float _time = 0;
    bool _giving = false;
    Ref<Node> _newResourceScaler; // grows until the next resource is ready
};

// Regularly speeds up the nearest storage within two cells.
class ResourceBooster final : public Item, public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit) override;
    void Check() const override;
    void OnStart() override;
    void OnUpdate() override;

    void Initialize() override;
    // Adds the boosts for the time in which the game was not running.
    Task<> AddBoostByTime(double time);
    ResourceStorage* StorageToBoost() const { return _storageToBoost.Get(); }

private:
    void Boost();

    float _boostAmount = 1; // seconds
    float _generationTime = 4;
    int _maxBoosterStorage = 50;
    Template<Node> _boost;

    Ref<ResourceStorage> _storageToBoost;
    float _time = 0;
    TweenSlot _tween;
};
}
