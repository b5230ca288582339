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

// A running routine of a component. `co_await` waits for its end; a routine that is stopped stops the one it waits for.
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

// Behaviour of a node. Override only what is needed; all calls come on nodes that are alive.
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

    // The node's searches.
    template <class T>
    T* Get() const
    {
        return _node->Get<T>();
    }

    // The class's own and inherited fields: for templates, saving and cloning.
    virtual void Fields(FieldVisitor& visit) {}

    // Once, inside the call that first shows the node; all fields are set.
    virtual void OnCreated() {}
    // Each time, at once.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    // Before the first update, after the creator's own set-up.
    virtual void OnStart() {}
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    // Only where `OnCreated` ran.
    virtual void OnDestroyed() {}
    // Inside `Destroy`, for the engine's own components, which their modules must forget at once. Calls no game code.
    virtual void OnVanished() {}
    // Inside `Clone`, for the engine's own components of a copy that was given a pose of its own. Calls no game code.
    virtual void OnPosed() {}

    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerStay(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}
    virtual void OnContactBegin(const Contact& contact) {}
    virtual void OnContactEnd(const Contact& contact) {}

    // Runs a flow, a function that takes a token, that also ends when the node is deactivated.
    using Flow = std::move_only_function<Task<>(CancellationToken)>;
    Routine StartRoutine(Flow flow);

protected:
    Component() = default;
    ~Component() override;

    // The running engine's. A service is handed `Clock`, `Random` and `IPlatform` through its constructor, and gets
    // `Input`, `Audio` and other engine-wide state from `Engine::Current()`.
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
    std::unique_ptr<CancellationSource> _activity;
    State _state = State::New;
    bool _isSelfEnabled = true;
    bool _hasStarted = false;
    bool _isBeingShown = false;
    // The update lists that hold this component, as `ComponentHooks`.
    std::uint8_t _lists = 0;
};
}
