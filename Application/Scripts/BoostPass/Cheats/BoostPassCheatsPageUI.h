#pragma once

#include "Application/Scripts/BoostPass/IBoostPassController.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application::BoosPass::Cheats
{
class BoostPassCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    // `ct` closes the pass's screen, which stays open when this page is closed.
    void Setup(IBoostPassController& boostPass, CancellationToken ct);

private:
    Ref<Button> _showButton;
};
}
