/*
 * Binds a controller for a cheats page without content: the page type adds no members, and `Setup`
 * leaves the page as it is. Both types are local to this file, and only the installer can be
 * reached from outside.
 */
#include "Application/Scripts/UIBlocker/Cheats/UIBlockerCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
namespace
{
// An empty page.
class UIBlockerCheatsPageUI final : public CheatsPageUI
{
};
REGISTER(UIBlockerCheatsPageUI)

class UIBlockerCheatsController final : public CheatsPageController<UIBlockerCheatsPageUI>
{
public:
    explicit UIBlockerCheatsController(ICheatsController& cheats) : CheatsPageController(cheats) {}

private:
    void Setup(UIBlockerCheatsPageUI& page) override {}
};
}

void UIBlockerCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<UIBlockerCheatsController>();
}
}
