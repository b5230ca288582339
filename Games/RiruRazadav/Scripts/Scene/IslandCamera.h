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

// The camera's rig. It stands in the island's middle and turns there; the camera looks at it from a fixed slant, and
// backs away as the island grows.
class IslandCamera final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnLateUpdate() override;

    // Stops following the island for a moment, or a quick second tap would hit what has slid under the finger.
    void Rest();
    // Positive degrees turn the island counter-clockwise on the screen.
    void Turn(float degrees);

    Event<float> Turned;

private:
    // In cells, as the camera sees them.
    struct Framing
    {
        float ViewHeight = 0;
        float Lift = 0; // of the picture's middle above the rig
    };

    void MeasureIsland();
    Framing WantedFraming() const;
    void PlaceCamera();

    Ref<Island> _island;
    Ref<Camera> _camera;
    Ref<Environment> _environment;
    // Made for a picture 10 cells high, and scaled to fill any other alike.
    Ref<Node> _stage;
    // Cells across the screen's narrower side.
    float _leastAcross = 5.6f;
    float _mostAcross = 24;
    // What the HUD leaves of the screen's height, and how far the middle of that lies below the screen's.
    float _freeHeightShare = 0.5f;
    float _dropShare = 0.095f;

    Vector3 _middle{0};
    // Of a circle round the blocks, so that turning does not change how far away the camera is.
    float _radius = 0;
    // How far up the picture a roof can reach, however the island is turned.
    float _reachAbove = 0;
    // The upper and the lower end of the island as it is turned now, from the rig up the picture.
    float _top = 0;
    float _bottom = 0;
    float _rest = 0;
    Framing _framing;
};
}
