#pragma once

#include "Engine/UI/LateControls.h"

namespace Corvalenta
{
class Control;
}

namespace Corvalenta::Application
{
// Belongs on the picture which shows that a button now starts an advertisement instead of taking a price. For the first
// second after the picture appears, and for as long as the player keeps tapping, the button takes no touch: a tap that
// was meant for the price starts no advertisement. The button is `_button`, or else the control that the picture lies
// on.
class AdMark final : public LateControls
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    const Node& Held() const override;
    bool IsInSight() const override { return true; }

    Ref<Control> _button;
};
}
