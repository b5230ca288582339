#pragma once

#include "Engine/Core/Object.h"

namespace Corvalenta
{
// Base of everything a container builds. Its coroutines end when the container does.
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

    // Where a factory made this: the services it was built from keep their memory for as long as it has its own.
    const Object* _builder = nullptr;
};

// What a service may implement to be called by its container; nothing needs to be registered.

// When all services have been built.
class IInitializable
{
public:
    virtual void Initialize() = 0;

protected:
    ~IInitializable() = default;
};

// Once per frame, before the components' updates.
class ITickable
{
public:
    virtual void Tick() = 0;

protected:
    ~ITickable() = default;
};

// Once per frame, before the components' late updates.
class ILateTickable
{
public:
    virtual void LateTick() = 0;

protected:
    ~ILateTickable() = default;
};

// When the container ends and all flows of its services have unwound. The services that this one was built from still
// work.
class IDisposable
{
public:
    virtual void Dispose() = 0;

protected:
    ~IDisposable() = default;
};
}
