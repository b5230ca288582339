#pragma once

#include "Engine/UI/ValueControl.h"

namespace Corvalenta
{
class Image;

class Slider final : public ValueControl<float>, public IDragHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    float Max() const { return _max; }
    void SetRange(float min, float max);
    // Where the value lies between the ends of the range, from 0 to 1.
    float Share() const;

    void OnPress(const PointerEvent& event) override;
    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

private:
    float Accept(float value) const override;
    void Show() override;

    float _min = 0;
    float _max = 1;
    bool _isWhole = false; // whether the value is always a whole number
    Ref<Image> _bar;       // filled up to the value
    Ref<UIElement> _handle;
};
}
