#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Keys for developers, which work only if the program was started with developer tools.
class DeveloperKeys final : public Component
{
public:
    void OnUpdate() override;
};
}
