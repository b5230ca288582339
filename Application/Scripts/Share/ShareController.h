/*
 * Declares the service that builds the text for sharing a game. It looks the game up through the
 * provider, falls back on the settings for a link and leaves the sending to the platform
 * controller.
 */
#pragma once

#include "Application/Scripts/Share/IShareController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IGameInfoProvider;
class ISharePlatformController;
struct ServiceSettings;

class ShareController final : public Service, public IShareController
{
public:
    ShareController(ISharePlatformController& platform, IGameInfoProvider& gameInfoProvider,
                    const ServiceSettings& settings)
        : _platform(platform), _gameInfoProvider(gameInfoProvider), _settings(settings)
    {
    }

    Task<> ShareGame(GameId id, CancellationToken ct) override;

private:
    /* All three are references, so their owners must outlive this service. */
    ISharePlatformController& _platform;
    IGameInfoProvider& _gameInfoProvider;
    const ServiceSettings& _settings;
};
}
