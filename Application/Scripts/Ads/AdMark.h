#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Control;
}

namespace Corvalenta::Application
{
// On what shows that a button now starts an advertisement: `_button`, or else the one that the mark lies on. A tap that
// was meant for the price before starts none, since the button takes no touch in its first second with the mark.
class AdMark final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnEnabled() override;

private:
    Ref<Control> _button;
};
}
