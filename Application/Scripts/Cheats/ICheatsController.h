#pragma once

#include <string>

namespace Corvalenta::Application
{
class CheatsPageUI;

// Fills the pages of one feature in the developers' menu.
class ICheatsPageController
{
public:
    virtual bool IsSettingUpUI(const CheatsPageUI& page) const = 0;
    virtual void SetupUI(CheatsPageUI& page) = 0;

protected:
    ~ICheatsPageController() = default;
};

class ICheatsController
{
public:
    virtual void RegisterCheatsPageController(ICheatsPageController& controller) = 0;
    virtual void UnRegisterCheatsPageController(ICheatsPageController& controller) = 0;
    // The class of the page to begin with, where the developer has pinned none.
    virtual void SetPreferredCheatsPageUI(std::string pageClass) = 0;

protected:
    ~ICheatsController() = default;
};
}
