/*
 * Turns coins, advertisements and boost tokens into upgrades and boosts for the eater. A purchase
 * settles its payment first; if that fails, it returns false and neither the level nor the
 * analytics hear of it. Saved values change through commands given to the session, and `_record`
 * is the view on which the next decision is based. The tutorials buy nothing themselves: they
 * highlight a button, then watch the shared state until the player has used it or the menu is
 * closing.
 */
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterUpgrades.h"

#include "Engine/Core/Log.h"
#include "Engine/Tasks/Waits.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"
#include "Utils/Scope.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Corvalenta::GrowthEater
{
using namespace Application;

namespace
{
// The names and members of each stat, in the order of `UpgradeType`.
constexpr struct
{
    // Lets the tutorial loop work on a row alone. `Upgrade` finds its row by the number of the
    // enum value instead, so a new type needs its row at exactly that position.
    UpgradeType Type;
    const char* CoinSource;
    const char* AdSource;
    const char* Button;
    // A pointer to a member, so that `Upgrade` can raise the right level in the current state
    // without a switch.
    Property<int> GrowthEaterLevelState::* Level;
} Stats[] = {
    {UpgradeType::Size, "ge_upgrade_gc_size", "ge_upgrade_ad_size", "GESizeUpgradeButton",
     &GrowthEaterLevelState::PlayerSizeLevel},
    {UpgradeType::Time, "ge_upgrade_gc_time", "ge_upgrade_ad_time", "GETimeUpgradeButton",
     &GrowthEaterLevelState::PlayerTimeLevel},
    {UpgradeType::Exp, "ge_upgrade_gc_exp", "ge_upgrade_ad_exp", "GEExpUpgradeButton",
     &GrowthEaterLevelState::PlayerExpLevel},
};
}

// The arguments are kept as references, and `_record` refers to what the session returns, so all
// of them must outlive this object.
GrowthEaterUpgrades::GrowthEaterUpgrades(GrowthEaterSession& session, GrowthEaterLevelController& level,
                                         GrowthEaterAdvertisementController& ads,
                                         GrowthEaterAnalyticsController& analytics,
                                         Shared::IUniversalMetaController& meta, IBoostTokensController& boostTokens,
                                         IHighlightController& highlights, IInterstitialAdsController& interstitials)
    : _session(session),
      _level(level),
      _ads(ads),
      _analytics(analytics),
      _meta(meta),
      _boostTokens(boostTokens),
      _highlights(highlights),
      _interstitials(interstitials),
      _record(session.Record())
{
}

// Coins go first: with a cost of 100, a player who owns 100 pays with coins, and one who owns 99
// is shown an advertisement. A stat at its maximum is refused before anything is paid.
Task<bool> GrowthEaterUpgrades::Upgrade(UpgradeType type, CancellationToken ct)
{
    if (_session.IsStatMaxLevel(type))
    {
        co_return false;
    }
    // Cost and way of payment are fixed before the wait, so the command and the analytics get the
    // values on which the choice was based.
    const int cost = _session.GetUpgradeCost(type);
    const bool isPaidByAd = _record.Coins < cost;
    if (isPaidByAd && !co_await _ads.ShowUpgradeAdvertisement(type, ct))
    {
        co_return false;
    }
    // Read before the command, which may change the coins.
    const int coinsBefore = _record.Coins;
    _session.Apply(GrowthEaterStatUpgradeCommand{type, cost, isPaidByAd});
    // Applied after paid upgrades too. `TutorializeUpgrades` waits for the free upgrade of this
    // stat to be gone before it moves on.
    _session.Apply(RemoveFreeUpgradeUseage{UpgradeTag(type)});

    const auto& stat = Stats[std::to_underlying(type)];
    _analytics.SendUseUpgrade(_record.Level, _record.LevelBossFights, type,
                              isPaidByAd ? stat.AdSource : stat.CoinSource, cost, coinsBefore);
    Property<int>& level = _session.State().*stat.Level;
    // For the size stat, this reaches `GrowthEaterPlayerEngine::OnPlayerLevelChange`, which
    // subscribes to the level.
    level = level.Get() + 1;
    _level.PlayerEngine().PlayerVisual().UpgradeEffect();
    co_return true;
}

Task<bool> GrowthEaterUpgrades::ShowMenuBoostAd(MenuBoostType type, CancellationToken ct)
{
    const int tokensBefore = _boostTokens.TokensCount().Get();
    if (!co_await _ads.ShowMenuBoostAd(type, ct))
    {
        co_return false;
    }
    // The last branch takes every type other than size and speed, so a new type needs a branch of
    // its own here.
    const char* const source = type == MenuBoostType::Size    ? "ge_boost_ad_size"
                               : type == MenuBoostType::Speed ? "ge_boost_ad_speed"
                                                              : "ge_boost_ad_coins";
    _analytics.SendUseBoost(_record.Level, _record.LevelBossFights, type, source, 0, tokensBefore);
    ApplyBoost(type);
    co_return true;
}

Task<bool> GrowthEaterUpgrades::UseBoostToken(MenuBoostType type, CancellationToken ct)
{
    // Refused before the spending, so no token is lost.
    if (type == MenuBoostType::Coins)
    {
        LogWarning("Attempt to use unsupported boost token button type");
        co_return false;
    }
    const char* const source = type == MenuBoostType::Size ? "ge_boost_bt_size" : "ge_boost_bt_speed";
    const int tokensBefore = _boostTokens.TokensCount().Get();
    // The flag tells the meta controller whether the tutorial is behind this purchase.
    if (!co_await _meta.TrySpendBoostTokens(1, {}, source, _wasForcedToUseBoostToken, Shared::FromMiddleOfScreen, ct))
    {
        co_return false;
    }
    _analytics.SendUseBoost(_record.Level, _record.LevelBossFights, type, source, 1, tokensBefore);
    ApplyBoost(type);
    co_return true;
}

void GrowthEaterUpgrades::ApplyBoost(MenuBoostType type)
{
    GrowthEaterLevelState& state = _session.State();
    switch (type)
    {
    case MenuBoostType::Size:
        // Set before the notification below, because the engine reads the bonus while it handles
        // the size level.
        state.SizeBonus = _session.Config().MenuAdBoostSize;
        // Nothing listens to the bonus itself. Everything that listens to the size level also reads the bonus.
        state.PlayerSizeLevel.SetAndNotify(state.PlayerSizeLevel.Get());
        state.HasUsedSizeBoost = true;
        break;
    case MenuBoostType::Speed:
        // The engine multiplies the speed by 1 plus this sum: 0.5 makes the eater half as fast
        // again.
        _level.PlayerEngine().SpeedAddonMultiplier += _session.Config().MenuAdBoostSpeedMultiplier;
        state.HasUsedSpeedBoost = true;
        break;
    case MenuBoostType::Coins:
        _session.Apply(GrowthEaterMenuBoostAdRewardCommand{type, _session.Config()});
        state.HasUsedCoinBoost = true;
        break;
    }
}

// The order is size, speed, coins, regardless of the order in which the boosts were used.
std::vector<MenuBoostType> GrowthEaterUpgrades::GetActiveBoostTypes() const
{
    const GrowthEaterLevelState& state = _session.State();
    std::vector<MenuBoostType> active;
    for (const auto& [type, isUsed] : {std::pair{MenuBoostType::Size, state.HasUsedSizeBoost.Get()},
                                       std::pair{MenuBoostType::Speed, state.HasUsedSpeedBoost.Get()},
                                       std::pair{MenuBoostType::Coins, state.HasUsedCoinBoost.Get()}})
    {
        if (isUsed)
        {
            active.push_back(type);
        }
    }
    return active;
}

// Takes shared ownership of the menu, because the tutorials hold plain references to it across
// their waits. They run one after the other, so two highlights never compete.
Task<> GrowthEaterUpgrades::RunTutorials(std::shared_ptr<UIHandle> menu, CancellationToken ct)
{
    if (_record.IsFreeTutorialAttempt() && !_record.GivenFreeUpgradesForThisLevel &&
        !_session.LevelConfig().DisableUpgrades)
    {
        co_await menu->WaitUntilShown(ct);
        co_await TutorializeUpgrades(*menu, ct);
    }
    if (_record.AreBoostTokensAllowed())
    {
        co_await menu->WaitUntilShown(ct);
        co_await TryGivingBoostTokensAndUseThem(*menu, ct);
    }
}

Task<> GrowthEaterUpgrades::TutorializeUpgrades(const UIHandle& menu, CancellationToken ct)
{
    std::vector<std::string> tags;
    for (const auto& stat : Stats)
    {
        // `Upgrade` refuses a stat at its maximum, so a free upgrade for it could not be used up
        // and its highlight would stay until the menu closes.
        if (!_session.IsStatMaxLevel(stat.Type))
        {
            tags.push_back(UpgradeTag(stat.Type));
        }
    }
    // Must come before the loop: without a free upgrade left, each highlight would be over at
    // once.
    _session.Apply(MarkGrowthEaterGivenFreeLevelUpgrades{tags});
    for (const auto& stat : Stats)
    {
        co_await HighlightUntil(
            stat.Button, [this, type = stat.Type] { return !_record.HasFreeUpgradeLeft(type); }, menu, ct);
    }
}

Task<> GrowthEaterUpgrades::TryGivingBoostTokensAndUseThem(const UIHandle& menu, CancellationToken ct)
{
    // Held until the function is left, so the block covers the early return as well as the whole
    // highlight.
    const Utils::Scope block = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
    if (!co_await _boostTokens.TryProvideFreeTutorialTokens(ct))
    {
        co_return;
    }
    _wasForcedToUseBoostToken = true;
    // If the size boost is active already, the player cannot press its button any more.
    const auto isDone = [this, tokens = _boostTokens.TokensCount().Get()]
    { return _boostTokens.TokensCount().Get() < tokens || _session.State().HasUsedSizeBoost.Get(); };
    // The count to compare with was taken after the gift. If it was 3, the highlight ends when 2
    // are left, even if the token went into speed.
    co_await HighlightUntil("GESizeBoostButton", isDone, menu, ct);
    _wasForcedToUseBoostToken = false;
}

Task<> GrowthEaterUpgrades::HighlightUntil(std::string id, std::function<bool()> isDone, const UIHandle& menu,
                                           CancellationToken ct)
{
    // Counts on the order of `UIState`: `Hide` and the values after it mean that the menu is
    // closing or closed.
    const auto isOver = [&] { return isDone() || menu.State().Get() >= UIState::Hide; };
    if (!isOver())
    {
        // Not awaited, because the condition below decides when the highlight ends.
        _highlights.HighlightFromIds(ct, {id}).Forget();
        co_await WaitUntil(isOver);
        _highlights.RemoveHighlight();
    }
}
}
