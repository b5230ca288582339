// The part of `SurvivorEngine` that deals with experience, offers and upgrades.

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"
#include "Games/DivirazuDadevod/Scripts/Run/Queries.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr std::size_t OfferSize = 3;
constexpr double SecondsBeforePause = 1;
// How long the game takes to slow down. This is also the time scale at which that begins.
constexpr double SlowingSeconds = 0.5;
}

COMPONENT(DivirazuDadevodUpgrade, Component, _type, _icon, _color, _increasePerLevel)

void SurvivorEngine::AddXP(int amount)
{
    _currentXP += amount;
    // The requirement grows with the level. With the default of 5 it is 5, 7, 9 and so on, because
    // the integer half of 5 is 2.
    if (_currentXP >= LevelXPRequirement())
    {
        LevelUp();
    }
    // Report after a possible level-up, so that the screen gets the emptied experience, the new
    // requirement and the new level together.
    ReportXP();
}

void SurvivorEngine::ReportXP()
{
    _uiController->SendQuery(
        UpdatePlayerXPUI{static_cast<float>(_currentXP), static_cast<float>(LevelXPRequirement())});
}

void SurvivorEngine::LevelUp()
{
    _currentXP = 0;
    ++_playerLevel;
    _player->ShowLevelUp();
    // Make an offer only if there is something to choose: without cards it could never be closed.
    if (std::ranges::any_of(_upgradePool, [this](const auto& upgrade) { return HasNextLevel(*upgrade); }))
    {
        _uiController->SendQuery(ShowUpgradeUI{});
        _paused.Set(true);
        GradualPause().Forget();
    }
}

// `left` serves as the remaining seconds and as the time scale. The scale drops from 1 to just
// under 0.5 and then falls steadily: 0.1 seconds into the slowdown it is 0.4.
Task<> SurvivorEngine::GradualPause()
{
    co_await Delay(SecondsBeforePause);
    for (double left = SlowingSeconds; left > 0;)
    {
        // Scaled time would shrink along with `left`, so the loop would creep towards 0 without
        // arriving. The lower bound keeps a long frame from making the time scale negative.
        left = std::max(0.0, left - GetClock().Delta(TimeBase::Unscaled));
        GetClock().SetTimeScale(left);
        co_await NextFrame();
    }
    // A choice made during the slowdown has set the scale to 1, but the loop has overwritten it
    // since. `_paused` still remembers that choice, so the game runs on from here.
    GetClock().SetTimeScale(_paused.Get() ? 0 : 1);
}

int SurvivorEngine::GetUpgradeTypeLevel(UpgradeType type) const
{
    const auto found = _upgrades.find(type);
    return found != _upgrades.end() ? found->second : 0;
}

bool SurvivorEngine::HasNextLevel(const DivirazuDadevodUpgrade& upgrade) const
{
    // The list has one entry per level, so its size is the last level. With three entries, levels
    // 0 to 2 have a next one and level 3 has none.
    return GetUpgradeTypeLevel(upgrade.GetType()) < std::ssize(upgrade.IncreasePerLevel());
}

std::vector<const DivirazuDadevodUpgrade*> SurvivorEngine::GetNewUpgrades() const
{
    std::vector<const DivirazuDadevodUpgrade*> pool;
    for (const Ref<DivirazuDadevodUpgrade>& upgrade : _upgradePool)
    {
        if (HasNextLevel(*upgrade))
        {
            pool.push_back(upgrade.Get());
        }
    }
    std::vector<const DivirazuDadevodUpgrade*> drawn;
    while (drawn.size() < OfferSize && !pool.empty())
    {
        const auto next = pool.begin() + GetRandom().Int(0, static_cast<int>(pool.size()));
        drawn.push_back(*next);
        // Taking the drawn upgrade out of the pool prevents duplicates. If only two are left, the
        // offer has two cards.
        pool.erase(next);
    }
    return drawn;
}

void SurvivorEngine::AddUpgradeToSession(const DivirazuDadevodUpgrade& upgrade)
{
    if (HasNextLevel(upgrade))
    {
        // Raise the level first, because `ApplyUpgrade` reads the value for the level stored here.
        // A type that is new to the map starts from 0.
        ++_upgrades[upgrade.GetType()];
        if (_gameOver)
        {
            // Don't apply it yet: `ClearUpgrades` resets the values for the next attempt, and
            // applies what is remembered here afterwards.
            _pickedWhenDead[upgrade.GetType()] = upgrade;
        }
        else
        {
            ApplyUpgrade(upgrade);
        }
    }
    _paused.Set(false);
    GetClock().SetTimeScale(1);
}

void SurvivorEngine::ApplyUpgrade(const DivirazuDadevodUpgrade& upgrade)
{
    // Level 1 is at index 0. The entries are totals, not steps: the cases below assign the result,
    // so a higher level replaces the value of the lower one.
    const float increase = upgrade.IncreasePerLevel()[_upgrades.at(upgrade.GetType()) - 1];
    switch (upgrade.GetType())
    {
    case UpgradeType::FireRate:
        // The cap keeps the interval from falling below `_minShootInterval`. With the defaults, an
        // increase of 0.2 gives 0.5 - 0.1 = 0.4 seconds, and an increase of 1 is cut to 0.45,
        // which leaves 0.05.
        _shootIntervalUpgrade = std::min(_baseShootInterval * increase, _baseShootInterval - _minShootInterval);
        LogInfo("Firerate Upgrade: {:g} FireInterval: {:g}", _shootIntervalUpgrade, ShootInterval());
        break;
    case UpgradeType::Damage:
        _projectileDamageUpgrade = _baseProjectileDamage * increase;
        LogInfo("Damage Upgrade: {:g} Damage: {:g}", _projectileDamageUpgrade, ProjectileDamage());
        break;
    case UpgradeType::Speed:
        _moveSpeedUpgrade = _baseMoveSpeed * increase;
        LogInfo("Speed Upgrade: {:g} Speed: {:g}", _moveSpeedUpgrade, MoveSpeed());
        break;
    case UpgradeType::Health:
        _player->RaiseMaxHealth(increase);
        break;
    case UpgradeType::Shotgun:
        // Here the entry is a number of extra shots, not a share of a base value: 2 makes
        // `ShotCount` return 3.
        _shotCountUpgrade = RoundToInt(increase);
        break;
    }
}

void SurvivorEngine::ClearUpgrades()
{
    // Keep the old levels for the loop below, which needs those of the upgrades chosen after the
    // death.
    const auto lost = std::exchange(_upgrades, {});
    _shootIntervalUpgrade = _projectileDamageUpgrade = _moveSpeedUpgrade = 0;
    _shotCountUpgrade = 0;
    // Upgrades that were chosen after the death keep the levels that their cards have promised.
    for (const auto& [type, upgrade] : std::exchange(_pickedWhenDead, {}))
    {
        // `at` finds the type, because `AddUpgradeToSession` raised its level before remembering
        // it. If Damage was at 2 and was chosen again after the death, it starts the next attempt
        // at 3, while types not chosen then fall back to 0.
        _upgrades[type] = lost.at(type);
        ApplyUpgrade(*upgrade);
    }
    if (_paused.Get())
    {
        // An offer is still open, and its cards show the levels of the last attempt. Draw a new one.
        _uiController->SendQuery(ShowUpgradeUI{});
    }
}
}
