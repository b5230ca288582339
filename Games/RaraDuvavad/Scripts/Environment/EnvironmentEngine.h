#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::RaraDuvavad
{
class EnvironmentEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetEnabledForHomePortal(bool isEnabled) { _homePortal->SetActive(isEnabled); }

private:
    Ref<Node> _homePortal;
};
}
