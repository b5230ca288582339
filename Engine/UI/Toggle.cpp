/*
 * Switches a value on a click, shows it through nodes and a knob, and keeps a group to one toggle
 * that is on. When a toggle shows that it is on, it has `TurnOthersOff` switch off the others.
 * Those show themselves as off, which does not lead back to the group, so the calls end there.
 */
#include "Engine/UI/Toggle.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta
{
namespace
{
constexpr double SlideSeconds = 0.3;

void PutKnob(UIElement& knob, float share)
{
    const Vector2 place(share, 0.5f);
    knob.SetAnchors({place, place});
}
}

COMPONENT(Toggle, Control, _value, Optional(_on), Optional(_off), Optional(_page), Optional(_knob))

void Toggle::OnClick(const PointerEvent& event)
{
    if (IsInteractable() && !(Value() && GetNode().GetAbove<ToggleGroup>(Search::Active)))
    {
        // Listeners to the new value may destroy this toggle, so `self` is checked before `_knob`
        // is used again.
        const Ref<Control> self = *this;
        // Read before `Set`, because `Show` puts the knob at its new end at once, and the slide
        // must start where it was.
        const float knobPlace = _knob ? _knob->GetAnchors().Min.x : 0;
        Set(!Value());
        if (self && _knob)
        {
            SlideKnob(knobPlace);
        }
        UISystem::Current().Touched.Raise(self, TouchKind::Click);
    }
}

void Toggle::Show()
{
    const auto show = [](const Ref<Node>& node, bool isShown)
    {
        if (node)
        {
            node->SetActive(isShown);
        }
    };
    show(_on, Value());
    show(_page, Value());
    show(_off, !Value());
    if (_knob)
    {
        // A slide that is still running would move the knob away again.
        KillTweens(*_knob);
        PutKnob(*_knob, Value() ? 1 : 0);
    }
    if (const ToggleGroup* group = GetNode().GetAbove<ToggleGroup>(Search::All); group && Value())
    {
        group->TurnOthersOff(*this);
    }
}

void Toggle::SlideKnob(float from)
{
    UIElement& knob = *_knob;
    TweenValue<float>(
        knob, [&knob] { return knob.GetAnchors().Min.x; }, [&knob](float share) { PutKnob(knob, share); },
        Value() ? 1 : 0, SlideSeconds)
        .From(from)
        .Eased(Ease::OutBack)
        .On(TimeBase::Unscaled);
}

COMPONENT(ToggleGroup, Component)

void ToggleGroup::TurnOthersOff(const Toggle& toggle) const
{
    for (Toggle* other : GetNode().GetAllBelow<Toggle>(Search::All))
    {
        if (other != &toggle && other->Value())
        {
            other->Set(false);
        }
    }
}
}
