#pragma once

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Engine/Content/Template.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class Dropdown;
class Toggle;
}

namespace Corvalenta::Application
{
class CheatsUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Lists the pages that one of the controllers can set up. The page that the developer has pinned comes first; if
    // none is pinned, `preferredPage`.
    Task<> Setup(std::vector<ICheatsPageController*> controllers, const ComponentType* preferredPage,
                 CancellationToken ct);

private:
    void ShowPage(int index);
    void Pin(bool isPinned);

    Ref<Dropdown> _cheatPagesDropdown;
    Ref<Toggle> _pinToggle;
    Ref<Node> _cheatsPagesContainer;

    std::vector<ICheatsPageController*> _cheatsPageControllers;
    std::vector<Template<CheatsPageUI>> _pages;
};
}
