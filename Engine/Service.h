#pragma once

#include "Engine/Object.h"

namespace Corvalenta
{
// Base of everything a container owns. Its coroutines end when the container does.
class Service : public Object
{
protected:
    Service() = default;
};
}
