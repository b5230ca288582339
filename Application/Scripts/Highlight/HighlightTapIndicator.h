#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::Application
{
// A hand that taps on an element. It stands on the side where the screen has more room.
class HighlightTapIndicator final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;
    // A hand that comes into sight late in a frame would otherwise be drawn once where it stood before.
    void OnEnabled() override { Follow(); }
    void OnLateUpdate() override { Follow(); }

    void Setup(Ref<UIElement> target);

private:
    void Follow();

    // Named after the side of the target on which the hand stands.
    Ref<Node> _versionBottomRight;
    Ref<Node> _versionBottomLeft;
    Ref<Node> _versionTopRight;
    Ref<Node> _versionTopLeft;
    Vector2 _screenSlice{0.5f}; // as a share of the screen: a target beyond this point counts as right or top

    Ref<UIElement> _target;
};

// Moves the hand to the target and back, again and again.
class HighlightTapIndicatorVersionVisuals final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void OnCreated() override;
};
}
