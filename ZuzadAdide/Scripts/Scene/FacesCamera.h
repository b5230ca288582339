#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Keeps its node turned towards the camera, even if a parent turns.
class FacesCamera final : public Component
{
public:
    void OnUpdate() override;
};
}
