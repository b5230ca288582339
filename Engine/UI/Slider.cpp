/*
 * Turns the finger's place along the bar into a value, and the value back into the look of bar and
 * handle. A press sets the value just as a drag does, because `OnPress` goes on to `OnDrag`.
 */
#include "Engine/UI/Slider.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Image.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
COMPONENT(Slider, Control, _value, _min, _max, _isWhole, Optional(_bar), Optional(_handle))

void Slider::SetRange(float min, float max)
{
    _min = min;
    _max = max;
    Set(Value());
}

float Slider::Share() const
{
    return _max > _min ? (Value() - _min) / (_max - _min) : 0;
}

float Slider::Accept(float value) const
{
    // `std::clamp` needs its ends in order. If `_max` lies below `_min`, the result is `_min`.
    return std::clamp(_isWhole ? std::round(value) : value, _min, std::max(_min, _max));
}

void Slider::Show()
{
    const float share = Share();
    if (_bar)
    {
        _bar->SetFill(share);
    }
    if (_handle)
    {
        _handle->SetAnchors({{share, 0.5f}, {share, 0.5f}});
    }
}

void Slider::OnPress(const PointerEvent& event)
{
    Control::OnPress(event);
    OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event)
{
    if (!IsInteractable())
    {
        return;
    }
    const UIElement& element = *Get<UIElement>();
    const Canvas* canvas = element.GetCanvas();
    // The handle's middle never reaches the ends of the bar.
    const float inset = _handle ? _handle->Size().x / 2 : 0;
    const Rect rect = element.LocalRect();
    const float way = std::max(1.0f, rect.Size.x - 2 * inset);
    const float at = canvas ? GetNode().ToLocalPoint(canvas->ToWorld(event.Position)).x : 0;
    // With a bar 400 wide and a handle of 40, `inset` is 20 and `way` 360, so a touch 110 from the
    // left end gives 90 / 360 = 0.25 of the range.
    Set(_min + (_max - _min) * std::clamp((at - rect.Min.x - inset) / way, 0.0f, 1.0f));
}
}
