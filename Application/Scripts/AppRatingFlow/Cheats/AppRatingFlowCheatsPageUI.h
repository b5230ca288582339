#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
class AppRatingFlowController;
class ISaveStateController;

class AppRatingFlowCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    // The popup opens below the menu, so `ct` must outlast this page.
    void Setup(AppRatingFlowController& flow, ISaveStateController& saveState, CancellationToken ct);

private:
    Ref<Button> _refreshButton; // asks at once
    Ref<Button> _resetButton;   // forgets what the player has answered
};
}
