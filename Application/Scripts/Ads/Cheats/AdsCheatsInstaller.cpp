/*
 * Connects the advertisement cheats page to the application's services. The installer binds a
 * controller, which receives the services through its constructor and hands them to the page in
 * Setup.
 */
#include "Application/Scripts/Ads/Cheats/AdsCheatsInstaller.h"

#include "Application/Scripts/Ads/Cheats/AdsCheatsPageUI.h"
#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application
{
namespace
{
class AdsCheatsController final : public CheatsPageController<AdsCheatsPageUI>
{
public:
    AdsCheatsController(ICheatsController& cheats, IAdsController& ads, IInterstitialAdsController& interstitialAds,
                        ISaveStateController& saveState, ITimeController& time)
        : CheatsPageController(cheats), _ads(ads), _interstitialAds(interstitialAds), _saveState(saveState), _time(time)
    {
    }

private:
    void Setup(AdsCheatsPageUI& page) override { page.Setup(_ads, _interstitialAds, _saveState, _time); }

    // The page keeps pointers to these four services, so they must outlive it.
    IAdsController& _ads;
    IInterstitialAdsController& _interstitialAds;
    ISaveStateController& _saveState;
    ITimeController& _time;
};
}

void AdsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<AdsCheatsController>();
}
}
