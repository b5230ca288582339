#pragma once

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Application
{
class IAdsController;
class ITimeController;
class ITweenedIconsController;
}

namespace Corvalenta::RovivOvoduze
{
class BoosterBehaviour;
class BoostsController;
class EconomyEngine;
class NoAdsController;
class PlayerController;
class RestaurantRecord;
class RovivOvoduzeAnalyticsController;

// Lays power-ups on the floor, at most one of each type, and gives them for an advertisement.
class PowerupsController final : public Service
{
public:
    PowerupsController(RestaurantRecord& record, BoostsController& boosts, PlayerController& player,
                       Application::ITimeController& time, Application::IAdsController& ads, NoAdsController& noAds,
                       Application::ITweenedIconsController& tweenedIcons, RovivOvoduzeAnalyticsController& analytics,
                       Random& random);

    // Lays out those that are saved and still have time.
    void Setup(EconomyEngine& engine, CancellationToken run);
    // `delta` is restaurant time. Those on the floor age by the clock, also during a pause.
    void Tick(TimeSpan delta);

private:
    const std::vector<SpawnPowerup>& Lying() const;
    const SpawnPowerup* FindLying(std::string_view type) const;
    // Money is listed twice, and so drawn twice as often.
    std::vector<std::string> GetOpenPowerupTags() const;
    void SpawnOne();
    void Place(SpawnPowerup powerup);
    void DeleteOldPowerups(Application::SerializationTime time);
    // Outlasts the power-up, which may run out during the advertisement.
    Task<> PlayerCollectedBoost(Ref<BoosterBehaviour> booster, SpawnPowerup powerup, CancellationToken ct);
    Task<bool> WatchAd(std::string type, CancellationToken ct);
    Task<> GiveMoney(int amount, CancellationToken ct);

    RestaurantRecord& _record;
    BoostsController& _boosts;
    PlayerController& _player;
    Application::ITimeController& _time;
    Application::IAdsController& _ads;
    NoAdsController& _noAds;
    Application::ITweenedIconsController& _tweenedIcons;
    RovivOvoduzeAnalyticsController& _analytics;
    Random& _random;
    Ref<EconomyEngine> _engine;
    CancellationToken _run;
    TimeSpan _spawnBoosterCountdown;
};
}
