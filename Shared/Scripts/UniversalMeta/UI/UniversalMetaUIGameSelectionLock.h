#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Shared
{
// Lies over the games button while that is locked, and says so when it appears and when it is tapped.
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
