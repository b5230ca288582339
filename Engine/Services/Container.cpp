/*
 * Builds services from bindings on demand and ends them in reverse order. A lookup goes through
 * the container's own bindings, then its parent's; a creator asks for what it needs through the
 * same lookup, so a service enters `_built` after the ones its construction asked for. `Build`
 * builds whatever is left, initializes it and registers the container for ticks. `End` cancels and
 * disposes the newest services first, and the destructor deletes them in that order too.
 */
#include "Engine/Services/Container.h"

#include "Engine/Core/Ref.h"
#include "Engine/Engine.h"

#include <algorithm>
#include <cassert>
#include <ranges>

namespace Corvalenta
{
namespace
{
// Keeps the memory of a container that may end in one of its own calls.
class MemoryPin
{
public:
    explicit MemoryPin(const Object& object) : _object(object) { _object.Pin(); }
    ~MemoryPin() { _object.Unpin(); }
    MemoryPin(const MemoryPin&) = delete;
    MemoryPin& operator=(const MemoryPin&) = delete;

private:
    const Object& _object;
};

// Ticks all containers in every frame, the oldest first.
class ContainerTicks final : public EngineSystem
{
public:
    explicit ContainerTicks(Engine& engine)
    {
        engine.OnPhase(Phase::Ticks, [this] { CallAll(&Container::Tick); });
        engine.OnPhase(Phase::LateTicks, [this] { CallAll(&Container::LateTick); });
    }

    void Add(Container& container) { _containers.push_back(container); }

private:
    void CallAll(void (Container::*tick)())
    {
        std::erase_if(_containers, [](const Ref<Container>& container) { return !container; });
        // A tick may build another container, which adds to `_containers`, so the loop runs over a
        // copy. A newcomer is first called in the next pass.
        for (const Ref<Container>& container : std::vector(_containers))
        {
            if (container)
            {
                // If the container ends in its own tick, the pin keeps the list of hooks being
                // walked. Those left are skipped, since their services are marked destroyed.
                const MemoryPin pin(*container);
                (*container.*tick)();
            }
        }
    }

    std::vector<Ref<Container>> _containers;
};

struct EndOfServices
{
    CancelRegistration Registration;
};

// Cancels the newest service first.
void CancelServices(const std::vector<Service*>& services)
{
    for (Service* service : services | std::views::reverse)
    {
        service->CancelLife();
    }
}

bool Contains(const std::vector<Detail::TypeKey>& types, Detail::TypeKey type)
{
    return std::ranges::find(types, type) != types.end();
}

// The text of a key ends with "[T = Name]".
std::string_view NameOf(Detail::TypeKey type)
{
    const std::string_view text = type();
    // In "f() [T = Foo]" the match is at 5, so the name starts at 9 and runs 3 characters, up to
    // the last bracket at 12.
    const std::size_t start = text.find("T = ") + 4;
    return text.substr(start, text.rfind(']') - start);
}

// For messages: "A -> B -> C", from the outermost service to the type that was asked for.
std::string Chain(Detail::TypeKey type, const Detail::Need* user)
{
    std::string chain(NameOf(type));
    for (; user; user = user->User)
    {
        chain = fmt::format("{} -> {}", NameOf(user->Type), chain);
    }
    return chain;
}

template <class Hook>
std::vector<Hook*> HooksOf(const auto& bindings)
{
    std::vector<Hook*> hooks;
    for (const auto& binding : bindings)
    {
        // Objects bound through `AddObject` have no `Built`, and casting null gives null, so they
        // get no hook calls. The result keeps the order of the bindings, not of construction.
        if (Hook* hook = dynamic_cast<Hook*>(binding->Built))
        {
            hooks.push_back(hook);
        }
    }
    return hooks;
}

// Logs what the service throws, so that the others still get their call. A service that has ended is not called.
template <class Hook>
void CallSafely(Hook& hook, void (Hook::*call)())
{
    const Object& service = dynamic_cast<const Object&>(hook);
    try
    {
        if (!service.IsDestroyed())
        {
            (hook.*call)();
        }
    }
    catch (...)
    {
        LogException(std::current_exception(), service.Describe());
    }
}
}

void* Detail::Need::Resolve(TypeKey type) const
{
    return Source.Require(type, this);
}

void ContainerEnd::operator()(Container* container) const
{
    container->End();
}

ContainerPtr Container::Create(Container* parent)
{
    return ContainerPtr(new Container(parent));
}

Container::Container(Container* parent) : _parent(parent)
{
    if (_parent)
    {
        // A lookup can go up to the parent, so its memory must last until the services here are
        // deleted.
        _parent->Pin();
    }
    BindValue(DestructionToken());
    // When the program is closed, flows on a service's own token also have to end while the scenes are still there.
    BindValue(EndOfServices{DestructionToken().OnCancel([this] { CancelServices(_built); })});
    BindInstance(*this);
}

Container::~Container()
{
    for (Service* service : _built | std::views::reverse)
    {
        delete service;
    }
    if (_parent)
    {
        _parent->Unpin();
    }
}

void Container::AddService(TypeList types, Creator create)
{
    assert(!_isBuilt);
    _bindings.push_back(std::make_unique<Binding>());
    _bindings.back()->Types.assign(types.begin(), types.end());
    _bindings.back()->Create = create;
}

void Container::AddObject(Detail::TypeKey type, void* object, std::shared_ptr<void> value)
{
    assert(!_isBuilt);
    _bindings.push_back(std::make_unique<Binding>());
    _bindings.back()->Types = {type};
    _bindings.back()->Faces = {object};
    _bindings.back()->Value = std::move(value);
}

bool Container::MarkInstalled(Detail::TypeKey installer)
{
    const bool isNew = !Contains(_installed, installer);
    if (isNew)
    {
        _installed.push_back(installer);
    }
    return isNew;
}

void Container::KeepMemoryFor(Service& product) const
{
    Pin();
    product._builder = this;
}

// ---- Resolving ----

void* Container::Find(Detail::TypeKey type, const Detail::Need* user)
{
    Binding* found = nullptr;
    for (const auto& binding : _bindings)
    {
        if (Contains(binding->Types, type))
        {
            // The search goes on after a match to find duplicates in this container. A binding
            // here merely hides one of the parent.
            if (found)
            {
                throw ContainerError(fmt::format("Bound several times: {}", Chain(type, user)));
            }
            found = binding.get();
        }
    }
    if (found)
    {
        return FaceOf(*found, type, user);
    }
    return _parent ? _parent->Find(type, user) : nullptr;
}

void* Container::Require(Detail::TypeKey type, const Detail::Need* user)
{
    void* object = Find(type, user);
    if (!object)
    {
        throw ContainerError(fmt::format("Not bound: {}", Chain(type, user)));
    }
    return object;
}

void* Container::FaceOf(Binding& binding, Detail::TypeKey type, const Detail::Need* user)
{
    if (binding.Faces.empty())
    {
        BuildService(binding, user);
    }
    // `Faces` runs parallel to `Types`: the second type gets `Faces[1]`. Each type has its own
    // pointer, since the address of a base may differ from that of the object.
    return binding.Faces[std::ranges::find(binding.Types, type) - binding.Types.begin()];
}

void Container::BuildService(Binding& binding, const Detail::Need* user)
{
    // Needs are resolved from the container that holds the binding, so a parent's service does not
    // see bindings of the child that asked for it.
    const Detail::Need need{*this, binding.Types.front(), user};
    if (binding.IsUnderConstruction)
    {
        // If A needs B and B needs A, the second request for A finds no faces yet and the flag
        // set: "Needs itself: A -> B -> A".
        throw ContainerError(fmt::format("Needs itself: {}", Chain(need.Type, user)));
    }
    std::vector<void*> faces(binding.Types.size());
    binding.IsUnderConstruction = true;
    try
    {
        binding.Built = binding.Create(need, faces.data());
    }
    catch (...)
    {
        // Without this, a later attempt would be reported as a cycle.
        binding.IsUnderConstruction = false;
        throw;
    }
    binding.Built->ShareMemoryOf(*this);
    binding.Faces = std::move(faces);
    _built.push_back(binding.Built);
}

// ---- Life ----

void Container::Build()
{
    _isBuilt = true;
    for (const auto& binding : _bindings)
    {
        FaceOf(*binding, binding->Types.front(), nullptr);
    }
    _ticks = HooksOf<ITickable>(_bindings);
    _lateTicks = HooksOf<ILateTickable>(_bindings);
    for (IInitializable* service : HooksOf<IInitializable>(_bindings))
    {
        // All services are built by now, whatever their order. An exception is not caught here and
        // keeps the container from being registered for ticks.
        service->Initialize();
    }
    if (Engine::IsRunning())
    {
        Engine::Current().Get<ContainerTicks>().Add(*this);
    }
}

void Container::Tick()
{
    for (ITickable* service : _ticks)
    {
        CallSafely(*service, &ITickable::Tick);
    }
}

void Container::LateTick()
{
    for (ILateTickable* service : _lateTicks)
    {
        CallSafely(*service, &ILateTickable::LateTick);
    }
}

void Container::End()
{
    MarkDestroyed();
    CancelLife();
    // If the container was cancelled earlier, services may have been built since.
    CancelServices(_built);
    for (Service* service : _built | std::views::reverse)
    {
        if (IDisposable* disposable = dynamic_cast<IDisposable*>(service))
        {
            CallSafely(*disposable, &IDisposable::Dispose);
        }
        // Only after `Dispose`, which `CallSafely` skips for a destroyed service. Services built
        // earlier are still unmarked at that point.
        service->MarkDestroyed();
        service->EndAttachments();
    }
    EndAttachments();
    // Comes last, because the container's memory may go here, and its services with it.
    ReleaseMemory();
}
}
