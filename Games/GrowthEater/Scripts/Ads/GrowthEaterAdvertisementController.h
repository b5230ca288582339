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

// Shows the advertisements of this game, each with a placement of its own. The result is true if the player has watched
// it to the reward, which the caller must give. While one advertisement is shown, all others are refused.
class GrowthEaterAdvertisementController final : public Service
{
public:
    explicit GrowthEaterAdvertisementController(Application::IAdsController& ads) : _ads(ads) {}

    const ReadOnlyProperty<bool>& ADLoaded() const;
    bool IsShowingAd() const;

    Task<bool> ShowTimeAdvertisement(CancellationToken ct);
    Task<bool> ShowLevelCompleteMultiplierAd(CancellationToken ct);
    // Returns false at once if no advertisement is loaded yet. The other methods wait some time for one.
    Task<bool> ShowUpgradeAdvertisement(UpgradeType type, CancellationToken ct);
    Task<bool> ShowMenuBoostAd(MenuBoostType type, CancellationToken ct);
    Task<bool> ShowSkinUnlockAd(const GrowthEaterSkinConfig& skin, SkinAdUnlockSource source, CancellationToken ct);
    Task<bool> ShowSkinUpgradeAd(const GrowthEaterSkinConfig& skin, int level, CancellationToken ct);

private:
    Task<bool> Show(std::string placement, CancellationToken ct);

    Application::IAdsController& _ads;
};
}
