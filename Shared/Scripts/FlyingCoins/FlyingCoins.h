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
// Lets coins fly from the world to a counter on the screen. The template is "Shared/FlyingCoins". The coins are created
// below this node, and touches go through them.
class FlyingCoins final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Lets one coin fly from where the main camera shows `startPosition`. Returns when the coin lands, after one second
    // of scaled time. That is the moment to add it to the counter.
    Task<> Fly(Vector3 startPosition, float coinScale = 1, CancellationToken ct = {});

private:
    Ref<Node> _coinCountIcon;
    Template<UIElement> _coinIconTemplate;
    Curve _moveCurve; // maps the share of the flight's second to the share of its way
};
}
