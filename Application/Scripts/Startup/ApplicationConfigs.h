#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// Timeouts are authored in whole seconds.
class ApplicationConfigs
{
public:
    class DeepLinksConfig
    {
    public:
        void Fields(FieldVisitor& visit);

        // Whether new players begin with the game that the link named through which they came to the store.
        bool TryLoadingDeeplinkGame() const { return _tryLoadingDeeplinkGame; }
        TimeSpan DeferredDeeplinkTimeout() const { return TimeSpan::FromSeconds(_deferredDeeplinkTimeout); }

    private:
        bool _tryLoadingDeeplinkGame = false;
        int _deferredDeeplinkTimeout = 2;
    };

    class RemoteConfig
    {
    public:
        void Fields(FieldVisitor& visit);

        TimeSpan SetupTimeout() const { return TimeSpan::FromSeconds(_setupTimeout); }

    private:
        int _setupTimeout = 2;
    };

    void Fields(FieldVisitor& visit);

    const DeepLinksConfig& DeepLinks() const { return _deepLinks; }
    const RemoteConfig& RemoteConfigSettings() const { return _remoteConfigSettings; }

private:
    DeepLinksConfig _deepLinks;
    RemoteConfig _remoteConfigSettings;
};
}
