#pragma once

#include "Engine/Scene/Node.h"

#include <array>
#include <memory>
#include <vector>

namespace Corvalenta
{
// How a pose passes from one clip to the next.
struct PoseChange
{
    double Time = 0; // when it begins, on the clock of the component that plays the clips
    float FadeSeconds = 0;
    bool KeepsPose = true; // false: what the next clip does not move returns to rest
};

// One number of a node's pose, such as its height. Clips control it from the first `Want` until it is back at rest,
// which is the value it had before.
class PoseChannel
{
public:
    // Sets the value that a clip wants. If several layers want one, that of the last layer counts.
    void Want(float value, int layer);
    // Called when the layer's clip has ended. If that layer has set the goal, the number returns to rest or stays as it
    // is, until a clip wants it again.
    void LetGo(int layer, const PoseChange& change);
    // Fades from the current value to whatever is wanted from now on.
    void BeginFade(double now, float seconds);

    bool IsTaken() const { return _isTaken; }

    // Changes `value`, which is the node's current number. An angle fades the short way round. Returns false if the
    // value stays as it is.
    bool Update(float& value, double now, bool isAngle);

private:
    enum class Goal : std::uint8_t
    {
        Rest,
        Wanted,
        Kept, // as the last clip left it
    };

    Goal _goal = Goal::Rest;
    int _layer = 0; // the layer that has set the goal
    float _wanted = 0;
    float _rest = 0;
    float _from = 0; // where the fade began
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
    // The node's rotation as it was last written, and the angles that it was made of. Read back from the rotation,
    // angles beyond 90 degrees would come in another form, so they are kept for as long as nobody else turns the node.
    Vector3 _angles{0};
    Quaternion _rotation{1, 0, 0, 0};
};

// The nodes of a model that clips move, and how they stood before.
class AnimatedPose
{
public:
    // Adds the node if no clip has moved it so far.
    const std::shared_ptr<PosedNode>& Find(Node& node);

    // Called when the clip of that layer has ended.
    void LetGo(int layer, const PoseChange& change);
    // Moves all nodes to the pose that is wanted of them, or towards rest.
    void Show(double now);

private:
    std::vector<std::shared_ptr<PosedNode>> _nodes;
};
}
