#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Moves its node with a finger, parallel to the picture of the main camera.
class DragTranslate final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // With 1 the node moves exactly as far as the finger.
    float Sensitivity() const { return _sensitivity; }
    void SetSensitivity(float sensitivity) { _sensitivity = sensitivity; }

private:
    float _sensitivity = 1;
};
}
