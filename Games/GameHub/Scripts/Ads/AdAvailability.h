#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Application
{
class IAdsController;
class ISaveStateController;
}

namespace Corvalenta::GameHub
{
// Whether a button may offer a rewarded advertisement. It says no until it has been checked.
class AdAvailability
{
public:
    AdAvailability(Application::IAdsController& ads, Application::ISaveStateController& saveState)
        : _ads(ads), _saveState(saveState)
    {
    }

    const ReadOnlyProperty<bool>& CanShowAds() const { return _canShowAds; }
    // Says no until an advertisement is ready; after 15 seconds it gives up. `ct` ends before this object does.
    void CheckForAds(const CancellationToken& ct);

private:
    Task<> UpdateCanShowAds(CancellationToken ct);

    Application::IAdsController& _ads;
    Application::ISaveStateController& _saveState;
    Property<bool> _canShowAds{false};
};
}
