#pragma once

#include "Application/Scripts/Share/IShareController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class IGameInfoProvider;
struct ServiceSettings;

class ShareController final : public Service, public IShareController
{
public:
    ShareController(IPlatform& platform, IGameInfoProvider& gameInfoProvider, const ServiceSettings& settings)
        : _platform(platform), _gameInfoProvider(gameInfoProvider), _settings(settings)
    {
    }

    Task<> ShareGame(GameId id, CancellationToken ct) override;

private:
    IPlatform& _platform;
    IGameInfoProvider& _gameInfoProvider;
    const ServiceSettings& _settings;
};
}
