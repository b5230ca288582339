#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class UIElement;
}

namespace Corvalenta::Shared
{
// Coins that fly from the world to a counter of a screen: the template "Shared/FlyingCoins". They are made below this
// node, and catch no touches.
class FlyingCoins final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // One coin, from where the main camera sees that point. Done when it has landed, after a second of scaled time:
    // that is the moment to count it.
    Task<> Fly(Vector3 startPosition, float coinScale = 1, CancellationToken ct = {});

private:
    Ref<Node> _coinCountIcon;
    Template<UIElement> _coinIconTemplate;
    Curve _moveCurve; // the share of the way over that second
};
}
