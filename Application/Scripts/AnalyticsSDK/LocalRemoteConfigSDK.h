#pragma once

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigSDK.h"
#include "Engine/Services/Service.h"

#include <map>

namespace Corvalenta
{
class Files;
class Json;
}

namespace Corvalenta::Application
{
// Stands in for the outside service. Its "server" is a file in the folder of the player's files, for example:
// { "promoted_games": "wc-h", "game_hub": true }
class LocalRemoteConfigSDK final : public Service, public IRemoteConfigSDK
{
public:
    static constexpr std::string_view FileName = "remote_config.json";

    // The values that were activated last, also in an earlier run, are in force from the start until others are
    // activated.
    explicit LocalRemoteConfigSDK(Files& files);

    Task<> SetDefaults(RemoteConfigDefaults defaults, CancellationToken ct) override;
    Task<RemoteConfigFetch> Fetch(TimeSpan cacheExpiration, CancellationToken ct) override;
    Task<> Activate(CancellationToken ct) override;

    std::vector<std::string> Keys() const override;
    std::string GetText(std::string_view key) const override;
    double GetNumber(std::string_view key) const override;
    bool GetFlag(std::string_view key) const override;

private:
    // Values by key. All types are kept as text.
    using Values = std::map<std::string, std::string, std::less<>>;

    Values Read(std::string_view file) const;

    Files& _files;
    Values _defaults;
    Values _fetched;
    Values _active;
};
}
