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
// Whether the meta layer has the player's attention: while somebody holds a lock, or an advertisement is shown.
class BusyLocks final : public Service, public IInitializable
{
public:
    static constexpr std::string_view MissionRoad = "mission-road";
    static constexpr std::string_view BoostPass = "boost-pass";
    static constexpr std::string_view GameSelection = "game-selection";

    BusyLocks(Application::IAdsController& ads, Application::IUIController& ui,
              Application::IUIBlockerController& uiBlocker)
        : _ads(ads), _ui(ui), _uiBlocker(uiBlocker)
    {
    }

    void Initialize() override;

    const ReadOnlyProperty<bool>& IsBusy() const { return _isBusy; }
    // `id` is one of the above, or none.
    Utils::Scope MarkAsBusy(std::string_view id = {});
    // For a flow that ends with icons flying over the play, such as a reward's: once its screens have gone the player
    // has his game back, whatever the flow still blocks.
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
