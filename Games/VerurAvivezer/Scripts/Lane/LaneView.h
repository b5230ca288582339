#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"

namespace Corvalenta::VerurAvivezer
{
// Fits the lane into the window. In a wide window the lane is horizontal. The taller the window, the more steeply the
// lane rises, so that the toys are as large as possible between the buttons. The rules of fighting do not depend on
// this: for them the lane is the x axis of this node.
class LaneView final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // The parent of the backdrop, which always stays horizontal.
    Node& BackdropPlace() const { return *_backdropPlace; }
    // The lowest y that is visible above the buttons.
    float Bottom() const { return _bottom; }
    // Half the width of the window, in units of the scene.
    float HalfWidth() const { return _halfWidth; }

private:
    void Fit(Vector2 screen);

    Ref<Camera> _camera;
    Ref<Node> _backdropPlace;
    float _length = 0;       // distance between the bases
    Vector2 _baseSize{0};    // including the character and the health bar on the base, and the ground in front of it
    float _coveredAbove = 0; // height that screens cover at the top, in units of the UI
    float _coveredBelow = 0; // height that screens cover at the bottom, in units of the UI

    float _bottom = 0;
    float _halfWidth = 0;
};

inline constexpr float Foremost = -10; // the z of things that are drawn in front of everything on the lane

// Places a child of the lane upright at a position on it. Nodes that are lower in the picture are drawn in front.
// `depth` moves the node backwards, behind others at the same height.
void StandOnLane(Node& node, Vector2 place, float depth);
}
