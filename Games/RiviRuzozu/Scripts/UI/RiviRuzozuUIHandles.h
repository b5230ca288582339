#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Core/Ref.h"
#include "Engine/Time/DateTime.h"
#include "Games/RiviRuzozu/Scripts/Stats/IUpgradeCallbacks.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class IRaft;
struct RiviRuzozuSaveState;

// Shows a captain's name and a flag over each enemy's raft.
class NameTagUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "RiviRuzozu/NameTagUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    std::vector<Ref<IRaft>> Rafts;
    // Written by the screen, for the game to read.
    Property<bool> IsBlockedByHigherUI{false};
};

class LevelProgressBarUIHandle final : public Application::UIHandle
{
public:
    LevelProgressBarUIHandle(ReadOnlyProperty<int> levelProgress, ReadOnlyProperty<int> levelObjective,
                             ReadOnlyProperty<int> peopleDelivered, ReadOnlyProperty<bool> mustArriveAgain)
        : LevelProgress(std::move(levelProgress)),
          LevelObjective(std::move(levelObjective)),
          PeopleDelivered(std::move(peopleDelivered)),
          MustArriveAgain(std::move(mustArriveAgain))
    {
    }
    std::string_view AddressableKey() const override { return "RiviRuzozu/LevelProgressBarUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const ReadOnlyProperty<int> LevelProgress; // the number of people aboard
    const ReadOnlyProperty<int> LevelObjective;
    const ReadOnlyProperty<int> PeopleDelivered;
    const ReadOnlyProperty<bool> MustArriveAgain; // the raft lies at home, but delivers nobody until it comes anew
    int LevelNumber = 1;
};

// The two buttons that buy boosts.
class RiviRuzozuUpgradeUIHandle final : public Application::UIHandle
{
public:
    RiviRuzozuUpgradeUIHandle(ReadOnlyProperty<bool> isLevelActive, ReadOnlyProperty<bool> rewardedAdLoaded,
                              ReadOnlyProperty<int> tokensCount, const RiviRuzozuSaveState& record,
                              IUpgradeCallbacks& callbacks)
        : IsLevelActive(std::move(isLevelActive)),
          RewardedAdLoaded(std::move(rewardedAdLoaded)),
          TokensCount(std::move(tokensCount)),
          Record(record),
          Callbacks(callbacks)
    {
    }
    std::string_view AddressableKey() const override { return "RiviRuzozuUpgradeUIRoot"; }
    bool IsBlockingLowerUI() const override { return false; }

    const ReadOnlyProperty<bool> IsLevelActive; // true during a battle
    const ReadOnlyProperty<bool> RewardedAdLoaded;
    const ReadOnlyProperty<int> TokensCount;
    const RiviRuzozuSaveState& Record;
    IUpgradeCallbacks& Callbacks;

    // Whether to show a hint after three seconds of battle in all. The game never asks for it.
    bool ShowUseTutorial = false;
    // The end times of boosts that were already running when the screen opened. The first is the move speed's.
    std::optional<DateTime> BoostEndTime;
    std::optional<DateTime> AttackSpeedBoostEndTime;
};

class RiviRuzozuLevelCompletedUIHandle final : public Application::UIHandle
{
public:
    enum class ResultType
    {
        Skipped = 0,
        Watched = 1, // the player wants to double the stars; the caller shows the advertisement
    };

    RiviRuzozuLevelCompletedUIHandle(int starRewardAmount, ReadOnlyProperty<bool> isAdLoaded)
        : StarRewardAmount(starRewardAmount), IsAdLoaded(std::move(isAdLoaded))
    {
    }
    std::string_view AddressableKey() const override { return "RiviRuzozu/RiviRuzozuLevelCompletedUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int StarRewardAmount;
    const ReadOnlyProperty<bool> IsAdLoaded;
    int CoinRewardAmount = 0;
    std::string Prospect; // says how far the player has come, and what comes next
    ResultType Result = ResultType::Skipped;
};

class RiviRuzozuLevelFailedUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "RiviRuzozu/RiviRuzozuLevelFailedUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

// The message that calls the player home. It closes by itself once `CanBeClosed` is true; the player can't close it.
class RiviRuzozuMessageUIHandle final : public Application::UIHandle
{
public:
    explicit RiviRuzozuMessageUIHandle(ReadOnlyProperty<bool> canBeClosed) : CanBeClosed(std::move(canBeClosed)) {}
    std::string_view AddressableKey() const override { return "RiviRuzozu/RiviRuzozuMessageUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> CanBeClosed;
};
}
