#pragma once

#include "Engine/Core/Object.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Pose.h"
#include "Engine/Scene/ComponentType.h"

#include <span>
#include <string>
#include <vector>

namespace Corvalenta
{
class Component;
class Node;
class Scene;
template <class T>
class Stream;

// Whether a search also looks at nodes that are inactive, themselves or through an ancestor.
enum class Search
{
    Active,
    All,
};

// Is told of a node's changes, before the call that makes them returns. The node already has its new state then.
class NodeObserver
{
public:
    // The node's pose or scale in the world has changed.
    virtual void OnTransformChanged() = 0;
    // The node, or one of its ancestors, has another parent.
    virtual void OnParentChanged() {}
    virtual void OnLayerChanged() {}

protected:
    ~NodeObserver() = default;
};

// A place in the tree of a scene: name, activity, pose, components, children. Owned by its parent.
class Node final : public Object
{
public:
    // Creates an active node as the last child of `parent`, or without one as the last root of the active scene.
    static Node& Create(std::string name, Node* parent = nullptr);

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    // A role by which others recognize the node, such as "Player" for the character that is steered.
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    // From 0 to 31; at first that of the parent. A camera may leave out some layers, and the colliders of two layers
    // may be set to ignore each other.
    int Layer() const { return _layer; }
    void SetLayer(int layer);
    void SetLayerOfSubtree(int layer);
    // "Root/Child/This", for messages.
    std::string Path() const;
    std::string Describe() const override;

    // A node is active while it and all its ancestors are set active (`IsSelfActive`). Before `SetActive(true)`
    // returns, it has called `OnCreated` on the components that appear for the first time, then `OnEnabled` on all that
    // appear.
    bool IsActive() const { return _isActive; }
    bool IsSelfActive() const { return _isSelfActive; }
    void SetActive(bool isActive);
    // Calls `SetActive` with the current value of `flag` and with each later one, for as long as the node lives.
    void ActiveWhile(const Stream<bool>& flag);

    Node* Parent() const;
    std::span<Node* const> Children() const { return _children; }
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Node& Child(int index) const { return *_children.at(static_cast<std::size_t>(index)); }
    bool IsBelow(const Node& ancestor) const;
    // Without a parent the node becomes a root of the scene it is in. If it does not keep its pose in the world, it
    // keeps the local one.
    void SetParent(Node* parent, bool keepsWorldPose = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling();
    Scene GetScene() const;

    // Finds a node by its name or by a path such as "a/b", or returns null. "a" may be a child of this node or of any
    // descendant; a path that begins right here comes first. Inactive nodes are found too.
    Node* FindBelow(std::string_view nameOrPath) const;

    // Adding a component to an active node calls its `OnCreated` and `OnEnabled` before this returns.
    template <class T>
    T& Add();
    template <class T>
    T& GetOrAdd();
    Component& Add(const ComponentType& type);
    std::span<Component* const> Components() const { return _components; }

    // `T` is a component's class, a base of it, or an interface that it implements. Null if the node has none.
    template <class T>
    T* Get() const;
    template <class T>
    std::vector<T*> GetAll() const;
    // Components of this node and its descendants, in document order: a node comes before its children.
    template <class T>
    T* GetBelow(Search search) const;
    template <class T>
    std::vector<T*> GetAllBelow(Search search) const;
    // The nearest component of this node and its ancestors.
    template <class T>
    T* GetAbove(Search search) const;

    // The pose in the world. Changes take effect on all descendants at once.
    Vector3 Position() const { return WorldPlacement().Position; }
    void SetPosition(Vector3 position);
    Quaternion Rotation() const { return WorldPlacement().Rotation; }
    void SetRotation(Quaternion rotation);
    Pose WorldPose() const { return {WorldPlacement().Position, WorldPlacement().Rotation}; }
    void SetWorldPose(const Pose& pose);
    Vector3 WorldScale() const { return WorldPlacement().Scale; }
    Vector3 Forward() const { return Rotation() * Axis::Forward; }
    Vector3 Up() const { return Rotation() * Axis::Up; }
    Vector3 Right() const { return Rotation() * Axis::Right; }

    Vector3 LocalPosition() const { return _local.Position; }
    void SetLocalPosition(Vector3 position);
    Quaternion LocalRotation() const { return _local.Rotation; }
    void SetLocalRotation(Quaternion rotation);
    Vector3 LocalScale() const { return _local.Scale; }
    void SetLocalScale(Vector3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vector3(scale)); }
    void SetLocalPose(const Pose& pose);

    Vector3 ToWorldPoint(Vector3 local) const;
    Vector3 ToLocalPoint(Vector3 world) const;
    // Directions are turned, but not scaled.
    Vector3 ToWorldDirection(Vector3 local) const { return Rotation() * local; }
    Vector3 ToLocalDirection(Vector3 world) const { return glm::inverse(Rotation()) * world; }
    Matrix4 WorldMatrix() const { return WorldPlacement().Matrix(); }

    // Where the node is drawn. A node that moves in fixed steps, by physics or by code, is drawn between the places of
    // its last two steps, so that it moves smoothly in every frame. For looks that follow a node; game rules use
    // `Position` and `WorldPose`.
    Vector3 ShownPosition() const { return ShownPlacement().Position; }
    Pose ShownPose() const;
    Matrix4 ShownMatrix() const { return ShownPlacement().Matrix(); }
    // Draws the node where it is now, instead of on its way there from the last fixed step. Call this after putting it
    // somewhere else; for a jump of several units the engine does so itself.
    void ShowAtOnce();

    // An observer removes itself before it is destroyed.
    void AddObserver(NodeObserver& observer);
    void RemoveObserver(NodeObserver& observer);

private:
    friend class Component;
    friend class NodeBuilder;
    friend class Scene;
    friend class World;

    struct Placement
    {
        Vector3 Position{0};
        Quaternion Rotation{1, 0, 0, 0};
        Vector3 Scale{1};

        // `inner` is given in the space of this placement; the result is in the space around it.
        Placement operator*(const Placement& inner) const;
        Matrix4 Matrix() const;
    };

    // What one fixed step has changed of the local pose, as the way back to the pose before the step.
    struct StepBack
    {
        std::uint64_t Step = 0;
        Vector3 Way{0};
        Quaternion Turn{1, 0, 0, 0};
        bool IsJump = false; // the node is drawn at its new place at once
    };

    Node(std::string name, int layer);
    ~Node() override;

    const Placement& WorldPlacement() const
    {
        if (_isWorldStale)
        {
            UpdateWorld();
        }
        return _world;
    }
    void UpdateWorld() const;
    Placement ShownPlacement() const;
    // The placement in which `share` of the movement of that fixed step has yet to be drawn.
    Placement PlacementBefore(std::uint64_t step, float share) const;
    // Records a movement for `_stepBack`. Called before the local pose becomes `to`.
    void NoteMove(const Pose& to);
    void Moved();
    void MarkStale();
    void TellParentChanged();
    Node* FindPath(std::string_view path) const;
    void Link(Node& parent);
    void Unlink();

    std::string _name;
    std::string _tag;
    Node* _parent = nullptr;
    std::vector<Node*> _children;
    std::vector<Component*> _components;
    std::vector<NodeObserver*> _observers;
    Placement _local;
    mutable Placement _world;
    StepBack _stepBack;
    int _layer = 0;
    bool _isSelfActive = true;
    bool _isActive = false;
    bool _isScene = false; // the hidden parent of a scene's roots, or of all templates
    bool _isAsleep = false;
    mutable bool _isWorldStale = true;
};

// Destroys a node with its descendants and components, or a single component. At once no `Ref` and no search finds them
// any more. In the phase `Destruction` of the frame their tokens are cancelled, and `OnDisabled` and `OnDestroyed` run,
// children first.
void Destroy(Node& node);
void Destroy(Component& component);

// Builds trees whose components wake only when all fields and references are set.
class NodeBuilder
{
public:
    // Creates a node that is in the tree but asleep: it, its components and all that is added below it stay inactive
    // until `Wake`. Without a parent it becomes a root of the active scene.
    static Node& CreateAsleep(std::string name, Node* parent);
    static Node& CreateAsleepRoot(std::string name, const Scene& scene);
    static Component& AddAsleep(Node& node, const ComponentType& type);
    // The parent of trees that are only there to be copied: they never wake, and no search finds them.
    static Node& Templates();
    // Wakes a tree: calls `OnCreated` on the components of all active nodes in tree order, then `OnEnabled`.
    static void Wake(Node& root);
    // Wakes all roots of a scene together, so that every `OnCreated` comes before the first `OnEnabled`.
    static void WakeScene(const Scene& scene);
};
}

#include "Engine/Scene/NodeSearch.inl"
