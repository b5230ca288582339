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
    Ref<Button> _refreshButton; // shows the popup at once
    Ref<Button> _resetButton;   // forgets what the player has answered
};
}
