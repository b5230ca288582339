#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Keeps its node turned towards the camera, however the things turn on which it stands.
class FacesCamera final : public Component
{
public:
    void OnUpdate() override;
};
}
