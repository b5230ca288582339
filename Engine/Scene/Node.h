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

// Told at once what changes about a node. Reads the new pose inside the call.
class NodeObserver
{
public:
    // World pose or scale.
    virtual void OnTransformChanged() = 0;
    // The node, or one above it, has another parent.
    virtual void OnParentChanged() {}
    virtual void OnLayerChanged() {}

protected:
    ~NodeObserver() = default;
};

// A place in the tree of a scene: name, activity, pose, components, children. Owned by its parent.
class Node final : public Object
{
public:
    // A new active node at the end of `parent`'s children, or a root of the active scene.
    static Node& Create(std::string name, Node* parent = nullptr);

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }
    void SetLayer(int layer);
    void SetLayerOfSubtree(int layer);
    // "Root/Child/This", for messages.
    std::string Path() const;
    std::string Describe() const override;

    // Own and inherited activity. Activating calls `OnCreated` where it never ran, then `OnEnabled`, before it returns.
    bool IsActive() const { return _isActive; }
    bool IsSelfActive() const { return _isSelfActive; }
    void SetActive(bool isActive);
    // For as long as the node lives.
    void ActiveWhile(const Stream<bool>& flag);

    Node* Parent() const;
    std::span<Node* const> Children() const { return _children; }
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Node& Child(int index) const { return *_children.at(static_cast<std::size_t>(index)); }
    bool IsBelow(const Node& ancestor) const;
    // Null makes it a root of the scene it is in.
    void SetParent(Node* parent, bool keepsWorldPose = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling();
    Scene GetScene() const;

    // A child of that name, or else the first one that a child finds below itself; a path is "a/b". Null where there is
    // none. Inactive nodes count.
    Node* FindBelow(std::string_view nameOrPath) const;

    // Components, by class or interface.
    template <class T>
    T& Add();
    template <class T>
    T& GetOrAdd();
    Component& Add(const ComponentType& type);
    std::span<Component* const> Components() const { return _components; }

    template <class T>
    T* Get() const;
    template <class T>
    std::vector<T*> GetAll() const;
    // On this node and its descendants, in document order.
    template <class T>
    T* GetBelow(Search search) const;
    template <class T>
    std::vector<T*> GetAllBelow(Search search) const;
    // On this node and its ancestors, nearest first.
    template <class T>
    T* GetAbove(Search search) const;

    // World pose, readable and writable at any moment with immediate effect on descendants.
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
    Vector3 ToWorldDirection(Vector3 local) const { return Rotation() * local; }
    Vector3 ToLocalDirection(Vector3 world) const { return glm::inverse(Rotation()) * world; }
    Matrix4 WorldMatrix() const { return WorldPlacement().Matrix(); }

    // Where it is seen. What is moved in fixed steps, by physics or by code, is shown between its last two steps, so
    // that it moves in every frame. For looks that follow a node; rules use the pose above.
    Vector3 ShownPosition() const { return ShownPlacement().Position; }
    Pose ShownPose() const;
    Matrix4 ShownMatrix() const { return ShownPlacement().Matrix(); }
    // It was put where it is, and is not to be seen on the way. A jump of several units needs no call.
    void ShowAtOnce();

    // Removed by the observer before it ends.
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

        // `inner` is given in the space of this one.
        Placement operator*(const Placement& inner) const;
        Matrix4 Matrix() const;
    };

    // The way back from the local pose to where one fixed step found it.
    struct StepBack
    {
        std::uint64_t Step = 0;
        Vector3 Way{0};
        Quaternion Turn{1, 0, 0, 0};
        bool IsJump = false; // nothing of this step is shown on the way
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
    // `share`: how much of that step has not been shown yet.
    Placement PlacementBefore(std::uint64_t step, float share) const;
    // Before the local pose becomes this one.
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
    bool _isScene = false;
    bool _isAsleep = false;
    mutable bool _isWorldStale = true;
};

// At once the node, its descendants and components are gone for everybody; in the frame's last phase their tokens are
// cancelled and `OnDisabled` and `OnDestroyed` run, children first.
void Destroy(Node& node);
void Destroy(Component& component);

// Builds trees whose components wake only when all fields and references are set.
class NodeBuilder
{
public:
    // A node that is in the tree but asleep, as are its components and everything added below it.
    static Node& CreateAsleep(std::string name, Node* parent);
    static Node& CreateAsleepRoot(std::string name, const Scene& scene);
    static Component& AddAsleep(Node& node, const ComponentType& type);
    // The parent of trees that are only there to be copied: they never wake, and no search finds them.
    static Node& Templates();
    // `OnCreated` of every active component in tree order, then `OnEnabled`.
    static void Wake(Node& root);
    // The same for all roots of a scene together.
    static void WakeScene(const Scene& scene);
};
}

#include "Engine/Scene/NodeSearch.inl"
