#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Splines/Spline.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta::ZiruvAridi
{
class SlideObject;

// Belongs on the root of a track's template. Creates the track's spline and the groups of objects from a few numbers.
class SlideTrack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Throws a `JsonError` if no track can be made of the numbers.
    void Check() const;

    Spline& SlideSpline() const { return *_slideSpline; }
    Node& SlideObjects() const { return *_slideObjects; }
    // The pose of the start area: horizontal, facing in the direction in which the chute begins.
    Pose StartArea() const;

private:
    std::vector<SplinePoint> LayPoints() const;
    void AddGroups();

    Ref<Spline> _slideSpline;
    Ref<Node> _slideObjects;
    Vector3 _startAreaOffset{0};

    // Each leg of the track is a vector: its length as seen from above, the angle in degrees by which it turns right,
    // and the height that it loses.
    Vector3 _leadIn{0};
    std::vector<Vector3> _legs;
    Vector3 _runOut{0};
    // Every track ends here, heading forward, because the pool belongs to the scene. The place of the start follows
    // from that.
    Vector3 _end{0};
    float _size = 1; // scale of the chute's cross-section

    // One letter for each group of objects. The groups are evenly spaced between the two shares of the track.
    std::string _groups;
    Vector2 _groupShares{0, 1};
    std::map<std::string, Template<SlideObject>> _groupsByLetter;
};
}
