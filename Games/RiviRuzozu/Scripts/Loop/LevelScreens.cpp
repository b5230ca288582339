#include "Games/RiviRuzozu/Scripts/Loop/LevelScreens.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RiviRuzozu/Scripts/Level/IHomeIsland.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelRewards.h"
#include "Games/RiviRuzozu/Scripts/Loop/LevelState.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResourceController.h"
#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUIHandles.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompassUI.h"
#include "Utils/Values/AddSaturated.h"

#include <fmt/format.h>

namespace Corvalenta::RiviRuzozu
{
using namespace Shared;

namespace
{
constexpr double DoubledStarsSeconds = 1.5;

// The compass screens for swimmers, home and enemies. They differ only in their templates.
class IndicatorUIHandle final : public WaypointGuideCompassUIHandle
{
public:
    IndicatorUIHandle(std::string_view key, ICameraController& cameras)
        : WaypointGuideCompassUIHandle(cameras), _key(key)
    {
    }

    std::string_view AddressableKey() const override { return _key; }

private:
    std::string_view _key;
};
}

void LevelScreens::ShowOverlays(const IHomeIsland* homeIsland, const CancellationToken& ct)
{
    SetupRescueWaypointTargetUI(ct);
    if (_level.PlayerRaft && homeIsland)
    {
        SetupHomeWaypointTargetUI(*homeIsland, ct);
    }
    SetupEnemyRaftWaypointTargetUI(ct);
    ShowNameTagUI(ct);
    ShowObjectiveUI(ct);
}

void LevelScreens::SetupRescueWaypointTargetUI(const CancellationToken& ct)
{
    const auto targets = std::make_shared<WaypointTargets>();
    const auto add = [targets](const Ref<ICharacterResource>& character)
    {
        if (character)
        {
            targets->Add(character->WaypointTarget());
        }
    };
    for (const Ref<ICharacterResource>& character : _resources.SpawnedCharacterResources())
    {
        add(character);
    }
    _resources.SpawnedCharacterResources().Added.Subscribe(ct, [add](int, const Ref<ICharacterResource>& character)
                                                           { add(character); });
    ShowCompass("RiviRuzozu/RiviRuzozuRescueIndicatorUI", targets, ct);
}

void LevelScreens::SetupHomeWaypointTargetUI(const IHomeIsland& homeIsland, const CancellationToken& ct)
{
    homeIsland.WaypointGuideTarget().Setup(CombineLatest(
        [](int carried, int target, int delivered) { return carried >= target - delivered; },
        _level.PlayerRaft->CurrentNonMainCharacterCount(), _objective.TargetAmount(), _objective.CollectedAmount()));

    const auto targets = std::make_shared<WaypointTargets>();
    targets->Add(homeIsland.WaypointGuideTarget());
    ShowCompass("RiviRuzozu/RiviRuzozuHomeIndicatorUI", targets, ct);
}

void LevelScreens::SetupEnemyRaftWaypointTargetUI(const CancellationToken& ct)
{
    const auto targets = std::make_shared<WaypointTargets>();
    for (const Enemy& enemy : _level.Enemies)
    {
        const Ref<IWaypointGuideTarget> target = enemy.Raft->WaypointGuideTarget();
        const ReadOnlyProperty isActive{true};
        target->Setup(isActive);
        targets->Add(target);
        enemy.Raft->Events().RaftDestroyed.Subscribe(ct, [targets, target] { targets->Remove(target); });
    }
    ShowCompass("RiviRuzozu/RiviRuzozuEnemyIndicatorUI", targets, ct);
}

void LevelScreens::ShowCompass(std::string_view key, std::shared_ptr<const WaypointTargets> targets,
                               const CancellationToken& ct)
{
    const auto compass = std::make_shared<IndicatorUIHandle>(key, _cameras);
    compass->SetActiveTargets(std::move(targets));
    compass->Crowd = _markers;
    _ui.ShowUI(compass, ct).Forget();
}

void LevelScreens::ShowNameTagUI(const CancellationToken& ct)
{
    const auto tags = std::make_shared<NameTagUIHandle>();
    for (const Enemy& enemy : _level.Enemies)
    {
        tags->Rafts.push_back(enemy.Raft);
    }
    _level.IsGameplayBlocked = tags->IsBlockedByHigherUI;
    _ui.ShowUI(tags, ct).Forget();
}

void LevelScreens::ShowObjectiveUI(const CancellationToken& ct)
{
    const ReadOnlyProperty<int> aboard =
        _level.PlayerRaft ? _level.PlayerRaft->CurrentNonMainCharacterCount() : ReadOnlyProperty{0};
    const auto progress = std::make_shared<LevelProgressBarUIHandle>(
        aboard, _objective.TargetAmount(), _objective.CollectedAmount(), _level.MustArriveAgain);
    progress->LevelNumber = Utils::AddSaturated(_level.LevelIndex(), 1);
    _ui.ShowUI(progress, ct).Forget();
}

std::string LevelScreens::DescribeProspect() const
{
    // The record counts the level that was just won already.
    const int wonLevels = _level.LevelIndex();
    const std::optional<NewWaters> next = _levels.FindNewWaters(wonLevels);
    if (!next)
    {
        return fmt::format("Level {} complete!", wonLevels);
    }
    const int left = next->LevelIndex - wonLevels;
    if (left == 0)
    {
        return fmt::format("Level {} complete!\nNext stop: {}{}", wonLevels, next->Name,
                           next->HasBiggerRaft ? ",\nwith a bigger raft!" : "!");
    }
    return fmt::format("Level {} complete!\n{} more level{} to {}{}", wonLevels, left, left == 1 ? "" : "s", next->Name,
                       next->HasBiggerRaft ? "\nand a bigger raft" : "");
}

Task<> LevelScreens::ShowUpgradeUI(ReadOnlyProperty<bool> isInBattle, CancellationToken ct)
{
    const auto panel =
        std::make_shared<RiviRuzozuUpgradeUIHandle>(std::move(isInBattle), _ads.HasPreloadedRewardedAd(),
                                                    _boostTokens.TokensCount(), GetGameSaveState(_saveState), _stats);
    panel->BoostEndTime = _stats.BoostEndTime(UpgradeType::MoveSpeed);
    panel->AttackSpeedBoostEndTime = _stats.BoostEndTime(UpgradeType::AttackSpeed);
    _ui.ShowUI(panel, ct).Forget();
    co_await panel->WaitUntilShown(ct);
}

Task<> LevelScreens::ShowLevelCompletedUI(CancellationToken ct)
{
    const auto screen =
        std::make_shared<RiviRuzozuLevelCompletedUIHandle>(_level.StarsCollected, _ads.HasPreloadedRewardedAd());
    screen->CoinRewardAmount = _levels.GetSoftCurrencyReward();
    screen->Prospect = DescribeProspect();
    _ui.ShowUI(screen, ct).Forget();
    co_await screen->WaitUntilHide(ct);

    if (screen->Result == RiviRuzozuLevelCompletedUIHandle::ResultType::Watched &&
        co_await _ads.ShowPreloadedRewardedAd("rb_double_win_stars", ct))
    {
        _rewards.PayStarsAgain(ct);
        co_await Delay(DoubledStarsSeconds);
    }
}

Task<> LevelScreens::ShowLevelFailedUI(CancellationToken ct)
{
    const auto screen = std::make_shared<RiviRuzozuLevelFailedUIHandle>();
    _ui.ShowUI(screen, ct).Forget();
    co_await screen->WaitUntilHide(ct);
}
}
