#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Camera;
class Environment;
}

namespace Corvalenta::RiruRazadav
{
class Island;

// Moves the camera. This node stands in the middle of the island and turns there; the camera below it looks at it from
// a fixed angle, and moves back as the island grows.
class IslandCamera final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

    // Stops following the island for a moment. Otherwise the picture would move under the finger, and a quick second
    // tap would hit something else.
    void Rest();
    // Positive degrees turn the island counter-clockwise on the screen.
    void Turn(float degrees);

    Event<float> Turned;

private:
    // What the camera shows, in cells.
    struct Framing
    {
        float ViewHeight = 0;
        float Lift = 0; // how far this node is below the middle of the picture
    };

    void MeasureIsland();
    Framing WantedFraming() const;
    void PlaceCamera();

    Ref<Island> _island;
    Ref<Camera> _camera;
    Ref<Environment> _environment;
    // A node with everything that must fill the picture. It is made for a picture that is 10 cells high, and scaled for
    // others.
    Ref<Node> _stage;
    // The least and the most cells that fit across the screen's narrower side.
    float _leastAcross = 5.6f;
    float _mostAcross = 24;
    // The share of the screen's height that the HUD leaves free, and how far the middle of that part lies below the
    // middle of the screen.
    float _freeHeightShare = 0.5f;
    float _dropShare = 0.095f;

    Vector3 _middle{0};
    // The radius of a circle around the middles of all blocks. A circle, so that turning the island doesn't change the
    // camera's distance.
    float _radius = 0;
    // How far up the picture a roof can reach, whichever way the island is turned.
    float _reachAbove = 0;
    // The upper and lower end of the island in the picture, as it is turned now, measured from this node.
    float _top = 0;
    float _bottom = 0;
    float _rest = 0; // seconds until the camera follows the island again
    Framing _framing;
};
}
