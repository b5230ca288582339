/*
 * Produces resources over time and hands them to the player. A storage collects seconds in
 * `_time`, which frame time and boosters both fill, and turns each full `_generationTime` into a
 * resource. Its newest resource shows the progress of the next one through `_newResourceScaler`. A
 * booster collects its own time, sends a drop to the storage found in `Initialize`, and adds the
 * saved seconds when the drop lands. Both hold back while an item is dragged.
 */
#include "Legacy/Scripts/Home/Resources.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/GridManager.h"
#include "Legacy/Scripts/Home/ItemPlacer.h"
#include "Legacy/Scripts/Home/ParticleController.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::Home
{
COMPONENT(ResourceStorage, ResourceStack, _generationTime)
COMPONENT(ResourceBooster, Item, _boostAmount, _generationTime, _maxBoosterStorage, _boost)

namespace
{
constexpr const char* ScalerName = "Resource Scaler";

void CheckGenerationTime(float seconds)
{
    // Written as a negation so that NaN is rejected too; `seconds <= 0` would let it pass. The
    // code below divides by this time.
    if (!(seconds > 0))
    {
        throw JsonError{"the generationTime must be above 0"};
    }
}

bool IsAnItemDragged()
{
    return GridManager::Instance()->Get<ItemPlacer>()->DraggedItem() != nullptr;
}
}

void ResourceStorage::Check() const
{
    ResourceStack::Check();
    CheckGenerationTime(_generationTime);
}

void ResourceStorage::OnStart()
{
    // With a generation time of 1 this starts at about 1.11, so the first update yields a resource
    // and leaves about 0.11 for the next.
    _time = _generationTime / 0.9f; // more than enough for the first resource, which therefore comes at once
    _particleController->Particles().SetAttractor(&Manager::Instance()->GetCharacterVisuals().GetNode());
}

void ResourceStorage::OnUpdate()
{
    _time += DeltaTime();
    if (_newResourceScaler)
    {
        _newResourceScaler->SetLocalScale({Clamp01(_time / _generationTime), 1, 1});
    }
    // Time goes on counting during a drag. Afterwards the backlog is worked off at one resource
    // per frame.
    if (_time >= _generationTime && !IsAnItemDragged())
    {
        if (_newResourceScaler)
        {
            // The exchange empties the reference, so if the stack is full and no new resource
            // follows, no finished bar is scaled again.
            PunchScale(*std::exchange(_newResourceScaler, nullptr), {-0.2f, 0.4f, -0.2f}, 0.3, 1, 0.2f);
        }
        // Subtracting keeps the surplus: 1.3 seconds at a generation time of 1 leave 0.3. A full
        // stack uses up the time as well, without a new resource.
        _time -= _generationTime;
        AddResourceBase();
    }
    if (Utils::DeveloperPressed(Key::C))
    {
        AddResource();
    }
    // `_giving` keeps a second `GiveResources` from starting in the next frame while the first
    // still waits between two particles.
    if (!_giving && _resources.size() >= 2 && IsPlayerNear())
    {
        GiveResources().Forget();
    }
}

Node& ResourceStorage::PlaceResource()
{
    Node& resource = PushResource(_resourceTemplate);
    RandomizePositionAndRotation(resource);
    return resource;
}

void ResourceStorage::AddResourceBase()
{
    if (!Full())
    {
        ++_resourceCount;
        _newResourceScaler = PlaceResource().FindBelow(ScalerName);
        if (_newResourceScaler)
        {
            _newResourceScaler->SetLocalScale(0);
        }
    }
}

void ResourceStorage::AddResource(bool addToCount)
{
    if (!Full())
    {
        // `ShowResource` passes false, because the resources it shows are already part of the
        // count.
        _resourceCount += addToCount ? 1 : 0;
        ScaleTo(PlaceResource(), 1, 0.5).From(0);
    }
}

void ResourceStorage::AddResourcesByTime(double time)
{
    // A negative time counts as 0, so it can't lower the count. With 3 resources, 20 seconds and a
    // generation time of 5, the new count is 7, if the maximum allows it.
    SetResourceCount(ToInt(_resourceCount + std::max(time, 0.0) / _generationTime));
}

Vector3 ResourceStorage::NewResourcePosition() const
{
    return (_newResourceScaler ? *_newResourceScaler : GetNode()).Position();
}

Task<> ResourceStorage::GiveResources()
{
    _giving = true;
    Beat beat;
    while (_resources.size() > 1 && IsPlayerStillNear())
    {
        Node& resource = PopResource();
        // The position must be read before the resource is destroyed. The controller moves there
        // so that the particle starts where the resource lay.
        _particleController->GetNode().SetPosition(resource.Position());
        // The popped resource carried the growing part, so the one now on top takes over and shows
        // the progress from the next update on.
        _newResourceScaler = _resources.back()->FindBelow(ScalerName);
        Destroy(resource);
        _particleController->EmitParticle();
        co_await beat.Next(0.02);
    }
    _giving = false;
}

// ---- Boosters ----

void ResourceBooster::Check() const
{
    CheckGenerationTime(_generationTime);
}

void ResourceBooster::OnStart()
{
    _time = GetRandom().Unit();
}

void ResourceBooster::Initialize()
{
    const Item* nearest = GridManager::Instance()->GetNearesItemToBoost(*this, ParentCells());
    // Without a storage in reach this stays null, and `OnUpdate` then doesn't even count time.
    _storageToBoost = nearest ? nearest->Storage : nullptr;
}

void ResourceBooster::OnUpdate()
{
    if (!_storageToBoost)
    {
        return;
    }
    _time += DeltaTime();
    if (_time >= _generationTime && !IsAnItemDragged())
    {
        // Unlike in the storage, the surplus is dropped, so a long drag is followed by one boost
        // and not by a series.
        _time = 0;
        Boost();
    }
}

Task<> ResourceBooster::AddBoostByTime(double time)
{
    // After 1000 seconds at a generation time of 4, 250 boosts would be due, but a maximum of 50
    // limits them. At 0.1 seconds each, they take about 5 seconds.
    for (int amount = std::min(ToInt(time / _generationTime), _maxBoosterStorage); amount > 0; --amount)
    {
        co_await Delay(0.1);
        Boost();
    }
}

void ResourceBooster::Boost()
{
    if (!_storageToBoost || _storageToBoost->Full() || !IsActive())
    {
        return;
    }
    _tween.Complete();
    _tween = Motions::PunchLanding(GetNode());
    Node& boost = _boost.Instantiate(nullptr, {GetNode().Position()});
    // If the player removes the booster while the drop is flying, the drop lands without any effect.
    JumpTo(boost, _storageToBoost->NewResourcePosition(), 1.5f, 0.6)
        .OnDone(
            [booster = Ref(*this), &boost]
            {
                if (booster && booster->_storageToBoost)
                {
                    booster->_storageToBoost->Boost(booster->_boostAmount);
                }
                Destroy(boost);
            });
}
}
