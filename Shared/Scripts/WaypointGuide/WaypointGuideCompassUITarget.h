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

// Corners of two rectangles, as nodes beside the markers.
struct CompassAreas
{
    // Markers are held inside of this one.
    Ref<Node> TargetMinLocation;
    Ref<Node> TargetMaxLocation;
    // Inside of this one they fade out: the target itself is in sight.
    Ref<Node> FadeMinLocation;
    Ref<Node> FadeMaxLocation;
    // The inner lower corners of what the meta screen shows at the top left and right. Markers keep out of both areas.
    // May be missing.
    Ref<Node> KeepOutLeftLocation;
    Ref<Node> KeepOutRightLocation;
};

// A marker of a compass screen: lies over its target, or at the edge and pointing to it. "Shared/CompassMarker" is one.
class WaypointGuideCompassUITarget final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    struct UpdateEventData
    {
        Camera* WorldCamera = nullptr;
        IWaypointGuideTarget* Target = nullptr;
        Vector2 OffsetFromCenter{0}; // from the marker, before it is held, to the middle of its rectangle
    };

    void Fields(FieldVisitor& visit) override;

    // Each time it has been placed, which is once per fixed step.
    Event<UpdateEventData> Update;

    void Setup(IWaypointGuideTarget& target, CompassAreas areas, ICameraController& cameras,
               std::shared_ptr<CompassCrowd> crowd);
    void FadeIn() { Fade(1); }
    void FadeOut() { Fade(0); }

private:
    Task<> KeepPlaced(Ref<IWaypointGuideTarget> target, CompassAreas areas, Ref<ICameraController> cameras);
    void Place(Camera& camera, IWaypointGuideTarget& target, const CompassAreas& areas);
    // False if it is not to be seen.
    bool TakePlace(Vector2 place, Vector2 middle, float remoteness, bool isNeeded);
    void Fade(float opacity);

    Ref<UIGroup> _fadeGroup;
    Ref<Node> _rotatingTransform; // points up as it is drawn

    std::shared_ptr<CompassCrowd> _crowd;
    bool _isTargetActive = false;
    float _stepBack = 0; // from its place, for another marker
    std::optional<float> _fadingTo;
};
}
