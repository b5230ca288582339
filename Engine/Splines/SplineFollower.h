#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Splines/Spline.h"

namespace Corvalenta
{
// Keeps its node on a spline, turned along it. Stops at both ends.
class SplineFollower final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Spline* GetSpline() const { return _spline.Get(); }
    // Puts the node onto it, at the same share.
    void SetSpline(Spline* spline);

    float Share() const { return static_cast<float>(_share); }
    void SetShare(float share);
    // By a distance along the curve, backwards if negative.
    void Move(float distance);

    float Speed() const { return _speed; }
    void SetSpeed(float unitsPerSecond) { _speed = unitsPerSecond; }
    bool IsFollowing() const { return _isFollowing; }
    // Whether it moves by itself, with its speed.
    void SetFollowing(bool isFollowing) { _isFollowing = isFollowing; }

    void OnCreated() override { PlaceNode(); }
    void OnUpdate() override;

private:
    void PlaceNode() const;

    Ref<Spline> _spline;
    float _speed = 0;
    double _share = 0; // sums up thousands of small steps
    bool _isFollowing = true;
};
}
