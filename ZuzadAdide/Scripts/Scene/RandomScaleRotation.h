#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Makes every copy of a decoration a little different.
class RandomScaleRotation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    float _minPositionY = 0; // added to the height
    float _maxPositionY = 0;
    float _minRotation = 0; // degrees
    float _maxRotation = 0;
    Vector3 _minScale{1};
    Vector3 _maxScale{1.5f};
};
}
