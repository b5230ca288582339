#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <string>
#include <vector>

namespace Corvalenta::Shared
{
class IUniversalMetaController;
}

namespace Corvalenta::RovivOvoduze
{
class RestaurantRecord;
class TimeScaleController;

class IUnlockStarsListener
{
public:
    // The purchase or sale that gave the stars waits until this returns.
    virtual Task<> UnlockStarsGiven(int amount, std::string source, CancellationToken ct) = 0;

protected:
    ~IUnlockStarsListener() = default;
};

// Saves the stars that purchases and guests give, and tells the listeners.
class UnlockStarsController final : public Service
{
public:
    explicit UnlockStarsController(RestaurantRecord& record);

    void RegisterUnlockStarsGiven(IUnlockStarsListener& listener) { _listeners.push_back(&listener); }
    void UnregisterUnlockStarsGiven(IUnlockStarsListener& listener) { std::erase(_listeners, &listener); }
    Task<> Give(int amount, std::string source, CancellationToken ct);

private:
    RestaurantRecord& _record;
    std::vector<IUnlockStarsListener*> _listeners;
};

// Adds the stars to the star pass, and pauses the restaurant while the meta layer shows what they have unlocked.
class MilestoneController final : public Service, public IUnlockStarsListener, public IInitializable, public IDisposable
{
public:
    MilestoneController(UnlockStarsController& stars, Shared::IUniversalMetaController& meta,
                        TimeScaleController& timeScale);

    void Initialize() override;
    void Dispose() override;

    const ReadOnlyProperty<bool>& IsBusy() const { return _isBusy; }
    Task<> UnlockStarsGiven(int amount, std::string source, CancellationToken ct) override;

private:
    UnlockStarsController& _stars;
    Shared::IUniversalMetaController& _meta;
    TimeScaleController& _timeScale;
    Property<bool> _isBusy;
};
}
