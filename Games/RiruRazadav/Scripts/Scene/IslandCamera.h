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

    // Positive degrees turn the island counter-clockwise on the screen.
    void Turn(float degrees);

    Event<float> Turned;

private:
    void MeasureIsland();
    // How many cells the picture is to be high, where the rig stands.
    float WantedViewHeight() const;
    void PlaceCamera();

    Ref<Island> _island;
    Ref<Camera> _camera;
    Ref<Environment> _environment;
    // Cells across the screen's narrower side.
    float _leastAcross = 5.6f;
    float _mostAcross = 24;
    // What the HUD leaves of the screen's height, and how far the middle of that lies below the screen's.
    float _freeHeightShare = 0.54f;
    float _dropShare = 0.045f;

    Vector3 _middle{0};
    float _radius = 0;
    float _viewHeight = 0;
};
}
