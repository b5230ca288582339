#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Object;
}

namespace Corvalenta::Application
{
// Lets screens receive queries.
class IUIQueryHandlerRegistry
{
public:
    // Registers the root of a screen until the returned scope ends. `ct` must be cancelled when the screen closes.
    virtual Utils::Scope RegisterQueryHandler(Object& root, CancellationToken ct) = 0;

protected:
    ~IUIQueryHandlerRegistry() = default;
};
}
