#include "Application/Scripts/Startup/ApplicationConfigs.h"

#include "Engine/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ApplicationConfigs::DeepLinksConfig, TryLoadingDeeplinkGame, DeferredDeeplinkTimeout)
FIELDS(ApplicationConfigs::RemoteConfig, SetupTimeout)
FIELDS(ApplicationConfigs, DeepLinks, RemoteConfigSettings)
REGISTER(ApplicationConfigs)
}
