/*
 * Declares the service through which the game shows its rewarded advertisements. It keeps a
 * reference to the application's ads controller and a property of its own for the readiness.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/DedozIvozir/Scripts/Ads/IDedozIvozirAdsController.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

namespace Corvalenta::Application
{
class IAdsController;
}

namespace Corvalenta::DedozIvozir
{
class DedozIvozirAdsController final : public Service, public IDedozIvozirAdsController
{
public:
    explicit DedozIvozirAdsController(Application::IAdsController& ads) : _ads(ads) {}

    Task<bool> ShowRagePregameAd(CancellationToken ct) override;
    Task<bool> ShowWinScreenMultiplierAd(CancellationToken ct) override;
    Task<bool> ShowReviveAd(CancellationToken ct) override;
    Task<bool> ShowKickLevelUpAd(CancellationToken ct) override;
    Task<bool> ShowWallLevelUpAd(CancellationToken ct) override;
    const ReadOnlyProperty<bool>& ADLoaded() const override { return _adLoaded; }
    Task<> AdLoadedCheckLoop(CancellationToken ct) override;

private:
    Task<bool> Show(DedozIvozirStatic::AdPlacements placement, CancellationToken ct);

    /* Not owned: the controller must outlive this service and the tasks it has started. */
    Application::IAdsController& _ads;
    /* Written only by `AdLoadedCheckLoop`, so it keeps its last value while the loop does not run. */
    Property<bool> _adLoaded;
};
}
