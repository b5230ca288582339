#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
class IApplicationPauseController
{
public:
    // True until the application first loses the focus after `Setup`.
    virtual const ReadOnlyProperty<bool>& IsFocused() const = 0;
    virtual void Setup() = 0;

protected:
    ~IApplicationPauseController() = default;
};
}
