#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Shows more from top to bottom on a narrow screen, so that little is lost on the left and right. On the node of the
// camera.
class NarrowScreenCameraFovAdjuster final : public Component
{
public:
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    void SetFieldOfView(float degrees);

    float _original = 0;
    float _adjusted = 0; // another one was set by somebody else, and is a new original
};
}
