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
    // `ct` ends the popup. It must outlast this page, because the popup only becomes visible when the menu closes.
    void Setup(AppRatingFlowController& flow, ISaveStateController& saveState, CancellationToken ct);

private:
    Ref<Button> _refreshButton; // opens the popup, even if it is not time for it yet
    Ref<Button> _resetButton;   // forgets what the player has answered
};
}
