#pragma once

namespace Corvalenta
{
struct ComponentType;
}

namespace Corvalenta::Application
{
class ICheatsPageController;

// The menu for developers, which opens with Q or a touch on the lower left corner of the screen.
class ICheatsController
{
public:
    virtual void RegisterCheatsPageController(ICheatsPageController& controller) = 0;
    // Closes the menu.
    virtual void UnRegisterCheatsPageController(ICheatsPageController& controller) = 0;
    // The page to begin with, where the developer has pinned none.
    virtual void SetPreferredCheatsPageUI(const ComponentType& page) = 0;

protected:
    ~ICheatsController() = default;
};
}
