#pragma once

#include "Engine/UI/LateControls.h"

namespace Corvalenta
{
class Control;
}

namespace Corvalenta::Application
{
// On what shows that a button now starts an advertisement: `_button`, or else the one that the mark lies on. A tap that
// was meant for the price before starts none, since the button takes no touch in its first second with the mark, nor
// from who taps on and on.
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
