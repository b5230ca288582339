#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Utils/Scope.h"

#include <list>
#include <string_view>

namespace Corvalenta::Application
{
class IAdsController;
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

    explicit BusyLocks(Application::IAdsController& ads) : _ads(ads) {}

    void Initialize() override;

    const ReadOnlyProperty<bool>& IsBusy() const { return _isBusy; }
    // `id` is one of the above, or none.
    Utils::Scope MarkAsBusy(std::string_view id = {});
    bool HasBusyLock(std::string_view id) const;

private:
    void UpdateBusyState();

    Application::IAdsController& _ads;
    std::list<std::string_view> _locks;
    Property<bool> _isBusy{false};
};
}
