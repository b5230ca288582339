/*
 * Gives classes that take the place of a real service a common base, which logs the name of the
 * replaced interface when one is built.
 */
#include "Application/Scripts/Startup/StandIns.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Container.h"
#include "Utils/Values/BreadCrumb.h"

// One class for each, so that a feature that arrives only takes its own away.
namespace Corvalenta::Application
{
namespace
{
template <class Interface>
class StandIn : public Service, public Interface
{
protected:
    StandIn()
    {
        constexpr std::string_view name = Corvalenta::Detail::TypeName<Interface>();
        // Keeps what follows the last colon: "A::B::IStats" becomes "IStats". Without a colon,
        // rfind returns npos, and adding 1 wraps to 0, so the whole name stays.
        LogInfo("{} is a stand-in.", name.substr(name.rfind(':') + 1));
    }
};

}

void StandInsInstaller::InstallBindings(Container& container) const {}
}
