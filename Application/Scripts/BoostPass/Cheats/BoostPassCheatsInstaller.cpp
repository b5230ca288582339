/*
 * Puts the boost pass on a page of the cheats. The controller gets its dependencies through the
 * constructor and hands two of them on when a page is set up.
 */
#include "Application/Scripts/BoostPass/Cheats/BoostPassCheatsInstaller.h"

#include "Application/Scripts/BoostPass/Cheats/BoostPassCheatsPageUI.h"
#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application::BoosPass::Cheats
{
namespace
{
class BoostPassCheatsController final : public CheatsPageController<BoostPassCheatsPageUI>
{
public:
    BoostPassCheatsController(ICheatsController& cheats, IBoostPassController& boostPass,
                              CancellationToken applicationToken)
        : CheatsPageController(cheats), _boostPass(boostPass), _applicationToken(std::move(applicationToken))
    {
    }

private:
    void Setup(BoostPassCheatsPageUI& page) override { page.Setup(_boostPass, _applicationToken); }

    IBoostPassController& _boostPass;
    // Given to the page so that the pass's screen can stay open after the page is closed.
    CancellationToken _applicationToken;
};
}

void BoostPassCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<BoostPassCheatsController>();
}
}
