#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

#include <list>
#include <string_view>

namespace Corvalenta::Application
{
class IAdsController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
// Knows whether the meta layer (the shell's screens around a game) is busy with the player. That is so while anybody
// holds a lock or an advertisement is shown.
class BusyLocks final : public Service, public IInitializable
{
public:
    static constexpr std::string_view MissionRoad = "mission-road"; // the star pass
    static constexpr std::string_view BoostPass = "boost-pass";
    static constexpr std::string_view GameSelection = "game-selection";

    BusyLocks(Application::IAdsController& ads, Application::IUIController& ui,
              Application::IUIBlockerController& uiBlocker)
        : _ads(ads), _ui(ui), _uiBlocker(uiBlocker)
    {
    }

    void Initialize() override;

    const ReadOnlyProperty<bool>& IsBusy() const { return _isBusy; }
    // Holds a lock until the result is dropped. `id` is one of the constants above, or empty.
    Utils::Scope MarkAsBusy(std::string_view id = {});
    // For a flow whose screens close before it ends, such as a reward whose icons still fly to their counter. The meta
    // layer is busy until the flow's screens have closed. From then on the player can use the game, even if the flow
    // still blocks the input.
    Utils::Scope MarkAsBusyWhileCovered();
    bool HasBusyLock(std::string_view id) const;

private:
    void UpdateBusyState();

    Application::IAdsController& _ads;
    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
    std::list<std::string_view> _locks;
    Property<bool> _isBusy{false};
};
}
