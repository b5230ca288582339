#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Shared
{
// Covers the games button while that is locked. Shows a message saying so when it appears and whenever it is tapped.
// At present `MetaScreen` never locks the button.
class UniversalMetaUIGameSelectionLock final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnEnabled() override { ShowLockedMessage().Forget(); }

private:
    Task<> ShowLockedMessage();

    Ref<Button> _tapArea;
    Ref<Node> _notification;
};
}
