#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::DedozIvozir
{
class IDedozIvozirAdsController
{
public:
    // True if it was watched to its reward; false at once while another one is showing.
    virtual Task<bool> ShowRagePregameAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowWinScreenMultiplierAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowReviveAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowKickLevelUpAd(CancellationToken ct) = 0;
    virtual Task<bool> ShowWallLevelUpAd(CancellationToken ct) = 0;

    // Whether one is ready. It follows ten times a second, while the loop runs: until its token ends.
    virtual const ReadOnlyProperty<bool>& ADLoaded() const = 0;
    virtual Task<> AdLoadedCheckLoop(CancellationToken ct) = 0;

protected:
    ~IDedozIvozirAdsController() = default;
};
}
