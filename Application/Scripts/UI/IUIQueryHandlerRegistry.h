#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Object;
}

namespace Corvalenta::Application
{
// Where screens say that they hear queries.
class IUIQueryHandlerRegistry
{
public:
    // Until the scope ends. `ct` ends with the showing.
    virtual Utils::Scope RegisterQueryHandler(Object& root, CancellationToken ct) = 0;

protected:
    ~IUIQueryHandlerRegistry() = default;
};
}
