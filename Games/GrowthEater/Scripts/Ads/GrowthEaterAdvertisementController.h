#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/GrowthEater/Scripts/GrowthEaterStatic.h"

#include <string>

namespace Corvalenta::Application
{
class IAdsController;
}

namespace Corvalenta::GrowthEater
{
struct GrowthEaterSkinConfig;

// Names the placement of each reward and grants nothing itself. True: watched to its reward. While one advertisement
// is on the screen every other is refused.
class GrowthEaterAdvertisementController final : public Service
{
public:
    explicit GrowthEaterAdvertisementController(Application::IAdsController& ads) : _ads(ads) {}

    const ReadOnlyProperty<bool>& ADLoaded() const;
    bool IsShowingAd() const;

    Task<bool> ShowTimeAdvertisement(CancellationToken ct);
    Task<bool> ShowLevelCompleteMultiplierAd(CancellationToken ct);
    // The only one that does not wait for an advertisement to load.
    Task<bool> ShowUpgradeAdvertisement(UpgradeType type, CancellationToken ct);
    Task<bool> ShowMenuBoostAd(MenuBoostType type, CancellationToken ct);
    Task<bool> ShowSkinUnlockAd(const GrowthEaterSkinConfig& skin, SkinAdUnlockSource source, CancellationToken ct);
    Task<bool> ShowSkinUpgradeAd(const GrowthEaterSkinConfig& skin, int level, CancellationToken ct);

private:
    Task<bool> Show(std::string placement, CancellationToken ct);

    Application::IAdsController& _ads;
};
}
