#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
struct ApplicationConfigs
{
    struct DeepLinksConfig
    {
        // Whether a new player begins with the game that the link to the store was about.
        bool TryLoadingDeeplinkGame = false;
        TimeSpan DeferredDeeplinkTimeout = TimeSpan::FromSeconds(2);

        void Fields(FieldVisitor& visit);
    };

    struct RemoteConfig
    {
        TimeSpan SetupTimeout = TimeSpan::FromSeconds(2);

        void Fields(FieldVisitor& visit);
    };

    DeepLinksConfig DeepLinks;
    RemoteConfig RemoteConfigSettings;

    void Fields(FieldVisitor& visit);
};
}
