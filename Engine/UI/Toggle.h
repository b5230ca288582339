#pragma once

#include "Engine/UI/ValueControl.h"

namespace Corvalenta
{
// A switch, a tab or a page dot.
class Toggle final : public ValueControl<bool>, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnClick(const PointerEvent& event) override;

private:
    void Show() override;
    void SlideKnob(float from);

    Ref<Node> _on;        // shown while the toggle is on
    Ref<Node> _off;       // shown while the toggle is off
    Ref<Node> _page;      // the page that belongs to a tab; shown while the tab is on
    Ref<UIElement> _knob; // at the left while the toggle is off, at the right while it is on
};

// Lets at most one of the toggles below its node be on. The player cannot turn off that one.
class ToggleGroup final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void TurnOthersOff(const Toggle& toggle) const;
};
}
