#pragma once

#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Clock;
class Collider;
class FieldVisitor;
class Input;
class Random;
struct Contact;

// Handle of a flow that `Component::StartRoutine` has started; dropping it stops nothing. `co_await` waits for the
// flow's end, and cancelling that waiter stops the flow too.
class Routine
{
public:
    Routine() = default;

    void Stop();
    bool IsRunning() const { return _run && !_run->End.IsDone(); }

    // Called by `co_await`.
    Task<> Run(CancellationToken token) const { return WaitForEnd(*this, std::move(token)); }

private:
    friend class Component;

    struct State
    {
        CancellationSource Source;
        Completion<> End;
    };

    static Task<> WaitForEnd(Routine routine, CancellationToken token);

    std::shared_ptr<State> _run;
};

// Behavior of a node. A class overrides the calls that it needs; updates that it does not override cost nothing.
class Component : public Object
{
public:
    Node& GetNode() const { return *_node; }
    const ComponentType& Type() const { return *_type; }
    std::string Describe() const override;

    bool IsEnabled() const { return _isSelfEnabled; }
    void SetEnabled(bool isEnabled);
    // Enabled, its node active, and not destroyed.
    bool IsActive() const { return _state == State::Enabled && !IsDestroyed(); }

    // The node's first component that is a `T`, or null.
    template <class T>
    T* Get() const
    {
        return _node->Get<T>();
    }

    // Lists the fields of the class and its bases, for templates, saving and cloning: see `Fields.h`.
    virtual void Fields(FieldVisitor& visit) {}

    // Called once, when the node becomes active for the first time, before the call that activates it returns. All
    // fields from a template, a scene or a copied node have been set.
    virtual void OnCreated() {}
    // Called whenever the component becomes active or inactive, before the call that causes it returns. A component
    // that is destroyed gets `OnDisabled` at the end of the frame.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    // Called once, before the first update of any kind and after the creator's own set-up.
    virtual void OnStart() {}
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    // Called at the end of the frame in which the component was destroyed, if `OnCreated` ever was.
    virtual void OnDestroyed() {}
    // Called inside `Destroy`, for the engine's own components, which modules such as the physics must forget at once.
    // An implementation calls no game code.
    virtual void OnVanished() {}
    // Called inside `Clone` on a copy that was given a pose of its own, for the engine's own components. An
    // implementation calls no game code.
    virtual void OnPosed() {}

    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}
    virtual void OnContactBegin(const Contact& contact) {}
    virtual void OnContactEnd(const Contact& contact) {}

    // Starts `flow`, a function that takes a token. It is cancelled when the component ends or its node becomes
    // inactive. On a node that is inactive already it does not run, and a warning is logged.
    using Flow = std::move_only_function<Task<>(CancellationToken)>;
    Routine StartRoutine(Flow flow);

protected:
    Component() = default;
    ~Component() override;

    // State of the running engine, for components. A service is handed `Clock`, `Random`, `Files`, `Preferences` and
    // `IPlatform` through its constructor, and gets `Input`, `Audio` and other engine-wide state from
    // `Engine::Current()`.
    static Clock& GetClock();
    static Random& GetRandom();
    static Input& GetInput();

private:
    friend class Node;
    friend class NodeBuilder;
    friend class World;

    static Task<> RunRoutine(const Object& owner, Flow flow, std::shared_ptr<Routine::State> run,
                             CancellationToken token);

    enum class State : std::uint8_t
    {
        New, // `OnCreated` has not run
        Created,
        Enabled,
    };

    Node* _node = nullptr;
    const ComponentType* _type = nullptr;
    std::unique_ptr<CancellationSource> _activity; // cancels all routines; null until one is started
    State _state = State::New;
    bool _isSelfEnabled = true;
    bool _hasStarted = false;
    bool _isBeingShown = false; // is on the list of a running `World::Show`
    // The update lists that hold this component, as bits of `ComponentHooks`.
    std::uint8_t _lists = 0;
};
}
