#pragma once

#include "Engine/Core/Object.h"

namespace Corvalenta
{
// Base of everything that a container builds. The coroutines of a service end with its container, or with its owner if
// a factory made it.
class Service : public Object
{
public:
    ~Service() override
    {
        if (_builder)
        {
            _builder->Unpin();
        }
    }

protected:
    Service() = default;

private:
    friend class Container;

    // Set if a factory made this service: the factory's container. Its services keep their memory for as long as this
    // one has its own, because this one refers to them.
    const Object* _builder = nullptr;
};

// The container calls each service from `Container::Bind` that implements one of the interfaces below; nothing needs to
// be registered. Services that a factory made are not called.

// `Initialize` is called when all services have been built.
class IInitializable
{
public:
    virtual void Initialize() = 0;

protected:
    ~IInitializable() = default;
};

// `Tick` is called once per frame, before the components' updates.
class ITickable
{
public:
    virtual void Tick() = 0;

protected:
    ~ITickable() = default;
};

// `LateTick` is called once per frame, before the components' late updates.
class ILateTickable
{
public:
    virtual void LateTick() = 0;

protected:
    ~ILateTickable() = default;
};

// `Dispose` is called when the container ends, after all flows of its services have unwound, except for clean-ups that
// still wait. The services that this one was built from still work.
class IDisposable
{
public:
    virtual void Dispose() = 0;

protected:
    ~IDisposable() = default;
};
}
