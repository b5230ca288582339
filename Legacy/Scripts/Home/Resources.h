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
    // Adds the next resource, which still has to grow.
    void AddResourceBase();
    Node& PlaceResource();
    Task<> GiveResources();

    float _generationTime = 1; // seconds for one resource
    float _time = 0;           // how far the next resource has come, in seconds
    bool _giving = false;
    Ref<Node> _newResourceScaler; // a part of the newest resource, which grows until the next one comes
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
    // Adds the boosts for the time in which the scene was not running.
    Task<> AddBoostByTime(double time);
    ResourceStorage* StorageToBoost() const { return _storageToBoost.Get(); }

private:
    void Boost();

    float _boostAmount = 1;      // seconds that one boost saves the storage
    float _generationTime = 4;   // seconds between two boosts
    int _maxBoosterStorage = 50; // the most boosts that `AddBoostByTime` adds
    Template<Node> _boost;       // flies to the storage

    Ref<ResourceStorage> _storageToBoost;
    float _time = 0;
    TweenSlot _tween;
};
}
