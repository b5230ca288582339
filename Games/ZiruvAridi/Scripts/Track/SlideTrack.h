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

// The root of a track's template. It lays its spline and its groups out from a few numbers.
class SlideTrack final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Throws `JsonError` for numbers that make no track.
    void Check() const;

    Spline& SlideSpline() const { return *_slideSpline; }
    Node& SlideObjects() const { return *_slideObjects; }
    // Level, and turned as the chute begins.
    Pose StartArea() const;

private:
    std::vector<SplinePoint> LayPoints() const;
    void AddGroups();

    Ref<Spline> _slideSpline;
    Ref<Node> _slideObjects;
    Vector3 _startAreaOffset{0};

    // A leg is its length seen from above, the degrees by which it bends to the right, and how far it falls.
    Vector3 _leadIn{0};
    std::vector<Vector3> _legs;
    Vector3 _runOut{0};
    // The pool belongs to the scene: every track arrives here, heading forward, and begins wherever that puts it.
    Vector3 _end{0};
    float _size = 1;

    // A letter for each group; they lie evenly between the two shares.
    std::string _groups;
    Vector2 _groupShares{0, 1};
    std::map<std::string, Template<SlideObject>> _groupsByLetter;
};
}
