#pragma once

#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
class IApplicationPauseController
{
public:
    // Begins as true, and follows the focus of the application after `Setup`.
    virtual const ReadOnlyProperty<bool>& IsFocused() const = 0;
    virtual void Setup() = 0;

protected:
    ~IApplicationPauseController() = default;
};
}
