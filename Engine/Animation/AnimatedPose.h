#pragma once

#include "Engine/Scene/Node.h"

#include <array>
#include <memory>
#include <vector>

namespace Corvalenta
{

// From one clip to the next.
struct PoseChange
{
    double Time = 0;
    float FadeSeconds = 0;
    bool KeepsPose = true; // else what the next one does not move returns to rest
};

// One number of a node's pose. From the first `Want` until it is back at rest it belongs to the clips.
class PoseChannel
{
public:
    // Of several layers the last one has its way.
    void Want(float value, int layer);
    // If that layer has moved it, it now returns to rest or stays as it is, unless it is wanted again.
    void LetGo(int layer, const PoseChange& change);
    // From what it shows, to whatever is wanted of it from now on.
    void BeginFade(double now, float seconds);

    bool IsTaken() const { return _isTaken; }

    // `value` is what the node has. False if that stays.
    bool Update(float& value, double now, bool isAngle);

private:
    enum class Goal : std::uint8_t
    {
        Rest,
        Wanted,
        Kept, // as the last clip left it
    };

    Goal _goal = Goal::Rest;
    int _layer = 0; // that has set the goal
    float _wanted = 0;
    float _rest = 0;
    float _from = 0;
    double _fadeBegun = 0;
    float _fadeSeconds = 0;
    bool _isFadeNew = false;
    bool _isTaken = false;
};

// A node that clips move.
class PosedNode
{
public:
    enum Part : std::uint8_t
    {
        Position,
        Rotation, // degrees
        Scale,
    };

    explicit PosedNode(Node& node) : _node(node) {}

    Node* GetNode() const { return _node.Get(); }
    PoseChannel& Channel(Part part, int axis) { return _channels[part][axis]; }
    bool IsTaken(Part part) const;

    void LetGo(int layer, const PoseChange& change);
    void Show(double now);

private:
    bool Update(Part part, Vector3& values, double now);
    void ShowRotation(Node& node, double now);

    Ref<Node> _node;
    std::array<std::array<PoseChannel, 3>, 3> _channels;
    // Read back from the node, angles beyond 90 degrees come in another form. So they are kept for as long as nobody
    // else turns it.
    Vector3 _angles{0};
    Quaternion _rotation{1, 0, 0, 0};
};

// What clips have done to a model, and how it stood before.
class AnimatedPose
{
public:
    const std::shared_ptr<PosedNode>& Find(Node& node);

    // The clip of that layer has ended.
    void LetGo(int layer, const PoseChange& change);
    // Brings the nodes to what is wanted of them, or to rest.
    void Show(double now);

private:
    std::vector<std::shared_ptr<PosedNode>> _nodes;
};
}
