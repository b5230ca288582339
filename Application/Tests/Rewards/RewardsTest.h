#pragma once

#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Content/Assets.h"

#include <fmt/ranges.h>

namespace Corvalenta::Application
{
// The application on the 12th of March 2025, at 10:00 UTC and 12:00 local time.
class RewardsTest : public ShellTest
{
public:
    // The screens on which rewards are shown.
    static constexpr const char* Coins = "SoftCurrencyRewardUI";
    static constexpr const char* Gems = "PremiumCurrencyRewardsUI";
    static constexpr const char* Thing = "ChestRewardsUI";

    explicit RewardsTest(std::string savedState = {}, std::string assets = {}, bool isDeveloper = false)
        : ShellTest({.SavedState = std::move(savedState), .Assets = std::move(assets), .Engine = Options(isDeveloper)})
    {
    }

    // An asset stays where it is when its handle has gone.
    template <class T = IRewardConfig>
    const T& Load(const std::string& key)
    {
        const Asset<T> asset = Assets::Current().Load<T>(key);
        Await([&] { return asset.IsDone(); }, "the asset has arrived");
        return *asset;
    }
    const IRewardConfig& Reward(const std::string& name) { return Load("Application/Rewards/" + name); }

    IRewardsController& Rewards() const { return Get<IRewardsController>(); }
    IChestUnlockSlotsController& Slots() const { return Get<IChestUnlockSlotsController>(); }
    IChestUnlockSlotHandle& Slot(int index) const { return *Slots().GetChestUnlockSlots().at(index); }
    bool IsBlocked() const { return Get<IUIBlockerController>().CurrentBlockType() != UIBlockType::None; }

    // Closes the screen of a reward.
    void Continue(const std::string& screen)
    {
        Tap((screen + "/_continueButton").c_str());
        Advance(0.6);
    }

private:
    static EngineOptions Options(bool isDeveloper)
    {
        EngineOptions options;
        options.Clock.Start = DateTime(2025, 3, 12, 10);
        options.Clock.UtcOffset = TimeSpan::FromHours(2);
        options.HasDeveloperTools = isDeveloper;
        return options;
    }
};

// A chest with the given content. It takes the place of the one that players get from their third chest on.
inline std::string GenericChestWith(std::string_view pools)
{
    return fmt::format(
        R"({{ "key": "Generic Chest Config", "labels": ["Chest"], "ChestConfig": {{ "rewardPools": [{}] }} }})", pools);
}
}
