/*
 * Declares the controller behind the cheats page, which also owns the floating window. The base
 * class takes the page type as its template argument, and `Setup` connects the controller to a
 * page of that type.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsPageUI.h"

namespace Corvalenta
{
class Preferences;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::Shared
{
class UniversalMetaCheatsController final : public Application::CheatsPageController<UniversalMetaCheatsPageUI>
{
public:
    UniversalMetaCheatsController(Application::ICheatsController& cheats, Application::ISaveStateController& saveState,
                                  Preferences& preferences)
        : CheatsPageController(cheats), _saveState(saveState), _preferences(preferences)
    {
    }

    void Initialize() override;
    void Dispose() override;

private:
    void Setup(UniversalMetaCheatsPageUI& page) override;
    void ToggleFloatingButton();
    Task<> OpenWindow();

    // This and the preferences are held by reference, so both must outlive the controller.
    Application::ISaveStateController& _saveState;
    Preferences& _preferences;

    bool _hasWindow = false; // also true while the window is being loaded
    // Empty until `OpenWindow` has loaded the window. `Dispose` destroys the node if it is set.
    Ref<Node> _window;
};
}
