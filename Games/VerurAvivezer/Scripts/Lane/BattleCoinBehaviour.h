#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"

namespace Corvalenta::VerurAvivezer
{
// A coin that hops once, with a random height and duration.
class BattleCoinBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Ref<Node> _sprite;
    float _jumpHeight = 0;
    float _jumpAscentDuration = 0;            // seconds
    float _jumpDescentDurationWithBounce = 0; // seconds
    // Smallest and largest random factor.
    Vector2 _durationVariation{1};
    Vector2 _jumpHeightVariation{1};
};
}
