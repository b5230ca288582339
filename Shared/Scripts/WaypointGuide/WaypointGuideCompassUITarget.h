#pragma once

#include "Engine/Math/Rect.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/UIElement.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

#include <memory>
#include <optional>

namespace Corvalenta
{
class Camera;
class UIGroup;
}

namespace Corvalenta::Shared
{
class CompassCrowd;
class ICameraController;

// Areas of a compass screen, given by nodes at their corners.
struct CompassAreas
{
    // Markers stay inside of this rectangle.
    Ref<Node> TargetMinLocation;
    Ref<Node> TargetMaxLocation;
    // Inside of this rectangle markers fade out, because the player can see the target itself.
    Ref<Node> FadeMinLocation;
    Ref<Node> FadeMaxLocation;
    // The lower corners, towards the middle of the screen, of what the meta screen shows at the top left and top right.
    // Markers stay out of both areas. Both nodes are optional.
    Ref<Node> KeepOutLeftLocation;
    Ref<Node> KeepOutRightLocation;
};

// A marker of a compass screen. It lies on its target, or at the screen's edge, pointing to the target. The template
// "Shared/CompassMarker" is an example.
class WaypointGuideCompassUITarget final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    struct UpdateEventData
    {
        Camera* WorldCamera = nullptr;
        IWaypointGuideTarget* Target = nullptr;
        // From the target's place on the screen to the middle of the area that holds the markers.
        Vector2 OffsetFromCenter{0};
    };

    void Fields(FieldVisitor& visit) override;

    // Raised after the marker has been placed: once in each fixed step, while there are a target and a camera.
    Event<UpdateEventData> Update;

    void Setup(IWaypointGuideTarget& target, CompassAreas areas, ICameraController& cameras,
               std::shared_ptr<CompassCrowd> crowd);
    void FadeIn() { Fade(1); }
    void FadeOut() { Fade(0); }

private:
    Task<> KeepPlaced(Ref<IWaypointGuideTarget> target, CompassAreas areas, Ref<ICameraController> cameras);
    void Place(Camera& camera, IWaypointGuideTarget& target, const CompassAreas& areas);
    // Moves the marker to `place`, or away from other markers there. Returns false if the marker must be hidden.
    bool TakePlace(Vector2 place, Vector2 middle, float remoteness, bool isNeeded);
    void Fade(float opacity);

    Ref<UIGroup> _fadeGroup;
    Ref<Node> _rotatingTransform; // the part that turns towards the target; its picture points up

    std::shared_ptr<CompassCrowd> _crowd;
    bool _isTargetActive = false;
    float _stepBack = 0; // how far the marker has moved towards the middle to make room for another one
    std::optional<float> _fadingTo;
};
}
