#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Shortcuts through a run for those who build it; there are none unless the program was started with them.
class DeveloperKeys final : public Component
{
public:
    void OnUpdate() override;
};
}
