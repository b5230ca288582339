#pragma once

#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
// Lets nodes dangle: the tip of each trails behind its parent's movement on a damped spring, and the node is turned to
// point at it. Only for the picture: the turn is added after animators and tweens, and taken back before the next ones.
class SpringBones final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { Rebuild(); }
    void OnDisabled() override { Straighten(); }
    void OnUpdate() override { Straighten(); }
    void OnLateUpdate() override;

    const std::vector<Ref<Node>>& Roots() const { return _roots; }
    // The nodes that dangle. They begin at rest, and may vanish at any time.
    void SetRoots(std::vector<Ref<Node>> roots);

private:
    struct Bone
    {
        Ref<Node> Joint;
        Vector3 Tip{0}; // in the world
        Vector3 Velocity{0};
        Quaternion Unturned{1, 0, 0, 0}; // the joint's local rotation without the turn
        bool IsTurned = false;
    };

    void Rebuild();
    void Straighten();
    void Swing(Bone& bone, float seconds) const;

    std::vector<Ref<Node>> _roots;
    Vector3 _tip{0, -0.4f, 0}; // in the space of each root
    float _stiffness = 80;     // acceleration per unit that a tip is away from its place
    float _damping = 6;        // deceleration per unit of a tip's speed
    float _gravity = 0;        // downward acceleration
    float _maxAngle = 60;      // degrees

    std::vector<Bone> _bones;
};
}
