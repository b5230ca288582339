/*
 * Carries what the boost screen needs from the game: observable values, a fixed tutorial flag and
 * the callback for using a boost. The constructor fills everything once. From then on the screen
 * follows the values and reports back through `Callbacks`.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Games/ZiruvAridi/Scripts/BoostType.h"

namespace Corvalenta::ZiruvAridi
{
class ZiruvAridiBoostUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // Returns true if the boost was paid for and applied.
        virtual Task<bool> UseBoost(BoostType boostType) = 0;

    protected:
        // Protected and not virtual, so nobody can delete the object through this interface.
        ~ICallbacks() = default;
    };

    ZiruvAridiBoostUIHandle(ReadOnlyProperty<bool> isLevelActive, ReadOnlyProperty<bool> rewardedAdLoaded,
                            ReadOnlyProperty<int> tokensCount, ReadOnlyProperty<bool> hasRewardedVideos,
                            ReadOnlyProperty<float> playerSpeed, bool showUseTutorial, ICallbacks& callbacks)
        : IsLevelActive(std::move(isLevelActive)),
          RewardedAdLoaded(std::move(rewardedAdLoaded)),
          TokensCount(std::move(tokensCount)),
          HasRewardedVideos(std::move(hasRewardedVideos)),
          PlayerSpeed(std::move(playerSpeed)),
          ShowUseTutorial(showUseTutorial),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "ZiruvAridiBoostUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> IsLevelActive; // the screen closes when this becomes false
    const ReadOnlyProperty<bool> RewardedAdLoaded;
    // While this is 0, the screen does not pass changes of `RewardedAdLoaded` on to the buttons.
    const ReadOnlyProperty<int> TokensCount;
    const ReadOnlyProperty<bool> HasRewardedVideos; // in this game always the same as `RewardedAdLoaded`
    const ReadOnlyProperty<float> PlayerSpeed;
    const bool ShowUseTutorial;
    // Not owned. The object must outlive the handle and any `UseBoost` task still running.
    ICallbacks& Callbacks;
};
}
