/*
 * Keeps the tree of nodes and their poses. Each node stores its local placement, while its world
 * placement is a cache computed on demand from the parent's. A change marks the caches of the
 * subtree stale, but nodes with observers are recomputed at once and report. Beside this, the
 * movement within the latest fixed step is recorded as a way back, from which the drawn placement
 * is blended without touching the real one.
 */
#include "Engine/Scene/Node.h"

#include "Engine/Engine.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/World.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

namespace Corvalenta
{
namespace
{
// A longer movement within one fixed step is a jump, which is not drawn on its way: it would mean 125 units a second.
constexpr float LongestStep = 2.5f;

// A scale of 0 hides a node. Dividing by it must still give finite coordinates.
Vector3 Divide(Vector3 value, Vector3 scale)
{
    for (int i = 0; i < 3; ++i)
    {
        value[i] = scale[i] != 0 ? value[i] / scale[i] : 0;
    }
    return value;
}

// How a rotation below a node with this scale looks from outside: S * rotation * S, where S has the signs of the scale.
// Doing it twice gives the rotation back.
Quaternion Mirrored(Quaternion rotation, Vector3 scale)
{
    const Vector3 sign{scale.x < 0 ? -1 : 1, scale.y < 0 ? -1 : 1, scale.z < 0 ? -1 : 1};
    // A scale of -1 on X alone turns 90 degrees about Y into -90 and leaves a turn about X
    // unchanged.
    return {rotation.w, rotation.x * sign.y * sign.z, rotation.y * sign.x * sign.z, rotation.z * sign.x * sign.y};
}

Quaternion ToLocalRotation(const Node& parent, Quaternion world)
{
    return Mirrored(glm::inverse(parent.Rotation()) * world, parent.WorldScale());
}
}

Node::Node(std::string name, int layer) : _name(std::move(name)), _layer(layer)
{
    ++World::Current()._nodeCount;
}

Node::~Node()
{
    if (Engine::IsRunning())
    {
        --World::Current()._nodeCount;
    }
}

Node& Node::Create(std::string name, Node* parent)
{
    Node& node = NodeBuilder::CreateAsleep(std::move(name), parent);
    NodeBuilder::Wake(node);
    return node;
}

void Node::SetLayer(int layer)
{
    if (std::exchange(_layer, layer) != layer)
    {
        // An index survives an observer that adds another one during the call, where an iterator
        // could be invalidated.
        for (std::size_t i = 0; i < _observers.size(); ++i)
        {
            _observers[i]->OnLayerChanged();
        }
    }
}

void Node::SetLayerOfSubtree(int layer)
{
    SetLayer(layer);
    for (Node* child : _children)
    {
        child->SetLayerOfSubtree(layer);
    }
}

std::string Node::Path() const
{
    const Node* parent = Parent();
    return parent ? parent->Path() + "/" + _name : _name;
}

std::string Node::Describe() const
{
    return "node '" + Path() + "'";
}

void Node::SetActive(bool isActive)
{
    if (_isSelfActive != isActive)
    {
        _isSelfActive = isActive;
        World::Current().UpdateActivity(*this);
    }
}

void Node::ActiveWhile(const Stream<bool>& flag)
{
    flag.Subscribe(this, &Node::SetActive);
}

Node* Node::Parent() const
{
    // Roots do have a parent, the hidden node of their scene, which is concealed here. Poses and
    // paths are worked out through Parent(), the structure through _parent.
    return _parent && !_parent->_isScene ? _parent : nullptr;
}

bool Node::IsBelow(const Node& ancestor) const
{
    for (const Node* node = _parent; node; node = node->_parent)
    {
        if (node == &ancestor)
        {
            return true;
        }
    }
    return false;
}

void Node::Link(Node& parent)
{
    _parent = &parent;
    parent._children.push_back(this);
}

void Node::Unlink()
{
    if (_parent)
    {
        // _parent still names the old parent afterwards; SetParent overwrites it by calling Link
        // next.
        std::erase(_parent->_children, this);
    }
}

void Node::SetParent(Node* parent, bool keepsWorldPose)
{
    Node* target = parent;
    if (!target)
    {
        target = GetScene()._root.Get();
    }
    if (!target || target == _parent || IsDestroyed())
    {
        return;
    }
    // A cycle would make walks up the tree, such as IsBelow, run forever.
    if (target == this || target->IsBelow(*this))
    {
        LogError("{} cannot be moved below itself.", Describe());
        return;
    }
    if (target->IsDestroyed())
    {
        LogError("{} cannot be moved below {}, which is destroyed.", Describe(), target->Describe());
        return;
    }

    // Copied before relinking, since the cache it comes from depends on the old parent.
    const Placement world = WorldPlacement();
    Unlink();
    Link(*target);
    if (keepsWorldPose)
    {
        const Node* poseParent = Parent();
        _local = world;
        if (poseParent)
        {
            // With an unrotated parent at x = 10 and scale 2, a node at world x = 14 and scale 1
            // gets the local x = 2 and scale 0.5.
            _local.Position = poseParent->ToLocalPoint(world.Position);
            _local.Rotation = ToLocalRotation(*poseParent, world.Rotation);
            _local.Scale = Divide(world.Scale, poseParent->WorldScale());
        }
    }
    // The recorded way back is in the old parent's space and would mislead under the new one.
    ShowAtOnce();
    Moved();
    TellParentChanged();
    World::Current().UpdateActivity(*this);
}

int Node::SiblingIndex() const
{
    if (!_parent)
    {
        return 0;
    }
    const auto& siblings = _parent->_children;
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void Node::SetSiblingIndex(int index)
{
    if (!_parent || IsDestroyed())
    {
        return;
    }
    auto& siblings = _parent->_children;
    std::erase(siblings, this);
    // The node is already out of the list, so size() is the last valid place: among three
    // siblings, index 5 becomes 2.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    ++World::Current()._treeVersion;
}

void Node::SetLastSibling()
{
    SetSiblingIndex(std::numeric_limits<int>::max());
}

Scene Node::GetScene() const
{
    const Node* node = this;
    while (node->_parent)
    {
        node = node->_parent;
    }
    return node->_isScene ? Scene(const_cast<Node*>(node)) : Scene();
}

Node* Node::FindBelow(std::string_view nameOrPath) const
{
    if (Node* found = FindPath(nameOrPath))
    {
        return found;
    }
    for (const Node* child : _children)
    {
        if (Node* found = child->FindBelow(nameOrPath))
        {
            return found;
        }
    }
    return nullptr;
}

Node* Node::FindPath(std::string_view path) const
{
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Node* child : _children)
    {
        if (child->_name == first)
        {
            if (slash == std::string_view::npos)
            {
                return child;
            }
            // Siblings may share a name, so after a dead end below one the search goes on to the
            // next.
            if (Node* found = child->FindPath(path.substr(slash + 1)))
            {
                return found;
            }
        }
    }
    return nullptr;
}

Component& Node::Add(const ComponentType& type)
{
    Component& component = NodeBuilder::AddAsleep(*this, type);
    World& world = World::Current();
    ++world._treeVersion;
    world.Show({&component});
    return component;
}

// ---- Pose ----

Node::Placement Node::Placement::operator*(const Placement& inner) const
{
    // From inside out: scale, turn, shift. An outer x = 10 with scale 2 and no turn puts an inner
    // x = 3 at 16. Scales are multiplied axis by axis, so a turned child below an uneven scale is
    // not skewed.
    return {Position + Rotation * (Scale * inner.Position), Rotation * Mirrored(inner.Rotation, Scale),
            Scale * inner.Scale};
}

Matrix4 Node::Placement::Matrix() const
{
    Matrix4 matrix = glm::mat4_cast(Rotation);
    matrix[0] *= Scale.x;
    matrix[1] *= Scale.y;
    matrix[2] *= Scale.z;
    matrix[3] = Vector4(Position, 1);
    return matrix;
}

void Node::UpdateWorld() const
{
    _isWorldStale = false;
    const Node* parent = Parent();
    // Asking the parent refreshes stale ancestors first, so no fresh node is left below a stale
    // one. Moved and MarkStale rely on that to skip whole subtrees.
    _world = parent ? parent->WorldPlacement() * _local : _local;
}

void Node::Moved()
{
    // Being stale already means that the subtree is stale too and has no observer to tell, so
    // repeated moves between two reads cost one walk.
    if (!_isWorldStale)
    {
        MarkStale();
    }
}

// If the world pose of a node is stale, so are those of all its descendants, and none of them has an observer: an
// observed node is brought up to date before its observers are told.
void Node::MarkStale()
{
    _isWorldStale = true;
    if (!_observers.empty())
    {
        UpdateWorld();
        for (std::size_t i = 0; i < _observers.size(); ++i)
        {
            _observers[i]->OnTransformChanged();
        }
    }
    for (Node* child : _children)
    {
        if (!child->_isWorldStale)
        {
            child->MarkStale();
        }
    }
}

void Node::TellParentChanged()
{
    for (std::size_t i = 0; i < _observers.size(); ++i)
    {
        _observers[i]->OnParentChanged();
    }
    for (Node* child : _children)
    {
        child->TellParentChanged();
    }
}

void Node::AddObserver(NodeObserver& observer)
{
    // The result is unused; the call refreshes the cache. If the node stayed stale, Moved would
    // return early and the new observer would miss the next change.
    WorldPlacement();
    _observers.push_back(&observer);
}

void Node::RemoveObserver(NodeObserver& observer)
{
    std::erase(_observers, &observer);
}

void Node::SetPosition(Vector3 position)
{
    const Node* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocalPoint(position) : position);
}

void Node::SetRotation(Quaternion rotation)
{
    const Node* parent = Parent();
    SetLocalRotation(parent ? ToLocalRotation(*parent, rotation) : rotation);
}

void Node::SetWorldPose(const Pose& pose)
{
    const Node* parent = Parent();
    SetLocalPose(parent ? Pose{parent->ToLocalPoint(pose.Position), ToLocalRotation(*parent, pose.Rotation)} : pose);
}

void Node::SetLocalPosition(Vector3 position)
{
    SetLocalPose({position, _local.Rotation});
}

void Node::SetLocalRotation(Quaternion rotation)
{
    SetLocalPose({_local.Position, rotation});
}

void Node::SetLocalScale(Vector3 scale)
{
    _local.Scale = scale;
    Moved();
}

void Node::SetLocalPose(const Pose& pose)
{
    // Must come first, because it compares the new pose with the old one still in _local.
    NoteMove(pose);
    _local.Position = pose.Position;
    _local.Rotation = pose.Rotation;
    Moved();
}

Vector3 Node::ToWorldPoint(Vector3 local) const
{
    const Placement& world = WorldPlacement();
    return world.Position + world.Rotation * (world.Scale * local);
}

Vector3 Node::ToLocalPoint(Vector3 point) const
{
    const Placement& world = WorldPlacement();
    return Divide(glm::inverse(world.Rotation) * (point - world.Position), world.Scale);
}

// ---- Between two fixed steps ----

void Node::NoteMove(const Pose& to)
{
    const Clock& clock = Engine::Current().GetClock();
    if (_stepBack.Step != clock.FixedStepCount())
    {
        if (!clock.IsInFixedStep())
        {
            return;
        }
        _stepBack = {.Step = clock.FixedStepCount()};
    }
    const Vector3 way = _local.Position - to.Position;
    const Node* parent = Parent();
    // The parent's scale turns the local way into world units: 1 unit below a scale of 3 counts as
    // 3 and is a jump.
    if (glm::length(parent ? way * parent->WorldScale() : way) > LongestStep)
    {
        ShowAtOnce();
    }
    // What moves the node outside of fixed steps is drawn at once, on top of the movement of the steps.
    if (clock.IsInFixedStep() && !_stepBack.IsJump)
    {
        // Way points backwards and adds up: moves from 0 to 1 to 3 in one step give -3.
        _stepBack.Way += way;
        if (to.Rotation != _local.Rotation)
        {
            // Chosen so that the new rotation times Turn gives the rotation before the step,
            // however many turns the step made.
            _stepBack.Turn = glm::conjugate(to.Rotation) * _local.Rotation * _stepBack.Turn;
        }
    }
}

void Node::ShowAtOnce()
{
    // The mark lasts for this step: NoteMove adds nothing more to the record until the step count
    // changes.
    _stepBack = {.Step = Engine::Current().GetClock().FixedStepCount(), .IsJump = true};
}

Pose Node::ShownPose() const
{
    const Placement shown = ShownPlacement();
    return {shown.Position, shown.Rotation};
}

Node::Placement Node::ShownPlacement() const
{
    const Clock& clock = Engine::Current().GetClock();
    const double stepsPassed = (clock.Now() - clock.Now(TimeBase::Fixed)) / clock.Delta(TimeBase::Fixed);
    // Half a step after the last one, 0.5 of its movement is still to be drawn. The clamp keeps a
    // late frame from passing the current pose.
    return PlacementBefore(clock.FixedStepCount(), 1 - Clamp01(static_cast<float>(stepsPassed)));
}

Node::Placement Node::PlacementBefore(std::uint64_t step, float share) const
{
    const auto hasMoved = [step](const Node& node) { return node._stepBack.Step == step && !node._stepBack.IsJump; };
    const Node* moved = this;
    while (moved && !hasMoved(*moved))
    {
        moved = moved->Parent();
    }
    if (!moved)
    {
        // Nothing up to the root has a movement to blend, so the cached placement is exact.
        return WorldPlacement();
    }
    Placement local = _local;
    if (moved == this)
    {
        // A move from 0 to 1 has a Way of -1; with a share of 0.25 it is drawn at 0.75.
        local.Position += _stepBack.Way * share;
        local.Rotation *= Slerp({1, 0, 0, 0}, _stepBack.Turn, share);
    }
    const Node* parent = Parent();
    // Ancestors blend their own movement, so a child is carried along smoothly whether or not it
    // moved itself.
    return parent ? parent->PlacementBefore(step, share) * local : local;
}
}
