#pragma once

namespace Corvalenta::Application
{
class IApplicationQuittingController
{
public:
    // To the background; the program goes on.
    virtual void MinimizeApp() = 0;

protected:
    ~IApplicationQuittingController() = default;
};
}
