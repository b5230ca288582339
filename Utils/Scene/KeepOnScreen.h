#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class UIElement;
}

namespace Corvalenta::Utils
{
// Moves a bubble in from the edges of the screen. Its parent is the point that it hangs on, such as a `WorldAnchor`,
// and lies in an element that covers the screen.
class KeepOnScreen final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

private:
    Vector2 _farthest{10000}; // from its place; beyond that it follows its point out of sight
    Ref<UIElement> _tip;      // a child in the middle of its edge, which goes on showing the point

    Vector2 _place{0};
};
}
