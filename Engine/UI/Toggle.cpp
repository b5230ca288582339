#include "Engine/UI/Toggle.h"

#include "Engine/Fields.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta
{
void Toggle::Fields(FieldVisitor& visit)
{
    Control::Fields(visit);
    visit("_value", _value);
    visit("_on", _on, FieldMark::Optional);
    visit("_off", _off, FieldMark::Optional);
    visit("_page", _page, FieldMark::Optional);
    visit("_knob", _knob, FieldMark::Optional);
}
REGISTER(Toggle)

void Toggle::OnClick(const PointerEvent& event)
{
    const ToggleGroup* group = GetNode().GetAbove<ToggleGroup>(Search::Active);
    if (IsInteractable() && !(group && Value() && !group->CanBeEmpty()))
    {
        const Ref<Control> self = *this;
        Set(!Value());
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
        const Vector2 side(Value() ? 1 : 0, 0.5f);
        _knob->SetAnchors({side, side});
    }
    if (const ToggleGroup* group = GetNode().GetAbove<ToggleGroup>(Search::All); group && Value())
    {
        group->TurnOthersOff(*this);
    }
}

COMPONENT(ToggleGroup, Component, _canBeEmpty)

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
