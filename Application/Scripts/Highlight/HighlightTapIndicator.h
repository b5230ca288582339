#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::Application
{
// A hand that taps an element, from the side that has more room.
class HighlightTapIndicator final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override { Follow(); }

    void Setup(Ref<UIElement> target);

private:
    void Follow();

    // Named after the side of the target on which the hand is.
    Ref<Node> _versionBottomRight;
    Ref<Node> _versionBottomLeft;
    Ref<Node> _versionTopRight;
    Ref<Node> _versionTopLeft;
    Vector2 _screenSlice{0.5f}; // from there on a target counts as right and top

    Ref<UIElement> _target;
};

// The movement of the hand.
class HighlightTapIndicatorVersionVisuals final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void OnCreated() override;
};
}
