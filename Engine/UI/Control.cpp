#include "Engine/UI/Control.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/UI/Effects.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
constexpr double PressSeconds = 0.07;
constexpr double ReleaseSeconds = 0.22;
// A touched control is pressed in by half at once, so that the player sees a reaction in the same frame.
constexpr float FirstDepth = 0.5f;
constexpr float PressedWay = 3; // downwards, in units
constexpr float DisabledOpacity = 0.75f;
// A control that appears late (see `LateControls`) stays invisible for this fraction of its waiting time, so that the
// player first sees what the screen is about.
constexpr float HiddenShare = 0.3f;

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

FIELDS(Control, _isInteractable, _pressedScale, _sound, _haptics)

bool Control::IsInteractable() const
{
    return _isInteractable && AreGroupsInteractable(GetNode());
}

void Control::OnPress(const PointerEvent& event)
{
    const bool isInteractable = IsInteractable();
    UISystem::Current().Touched.Raise(*this, isInteractable ? TouchKind::Press : TouchKind::Refused);
    if (isInteractable)
    {
        _isPressed = true;
        SetDown(true);
        Pressed.Raise();
    }
}

void Control::OnLeave(const PointerEvent& event)
{
    if (_isPressed)
    {
        SetDown(false);
        FingerLeft.Raise();
    }
}

void Control::OnReturn(const PointerEvent& event)
{
    SetDown(_isPressed);
}

void Control::OnRelease(const PointerEvent& event)
{
    SetDown(false);
    if (std::exchange(_isPressed, false))
    {
        Released.Raise();
    }
}

void Control::OnDisabled()
{
    _isPressed = _isDown = false;
}

void Control::SetDown(bool isDown)
{
    if (std::exchange(_isDown, isDown) != isDown)
    {
        _changeTime = Now();
    }
}

float Control::Depth() const
{
    const double seconds = Now() - _changeTime;
    if (_isDown)
    {
        return std::min(1.0f, FirstDepth + (1 - FirstDepth) * static_cast<float>(seconds / PressSeconds));
    }
    return 1 - Easing(Ease::OutBack)(static_cast<float>(std::min(1.0, seconds / ReleaseSeconds)));
}

void Control::Prepare(PaintState& state) const
{
    if (!_isInteractable)
    {
        state.Faded = 1;
        state.Opacity *= DisabledOpacity;
    }
    if (_pressedScale == 1)
    {
        // Most controls with this scale fill the screen: moving one would show what lies behind its edges.
        return;
    }
    const float depth = Depth();
    state.Scale(1 - depth * (1 - _pressedScale));
    state.Move({0, -depth * PressedWay});
    Enter(state, Entrance::Pop, (LateControls::GrowthOf(GetNode()) - HiddenShare) / (1 - HiddenShare));
}
}
