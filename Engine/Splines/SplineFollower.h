#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Splines/Spline.h"

namespace Corvalenta
{
// Moves its node along a spline with a constant speed, rotated along the curve. It stops at both ends.
class SplineFollower final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Spline* GetSpline() const { return _spline.Get(); }
    // Moves the node to another spline, at the same fraction of its length. Without a spline it stays where it is.
    void SetSpline(Spline* spline);

    float Share() const { return static_cast<float>(_share); }
    void SetShare(float share);
    // Moves the node by a distance along the curve; a negative distance moves it back.
    void Move(float distance);

    float Speed() const { return _speed; }
    void SetSpeed(float unitsPerSecond) { _speed = unitsPerSecond; }
    bool IsFollowing() const { return _isFollowing; }
    // Whether the node moves by itself, with `Speed`.
    void SetFollowing(bool isFollowing) { _isFollowing = isFollowing; }

    void OnCreated() override { PlaceNode(); }
    void OnUpdate() override;

private:
    void PlaceNode() const;

    Ref<Spline> _spline;
    float _speed = 0;
    double _share = 0; // a double, because it is the sum of thousands of small steps
    bool _isFollowing = true;
};
}
