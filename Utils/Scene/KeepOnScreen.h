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
// Keeps a bubble inside the screen, and lets it glide aside from elements that it must not cover. The bubble's parent
// is the point to which it belongs, such as a `WorldAnchor`, and must lie in an element that covers the screen.
class KeepOnScreen final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnEnabled() override { _aside.reset(); }
    void OnLateUpdate() override;

    void GiveWayTo(UIElement& area);

private:
    // The place nearest to `place` at which the bubble covers nothing of `_keepOut`. Empty if there is none between
    // `lowest` and `highest`.
    std::optional<Vector2> NearestFreePlace(Vector2 place, Vector2 lowest, Vector2 highest) const;

    // How far the bubble may be moved from `_place`; beyond that it leaves the screen together with its point.
    Vector2 _farthest{10000};
    std::vector<Ref<UIElement>> _keepOut; // elements that the bubble must not cover or lie under
    // The bubble's tip: a child at the middle of its edge, which is moved so that it still points to the bubble's
    // point.
    Ref<UIElement> _tip;

    Vector2 _place{0};             // where the template puts the bubble, seen from its point
    std::optional<Vector2> _aside; // how far the bubble has moved to avoid `_keepOut`; unset until it has appeared
};
}
