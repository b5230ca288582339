#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::RaraDuvavad
{
// The camp's surroundings. The portal home is hidden in every level.
class EnvironmentEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetEnabledForHomePortal(bool isEnabled) { _homePortal->SetActive(isEnabled); }

private:
    Ref<Node> _homePortal;
};
}
