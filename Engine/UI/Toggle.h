#pragma once

#include "Engine/UI/ValueControl.h"

namespace Corvalenta
{
// A switch, a check box, a tab or a page dot.
class Toggle final : public ValueControl<bool>, public IClickHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnClick(const PointerEvent& event) override;

private:
    void Show() override;
    void SlideKnob(float from);

    Ref<Node> _on; // shown while it is on
    Ref<Node> _off;
    Ref<Node> _page;      // of a tab: shown while it is on
    Ref<UIElement> _knob; // on the left while it is off; slides when it is pressed
};

// Of the toggles below it at most one is on.
class ToggleGroup final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void TurnOthersOff(const Toggle& toggle) const;
    // Whether pressing the one that is on turns it off.
    bool CanBeEmpty() const { return _canBeEmpty; }

private:
    bool _canBeEmpty = false;
};
}
