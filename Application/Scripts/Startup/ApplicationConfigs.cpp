/*
 * Lists the startup configs' fields for FieldVisitor; only the outer class is registered, and its
 * fields lead to the nested ones.
 */
#include "Application/Scripts/Startup/ApplicationConfigs.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(ApplicationConfigs::DeepLinksConfig, _tryLoadingDeeplinkGame, _deferredDeeplinkTimeout)
FIELDS(ApplicationConfigs::RemoteConfig, _setupTimeout)
FIELDS(ApplicationConfigs, _deepLinks, _remoteConfigSettings)
REGISTER(ApplicationConfigs)
}
