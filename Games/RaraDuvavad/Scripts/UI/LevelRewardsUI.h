/*
 * Defines both sides of a reward screen: the handle a caller fills in, and the root that shows it
 * in the scene. The handle carries two fixed numbers, a live flag for advertisements and a
 * callback, and the root is typed on that handle. Both use the same result alias, so the type the
 * handle promises and the type the root returns stay in step.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Shared/Scripts/MultiplyRewardsByAd/ExtraRewardResult.h"

#include <string_view>
#include <utility>

namespace Corvalenta
{
class Animator;
class Button;
class ParticleEmitter;
class Text;
class UIGroup;
}

namespace Corvalenta::RaraDuvavad
{
using LevelRewardsUIResult = Shared::ExtraRewardResult;

// Shows the reward and asks whether the player wants to double it. The screen itself pays nothing.
class LevelRewardsUIHandle final : public Application::UIHandleWithResult<LevelRewardsUIResult>
{
public:
    // The protected, non-virtual destructor keeps the screen from deleting the object through this
    // interface.
    class ICallbacks
    {
    public:
        // True if the advertisement was watched to its end.
        virtual Task<bool> OnWatchAd(CancellationToken ct) = 0;

    protected:
        ~ICallbacks() = default;
    };

    LevelRewardsUIHandle(int gameCurrency, int buildingCount, ReadOnlyProperty<bool> areAdsAvailable,
                         ICallbacks& callbacks)
        : GameCurrency(gameCurrency),
          BuildingCount(buildingCount),
          AreAdsAvailable(std::move(areAdsAvailable)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "RaraDuvavad/LevelRewardsUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int GameCurrency;
    const int BuildingCount;
    // A property and not a plain bool, so its value can change while the screen is open, unlike
    // the two numbers.
    const ReadOnlyProperty<bool> AreAdsAvailable;
    // Kept as a reference, so the object behind it must outlive this handle.
    ICallbacks& Callbacks;
};

class LevelRewardsUIRoot final : public Application::UIRootWithResult<LevelRewardsUIHandle, LevelRewardsUIResult>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<LevelRewardsUIResult> IdleWithResult(CancellationToken ct) override;

    // Has the return type of `IdleWithResult`, so its outcome can be handed on as the result of
    // the screen.
    Task<LevelRewardsUIResult> HandleDoubleRewards(CancellationToken ct);

    Ref<Animator> _animator;
    Ref<Text> _gameCurrencyAmount;
    Ref<Text> _buildingCountLabel;
    Ref<UIGroup> _bottomButtonsWithAds;
    Ref<Node> _bottomButtonsWithoutAds;
    Ref<Button> _continueButtonWithAds;
    Ref<Button> _doubleRewardsButton;
    Ref<Button> _continueButtonWithoutAds;
    Ref<ParticleEmitter> _gameCurrencyParticles;
    Asset<AudioClip> _victoryClip;
    Asset<AudioClip> _doubleClip;
};
}
