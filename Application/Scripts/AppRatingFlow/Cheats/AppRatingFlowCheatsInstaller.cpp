/*
 * Adds the rating popup to the cheats. The installer binds a controller, and the controller hands
 * its page the flow, the save state and a cancellation token.
 */
#include "Application/Scripts/AppRatingFlow/Cheats/AppRatingFlowCheatsInstaller.h"

#include "Application/Scripts/AppRatingFlow/Cheats/AppRatingFlowCheatsPageUI.h"
#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application
{
namespace
{
class AppRatingFlowCheatsController final : public CheatsPageController<AppRatingFlowCheatsPageUI>
{
public:
    AppRatingFlowCheatsController(ICheatsController& cheats, AppRatingFlowController& flow,
                                  ISaveStateController& saveState)
        : CheatsPageController(cheats), _flow(flow), _saveState(saveState)
    {
    }

private:
    // The token belongs to this controller and not to the page, since the popup must be able to
    // outlast the page that opened it.
    void Setup(AppRatingFlowCheatsPageUI& page) override { page.Setup(_flow, _saveState, DestructionToken()); }

    AppRatingFlowController& _flow;
    ISaveStateController& _saveState;
};
}

void AppRatingFlowCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<AppRatingFlowCheatsController>();
}
}
