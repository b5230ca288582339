#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Lets its node lean back, so that it faces the camera above, even if a parent turns.
class FacesCamera final : public Component
{
public:
    void OnUpdate() override;
};
}
