#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// Catches touches above everything else on the screen.
class UIBlockerBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetBlockerEnabled(bool isEnabled) { _blocker->SetActive(isEnabled); }
    void SetOverlayEnabled(bool isEnabled) { _overlay->SetActive(isEnabled); }

private:
    Ref<Node> _blocker; // catches all touches
    Ref<Node> _overlay; // asks to wait
};
}
