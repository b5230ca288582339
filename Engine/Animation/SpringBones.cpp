/*
 * Simulates one spring-driven tip per root in world space and turns the root towards it late in
 * the frame. `Straighten` restores the saved local rotations before the next update's movement,
 * while tips and velocities carry on.
 */
#include "Engine/Animation/SpringBones.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Time/Clock.h"

#include <algorithm>
#include <utility>

namespace Corvalenta
{
namespace
{
// Frames are divided into steps no longer than this: in longer ones a stiff spring would swing ever wider.
constexpr float LongestStep = 1.0f / 120; // seconds
}

COMPONENT(SpringBones, Component, _roots, _tip, _stiffness, _damping, _gravity, _maxAngle)

void SpringBones::SetRoots(std::vector<Ref<Node>> roots)
{
    // Must come before `Rebuild`, which discards the bones and with them the saved rotations.
    Straighten();
    _roots = std::move(roots);
    Rebuild();
}

void SpringBones::Rebuild()
{
    _bones.clear();
    for (const Ref<Node>& root : _roots)
    {
        if (root)
        {
            _bones.push_back({.Joint = root, .Tip = root->ToWorldPoint(_tip)});
        }
    }
}

void SpringBones::Straighten()
{
    for (Bone& bone : _bones)
    {
        if (std::exchange(bone.IsTurned, false) && bone.Joint)
        {
            bone.Joint->SetLocalRotation(bone.Unturned);
        }
    }
}

void SpringBones::OnLateUpdate()
{
    for (Bone& bone : _bones)
    {
        if (bone.Joint)
        {
            Swing(bone, DeltaTime());
        }
    }
}

void SpringBones::Swing(Bone& bone, float seconds) const
{
    Node& joint = *bone.Joint;
    const Vector3 origin = joint.Position();
    const Vector3 place = joint.ToWorldPoint(_tip);
    // A frame of 0.02 seconds makes 3 steps. At least one step keeps a frame of length 0 from
    // dividing by zero.
    const int steps = std::max(1, CeilToInt(seconds / LongestStep));
    const float step = seconds / static_cast<float>(steps);
    for (int i = 0; i < steps; ++i)
    {
        // The velocity is updated first and the tip then moves by the new one, which keeps the
        // spring steadier than the reverse order.
        bone.Velocity += ((place - bone.Tip) * _stiffness - bone.Velocity * _damping - Axis::Up * _gravity) * step;
        bone.Tip += bone.Velocity * step;
    }

    const Quaternion turn = RotateTowards({1, 0, 0, 0}, FromTo(place - origin, bone.Tip - origin), _maxAngle);
    // Puts the tip back at its fixed distance from the joint and within `_maxAngle`, as the spring
    // alone keeps neither.
    bone.Tip = origin + turn * (place - origin);
    bone.Unturned = joint.LocalRotation();
    bone.IsTurned = true;
    // `turn` is in world space, so it goes on the left of the world rotation.
    joint.SetRotation(turn * joint.Rotation());
}
}
