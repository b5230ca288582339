#pragma once

#include "Engine/Tasks/Task.h"

// Components anywhere in a screen that take part in its coming and going: the screen is idle, or gone, when all of them
// are done. Their movements run on unscaled time.
namespace Corvalenta::Application
{
class IShowableUIComponent
{
public:
    virtual Task<> Show(CancellationToken ct) = 0;

protected:
    ~IShowableUIComponent() = default;
};

class IHideableUIComponent
{
public:
    virtual Task<> Hide(CancellationToken ct) = 0;

protected:
    ~IHideableUIComponent() = default;
};
}
