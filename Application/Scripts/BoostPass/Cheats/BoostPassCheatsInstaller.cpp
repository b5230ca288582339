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
    BoostPassCheatsController(ICheatsController& cheats, IBoostPassController& boostPass)
        : CheatsPageController(cheats), _boostPass(boostPass)
    {
    }

private:
    void Setup(BoostPassCheatsPageUI& page) override { page.Setup(_boostPass, DestructionToken()); }

    IBoostPassController& _boostPass;
};
}

void BoostPassCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<BoostPassCheatsController>();
}
}
