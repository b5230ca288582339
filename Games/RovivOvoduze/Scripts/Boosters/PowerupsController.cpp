/*
 * Spawns power-ups at free spots, removes them when their time is over and pays them out after a
 * rewarded advertisement. The saved list in the record is the truth about what lies on the floor;
 * the BoosterBehaviour objects only display it and report touches. Setup must come first, because
 * it provides the engine that knows the spots and the token that ends subscriptions. Tick then
 * spawns and expires, and a touch leads through PlayerCollectedBoost either to GiveMoney or to
 * BoostsController.
 */
#include "Games/RovivOvoduze/Scripts/Boosters/PowerupsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Node.h"
#include "Games/RovivOvoduze/Scripts/Analytics/RovivOvoduzeAnalyticsController.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoosterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/Boosters/BoostsController.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Games/RovivOvoduze/Scripts/Economy/EconomyEngine.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantRecord.h"
#include "Games/RovivOvoduze/Scripts/UI/SmallScreens.h"
#include "Utils/Options/Contains.h"
#include "Utils/Options/Sequences.h"

#include <algorithm>
#include <array>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// Shorter than the time on the ground, so while the restaurant runs at the pace of the clock, a
// new power-up can appear about five seconds before the previous one expires.
constexpr double SecondsToSpawnPowerup = 40;
constexpr double SecondsOnTheGround = 45;
constexpr double BoostSeconds = 60;
constexpr float MoneyInSuitcase = 400;
constexpr std::array PowerupTypes{DudodEvodavConsts::MovementSpeedPowerup, DudodEvodavConsts::CarryingCapacityPowerup,
                                  DudodEvodavConsts::MoneyPowerup};

// The value has two meanings: a sum of 400 for money, a factor of 1.8 for the boosts.
float ValueOf(std::string_view type)
{
    return type == DudodEvodavConsts::MoneyPowerup ? MoneyInSuitcase : BoostsController::Factor;
}

const char* PlacementOf(std::string_view type)
{
    if (type == DudodEvodavConsts::MoneyPowerup)
    {
        return DudodEvodavConsts::RewardedAdMoneyBoost;
    }
    return type == DudodEvodavConsts::MovementSpeedPowerup ? DudodEvodavConsts::RewardedAdMovementBoost
                                                           : DudodEvodavConsts::RewardedAdCarryingCapacityBoost;
}

// The first word of each type in alphabetical order, such as "carrying,money,money".
std::string FirstWords(std::vector<std::string> types)
{
    std::ranges::sort(types);
    std::string words;
    for (const std::string& type : types)
    {
        // A type without an underscore is taken whole, because substr then runs to the end.
        words += (words.empty() ? "" : ",") + type.substr(0, type.find('_'));
    }
    return words;
}
}

PowerupsController::PowerupsController(RestaurantRecord& record, BoostsController& boosts, PlayerController& player,
                                       ITimeController& time, IAdsController& ads, NoAdsController& noAds,
                                       ITweenedIconsController& tweenedIcons,
                                       RovivOvoduzeAnalyticsController& analytics, Random& random)
    : _record(record),
      _boosts(boosts),
      _player(player),
      _time(time),
      _ads(ads),
      _noAds(noAds),
      _tweenedIcons(tweenedIcons),
      _analytics(analytics),
      _random(random)
{
}

void PowerupsController::Setup(EconomyEngine& engine, CancellationToken run)
{
    _engine = engine;
    _run = std::move(run);
    // Expired entries go first, so that the loop below does not place them.
    DeleteOldPowerups(SerializationTime::NextFrame);
    // Loops over a copy, because removing an entry inside the loop changes the list that Lying
    // refers to.
    for (const SpawnPowerup& saved : std::vector(Lying()))
    {
        if (!Utils::Contains(PowerupTypes, saved.Type))
        {
            // Only skipped, not removed: the entry stays in the record until its end time passes.
            LogWarning("Not recognized booster type of: {}", saved.Type);
        }
        else if (!engine.HasBoostLocation(saved.PositionIndex))
        {
            LogWarning("There is no spot {} for the saved {}", saved.PositionIndex, saved.Type);
            // Without removal the entry would count as lying and block its type until it expired,
            // though the player could not see it.
            _record.Apply(RemoveBoosterToken{saved.Type});
        }
        else
        {
            Place(saved);
        }
    }
}

void PowerupsController::Tick(TimeSpan delta)
{
    // The customers are checked first, so the countdown does not advance until they are unlocked.
    if (_record.Level().HasUnlockedCustomers &&
        (_spawnBoosterCountdown += delta).TotalSeconds() > SecondsToSpawnPowerup)
    {
        // Reset even when SpawnOne finds no type or spot, so the next attempt comes a full
        // interval later.
        _spawnBoosterCountdown = {};
        SpawnOne();
    }
    // Runs on each tick, so it asks for no save of its own. Entries that come back with an older
    // save are removed again by Setup.
    DeleteOldPowerups(SerializationTime::Never);
}

const std::vector<SpawnPowerup>& PowerupsController::Lying() const
{
    return _record.Level().SpawnedPowerups->Boosts;
}

const SpawnPowerup* PowerupsController::FindLying(std::string_view type) const
{
    return Utils::FirstAsOption(Lying(), [&](const SpawnPowerup& each) { return each.Type == type; });
}

std::vector<std::string> PowerupsController::GetOpenPowerupTags() const
{
    std::vector<std::string> open;
    for (const char* type : PowerupTypes)
    {
        if (!FindLying(type))
        {
            // With an empty floor the list has four entries and money holds 2 of them. Once money
            // lies there, each boost has 1 chance in 2.
            open.insert(open.end(), std::string_view(type) == DudodEvodavConsts::MoneyPowerup ? 2 : 1, type);
        }
    }
    return open;
}

void PowerupsController::SpawnOne()
{
    const std::vector<std::string> open = GetOpenPowerupTags();
    std::vector<int> spots;
    // Counts up from 0 and stops at the first index without a location, so the spots must be
    // numbered without gaps. Before Setup there is no engine, hence no spots.
    for (int spot = 0; _engine && _engine->HasBoostLocation(spot); ++spot)
    {
        if (std::ranges::none_of(Lying(), [&](const SpawnPowerup& each) { return each.PositionIndex == spot; }))
        {
            spots.push_back(spot);
        }
    }
    if (open.empty() || spots.empty())
    {
        return;
    }
    // Refers into the local list, which therefore has to live and stay unchanged until the last
    // line. FirstWords sorts its own copy.
    const std::string& type = _random.Pick(open);
    const SpawnPowerup powerup{_random.Pick(spots), type, ValueOf(type),
                               _time.UtcNow() + TimeSpan::FromSeconds(SecondsOnTheGround)};
    Place(powerup);
    _record.Apply(RegisterBoosterToken{powerup});
    // Sends the choices as they were before the spawn, including the type just picked.
    _analytics.BoosterSpawned(type, powerup.PositionIndex, powerup.Value, FirstWords(open));
}

void PowerupsController::Place(SpawnPowerup powerup)
{
    // The amount is computed anew instead of taken from the saved file: a damaged one could promise and pay any sum.
    powerup.Value = ValueOf(powerup.Type);
    BoosterBehaviour& booster = _engine->SpawnBooster(powerup.Type, powerup.PositionIndex);
    // The handler keeps its own copy of the power-up, so a reward can still be paid after the
    // record has dropped the entry.
    booster.Touched.Subscribe(_run,
                              [this, &booster, powerup] { PlayerCollectedBoost(booster, powerup, _run).Forget(); });
    booster.Setup(powerup, _time);
}

void PowerupsController::DeleteOldPowerups(SerializationTime time)
{
    const auto isOld = [now = _time.UtcNow()](const SpawnPowerup& each) { return each.EndTime <= now; };
    // Searches from the start after each removal, since Apply changes the list and the old pointer
    // can't be used again. An end time equal to now counts as expired.
    while (const SpawnPowerup* const old = Utils::FirstAsOption(Lying(), isOld))
    {
        _record.Apply(RemoveBoosterToken{old->Type}, time);
    }
}

Task<> PowerupsController::PlayerCollectedBoost(Ref<BoosterBehaviour> booster, SpawnPowerup powerup,
                                                CancellationToken ct)
{
    // Touched can be raised again while the advertisement runs, and the first check keeps that
    // from starting a second one. If no advertisement is watched, the power-up stays and can be
    // touched again.
    if (_ads.IsShowingAd().Get() || !co_await WatchAd(powerup.Type, ct))
    {
        co_return;
    }
    // Looked up after the wait, because the list may have changed meanwhile, and before the
    // removal below, which would leave nothing to find. The spot is copied for the same reason.
    const SpawnPowerup* const lying = FindLying(powerup.Type);
    const int spot = lying ? lying->PositionIndex : -1; // -1 if it has expired meanwhile
    // The countdown may have destroyed the object during the advertisement.
    if (booster)
    {
        Destroy(booster->GetNode());
    }
    if (powerup.Type == DudodEvodavConsts::MoneyPowerup)
    {
        co_await GiveMoney(FloorToInt(powerup.Value), ct);
    }
    else
    {
        _record.Apply(RemoveBoosterToken{powerup.Type});
        // Adds 60 seconds: a boost with 20 seconds left then runs for 80.
        _boosts.Lengthen(powerup.Type, TimeSpan::FromSeconds(BoostSeconds));
    }
    _analytics.SendBoosterCollected(powerup.Type, powerup.Value, spot);
}

Task<bool> PowerupsController::WatchAd(std::string type, CancellationToken ct)
{
    if (_ads.HasPreloadedRewardedAd().Get())
    {
        co_return co_await _ads.ShowPreloadedRewardedAd(PlacementOf(type), ct);
    }
    // Tells the player that no advertisement is ready, and false then leaves the power-up where it
    // is.
    co_await _noAds.ShowNoAdsToast(ct);
    co_return false;
}

Task<> PowerupsController::GiveMoney(int amount, CancellationToken ct)
{
    // Removal and payment go in one command, so the record never holds the money with the power-up
    // still lying there. Both happen before the animation, so cancelling that costs the player
    // nothing.
    _record.Apply(RemoveBoosterToken{DudodEvodavConsts::MoneyPowerup, {IncreaseGameCurrencySaveStateCommand{amount}}});
    _record.UpdateGameCurrencyFromSaveState();
    _player.EmitMoneyParticles();
    static const TweenedIconsSourceKey key{"sb_money_tween_icon"};
    ScreenCenterTweenedIconsSource center;
    // Held in a variable so that the registration and its source last until the animation is over.
    const auto registration = _tweenedIcons.RegisterSource(key, center);
    co_await _tweenedIcons.PlayAnimation(key, DudodEvodavConsts::GameCurrencyTargetKey, amount, ct);
}
}
