#pragma once

namespace Corvalenta
{
struct ComponentType;
}

namespace Corvalenta::Application
{
class ICheatsPageController;

// The developers' menu. It opens with the key Q, or with a touch on the lower left corner of the screen.
class ICheatsController
{
public:
    virtual void RegisterCheatsPageController(ICheatsPageController& controller) = 0;
    // Removes the controller's page, and closes the menu, which may be showing that page.
    virtual void UnRegisterCheatsPageController(ICheatsPageController& controller) = 0;
    // The page with which the menu opens, unless the developer has pinned another.
    virtual void SetPreferredCheatsPageUI(const ComponentType& page) = 0;

protected:
    ~ICheatsController() = default;
};
}
