#pragma once

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"

namespace Corvalenta
{
class Preferences;
}

namespace Corvalenta::Application
{
using RemoteConfigValue = RemoteConfigDefaults::mapped_type;

// Values that a developer keeps on this device. The page shows them; nobody else reads them.
class RemoteConfigOverrides
{
public:
    explicit RemoteConfigOverrides(Preferences& preferences) : _preferences(preferences) {}

    RemoteConfigDefaults All() const;
    void SetValue(const std::string& key, const RemoteConfigValue& value);
    void RemoveValue(const std::string& key);

private:
    void Save(const RemoteConfigDefaults& values);

    Preferences& _preferences;
};
}
