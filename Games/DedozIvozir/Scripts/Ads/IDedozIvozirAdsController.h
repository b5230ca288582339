#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::DedozIvozir
{
class IDedozIvozirAdsController
{
public:
    // Each `Show...` method shows an advertisement, and returns true if the player has watched it to its reward. If
    // another one is showing already, it returns false at once.
    virtual Task<bool> ShowRagePregameAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowWinScreenMultiplierAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowReviveAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowKickLevelUpAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowWallLevelUpAd(CancellationToken ct) = 0;

    // Whether an advertisement is ready. This is updated only while `AdLoadedCheckLoop` runs, ten times a second.
    virtual const ReadOnlyProperty<bool>& ADLoaded() const = 0;
    virtual Task<> AdLoadedCheckLoop(CancellationToken ct) = 0;

protected:
    ~IDedozIvozirAdsController() = default;
};
}
