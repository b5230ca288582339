#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Moves its node with a finger across the picture of the main camera.
class DragTranslate final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // 1: exactly below the finger.
    float Sensitivity() const { return _sensitivity; }
    void SetSensitivity(float sensitivity) { _sensitivity = sensitivity; }

private:
    float _sensitivity = 1;
};
}
