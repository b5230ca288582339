#pragma once

#include "Engine/Services/Service.h"

#include <string_view>

namespace Corvalenta
{
class Clock;
class Files;
}

namespace Corvalenta::Application
{
// A readable log of what would be sent to analytics, attribution and the social network: one line for each message in
// `FileName`, among the player's files.
class ServiceLog final : public Service
{
public:
    static constexpr std::string_view FileName = "outside_services.log";

    ServiceLog(Files& files, const Clock& clock) : _files(files), _clock(clock) {}

    void Write(std::string_view service, std::string_view text);

private:
    void Append(std::string_view line);

    Files& _files;
    const Clock& _clock;
    bool _isBegun = false;
};
}
