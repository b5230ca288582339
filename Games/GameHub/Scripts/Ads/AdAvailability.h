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
// Tells whether a button may offer a rewarded advertisement. False until `CheckForAds` has found one.
class AdAvailability
{
public:
    AdAvailability(Application::IAdsController& ads, Application::ISaveStateController& saveState)
        : _ads(ads), _saveState(saveState)
    {
    }

    const ReadOnlyProperty<bool>& CanShowAds() const { return _canShowAds; }
    // Sets `CanShowAds` to false, then waits up to 15 seconds for an advertisement. `ct` must end before this object
    // does.
    void CheckForAds(const CancellationToken& ct);

private:
    Task<> UpdateCanShowAds(CancellationToken ct);

    Application::IAdsController& _ads;
    Application::ISaveStateController& _saveState;
    Property<bool> _canShowAds{false};
};
}
