#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"

namespace Corvalenta::VerurAvivezer
{
// The lane in the picture, which its node carries: flat in a wide window, and the steeper the taller that is, so that
// toys are as large as the screens around them allow. The rules know nothing of it: for them its x axis is the lane.
class LaneView final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // The ground and the wall behind it stay level.
    Node& BackdropPlace() const { return *_backdropPlace; }
    // Above the screens' buttons.
    float Bottom() const { return _bottom; }
    // Of the window, to both sides of the middle.
    float HalfWidth() const { return _halfWidth; }

private:
    void Fit(Vector2 screen);

    Ref<Camera> _camera;
    Ref<Node> _backdropPlace;
    float _length = 0;       // from base to base
    Vector2 _baseSize{0};    // with the character and the health bar on it, and the ground before it
    float _coveredAbove = 0; // by screens, in their units
    float _coveredBelow = 0;

    float _bottom = 0;
    float _halfWidth = 0;
};

inline constexpr float Foremost = -10; // the z of what is seen before everybody on the lane

// Keeps a child of the lane upright at a place on it. Who is seen lower stands in front.
void StandOnLane(Node& node, Vector2 place, float depth);
}
