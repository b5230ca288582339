#pragma once

namespace Corvalenta::Application
{
class IApplicationQuittingController
{
public:
    // Puts the program into the background, where it keeps running.
    virtual void MinimizeApp() = 0;

protected:
    ~IApplicationQuittingController() = default;
};
}
