#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class UIElement;
}

namespace Corvalenta::Utils
{
// Moves a bubble in from the edges of the screen, and glides aside for what it gives way to. Its parent is the point
// that it hangs on, such as a `WorldAnchor`, and lies in an element that covers the screen.
class KeepOnScreen final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnEnabled() override { _aside.reset(); }
    void OnLateUpdate() override;

    void GiveWayTo(UIElement& area) { _keepOut.emplace_back(area); }

private:
    std::optional<Vector2> NearestFreePlace(Vector2 place, Vector2 lowest, Vector2 highest) const;

    Vector2 _farthest{10000};             // from its place; beyond that it follows its point out of sight
    std::vector<Ref<UIElement>> _keepOut; // what it must not lie under, or hide
    Ref<UIElement> _tip;                  // a child in the middle of its edge, which goes on showing the point

    Vector2 _place{0};
    std::optional<Vector2> _aside; // where it is on its way round what it gives way to; unset: it has yet to appear
};
}
