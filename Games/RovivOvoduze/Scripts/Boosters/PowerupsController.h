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

    // Puts back the saved power-ups that still have time left.
    void Setup(EconomyEngine& engine, CancellationToken run);
    // `delta` is restaurant time, which decides when the next power-up comes. Those on the floor expire by the real
    // clock, even while the restaurant is paused.
    void Tick(TimeSpan delta);

private:
    const std::vector<SpawnPowerup>& Lying() const;
    const SpawnPowerup* FindLying(std::string_view type) const;
    // The types that do not lie on the floor, for a random pick. Money is listed twice, and so comes twice as often.
    std::vector<std::string> GetOpenPowerupTags() const;
    void SpawnOne();
    void Place(SpawnPowerup powerup);
    void DeleteOldPowerups(Application::SerializationTime time);
    // Shows an advertisement, and then gives the power-up. If that expires while the advertisement runs, the player
    // still gets what it promised.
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
    TimeSpan _spawnBoosterCountdown; // counts up, in restaurant time
};
}
