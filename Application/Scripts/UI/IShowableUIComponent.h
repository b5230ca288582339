#pragma once

#include "Engine/Tasks/Task.h"

// Implemented by components anywhere in a screen that take part when it opens or closes. The screen becomes idle, or
// disappears, only when all of them have finished. Their movements run on unscaled time.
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
