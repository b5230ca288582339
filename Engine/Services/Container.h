#pragma once

#include "Engine/Services/ContainerArguments.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

#include <memory>
#include <span>
#include <stdexcept>
#include <vector>

namespace Corvalenta
{
// Thrown when a service is not bound, is bound several times, or needs itself. The message names the whole chain of
// services that led there.
class ContainerError final : public std::logic_error
{
public:
    using std::logic_error::logic_error;
};

// Ends a container. First its lifetime token is cancelled and all flows of its services unwind; only clean-ups that
// wait go on. Then the services are disposed of, each before those that it was built from. The memory of all is freed
// together, once no coroutine of any of them is running.
struct ContainerEnd
{
    void operator()(Container* container) const;
};
using ContainerPtr = std::unique_ptr<Container, ContainerEnd>;

// Builds services from the parameters of their constructors, and owns them. A parameter is a reference to something
// bound here or in a parent, a copy of it, or a plain struct of such references, which need not be bound: it keeps long
// lists of collaborators short. The lifetime token and the container itself are always bound; everything
// else is bound before `Build`.
class Container final : public Object
{
public:
    // The parent must outlive the new container.
    static ContainerPtr Create(Container* parent = nullptr);

    // Lets the container build one `T`, which is found under its own type and the given interfaces.
    template <class T, class... Interfaces>
    void Bind()
    {
        static constexpr Detail::TypeKey types[] = {Detail::KeyOf<T>, Detail::KeyOf<Interfaces>...};
        AddService(types, &CreateService<T, T, Interfaces...>);
    }

    // Binds an object that somebody else owns and that outlives the container.
    template <class T>
    void BindInstance(T& instance)
    {
        AddObject(Detail::KeyOf<T>, &instance, nullptr);
    }

    // Binds a value that the container keeps.
    template <class T>
    T& BindValue(T value)
    {
        const auto kept = std::make_shared<T>(std::move(value));
        AddObject(Detail::KeyOf<T>, kept.get(), kept);
        return *kept;
    }

    // Lets constructors take a `Factory<T, Args...>`, which makes as many `T` as are wanted.
    template <class T, class... Args>
    void BindFactory()
    {
        BindValue(Factory<T, Args...>(*this, &CreateProduct<T, Args...>));
    }

    // Calls `installer.InstallBindings(*this)`, once for each type of installer.
    template <class Installer>
    void Install(Installer installer = {})
    {
        if (MarkInstalled(Detail::KeyOf<Installer>))
        {
            installer.InstallBindings(*this);
        }
    }

    // Builds all services in binding order, each after those it needs, then initializes them in binding order.
    void Build();

    // The object that is bound as `T`, here or else in the nearest parent. Throws `ContainerError` if there is none, or
    // if one container has several.
    template <class T>
    T& Resolve()
    {
        return *static_cast<T*>(Require(Detail::KeyOf<T>, nullptr));
    }

    // Called once per frame. `Tick` calls the services that implement `ITickable`, and `LateTick` those that implement
    // `ILateTickable`, in binding order.
    void Tick();
    void LateTick();

private:
    friend struct ContainerEnd;
    friend struct Detail::Need;

    using TypeList = std::span<const Detail::TypeKey>;
    using Creator = Service* (*)(const Detail::Need& need, void** faces);

    struct Binding
    {
        std::vector<Detail::TypeKey> Types;
        std::vector<void*> Faces; // addresses of the object as each of `Types`; empty until it is built
        Creator Create = nullptr;
        Service* Built = nullptr;
        std::shared_ptr<void> Value;
        bool IsUnderConstruction = false;
    };

    explicit Container(Container* parent);
    ~Container() override;

    template <class T, class... Faces>
    static Service* CreateService(const Detail::Need& need, void** faces)
    {
        T* service = Detail::Construct<T>(need);
        ((*faces++ = static_cast<Faces*>(service)), ...);
        return service;
    }

    template <class T, class... Args>
    static Owned<T> CreateProduct(Container& container, Args... args)
    {
        T* product = Detail::Construct<T>(Detail::Need{container, Detail::KeyOf<T>}, static_cast<Args&&>(args)...);
        container.KeepMemoryFor(*product);
        return Owned<T>(product);
    }

    void AddService(TypeList types, Creator create);
    void AddObject(Detail::TypeKey type, void* object, std::shared_ptr<void> value);
    bool MarkInstalled(Detail::TypeKey installer);
    void KeepMemoryFor(Service& product) const;

    void* Find(Detail::TypeKey type, const Detail::Need* user);
    void* Require(Detail::TypeKey type, const Detail::Need* user);
    void* FaceOf(Binding& binding, Detail::TypeKey type, const Detail::Need* user);
    void BuildService(Binding& binding, const Detail::Need* user);
    void End();

    Container* _parent;
    std::vector<std::unique_ptr<Binding>> _bindings;
    std::vector<Service*> _built; // each after those it needs
    std::vector<Detail::TypeKey> _installed;
    std::vector<ITickable*> _ticks;
    std::vector<ILateTickable*> _lateTicks;
    bool _isBuilt = false;
};
}
