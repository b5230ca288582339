#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Widens the field of view of its node's camera on narrow screens, so that little is lost on the left and right.
class NarrowScreenCameraFovAdjuster final : public Component
{
public:
    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    void SetFieldOfView(float degrees);

    float _original = 0;
    // The angle that this component has set; if the camera has another one, that was set elsewhere and becomes
    // `_original`.
    float _adjusted = 0;
};
}
