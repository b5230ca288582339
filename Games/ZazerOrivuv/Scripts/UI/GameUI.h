/*
 * Pairs each screen's handle, which carries the caller's state, with a root that displays it. The
 * caller makes a handle, passes it to the UI controller and from then on only changes the
 * properties behind it. The root reads them through `Handle()`, and one boolean property in each
 * handle ends the screen.
 */
#pragma once

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIGroup.h"

#include <vector>

// The screens above the press area during play. They count as blocking screens, but let all touches through.
namespace Corvalenta::ZazerOrivuv
{
class StartUIHandle final : public Application::UIHandle
{
public:
    // `shouldShow` is watched while the screen is open, but `hasInstructions` is read just once,
    // in `Init`.
    StartUIHandle(ReadOnlyProperty<bool> shouldShow, bool hasInstructions)
        : ShouldShow(std::move(shouldShow)), HasInstructions(hasInstructions)
    {
    }

    std::string_view AddressableKey() const override { return "ZazerOrivuv/StartUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Must be true before the screen opens, because `Idle` returns as soon as it finds false here.
    const ReadOnlyProperty<bool> ShouldShow;
    const bool HasInstructions;
};

// Stays until the first touch. Shows instructions if the player still needs them.
class StartUIRoot final : public Application::UIRoot<StartUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    // Does nothing with the button and returns false, unlike the result screens, which click one
    // of their own buttons and return true.
    bool HandleAndroidBackButton() override { return false; }

    Ref<Node> _instructions;
};

class GameUIHandle final : public Application::UIHandle
{
public:
    GameUIHandle(ReadOnlyProperty<bool> isGameFinished, ReadOnlyProperty<bool> isBoostActivationTimerVisible,
                 ReadOnlyProperty<bool> isBoostActive, ReadOnlyProperty<float> boostActivationTimerAmount,
                 ReadOnlyProperty<float> boostTimerAmount)
        : IsGameFinished(std::move(isGameFinished)),
          IsBoostActivationTimerVisible(std::move(isBoostActivationTimerVisible)),
          IsBoostActive(std::move(isBoostActive)),
          BoostActivationTimerAmount(std::move(boostActivationTimerAmount)),
          BoostTimerAmount(std::move(boostTimerAmount))
    {
    }

    std::string_view AddressableKey() const override { return "ZazerOrivuv/GameUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // The gauges stay through deaths and extra lives, and end when this becomes true.
    const ReadOnlyProperty<bool> IsGameFinished;
    // Switches the node of the charge image on and off, independently of `IsBoostActive`.
    const ReadOnlyProperty<bool> IsBoostActivationTimerVisible;
    // A change to true also plays the sound, the animation and the vignette flash. A change to
    // false just hides the timer image.
    const ReadOnlyProperty<bool> IsBoostActive;
    // Goes unscaled into the fill of the charge image.
    const ReadOnlyProperty<float> BoostActivationTimerAmount;
    // Goes unscaled into the fill of the timer image. Below 0.5 it also turns on the warning.
    const ReadOnlyProperty<float> BoostTimerAmount;
};

// Shows the charge for the next boost, and the time that is left of a running one.
class GameUIRoot final : public Application::UIRoot<GameUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    void ShowBoost(bool isActive);
    void ShowCharge(float amount);
    void ShowBoostTime(float amount);

    Ref<Image> _boostActivationFillImage;
    Ref<Image> _boostTimerFillImage;
    Ref<Node> _boostWarningIndicator;
    // Sampled at the current fill of the timer image, so its keys are positions on the scale of
    // the fill, not seconds.
    std::vector<ColorKey> _boostGradient;
    Ref<UIGroup> _vignette;
    Ref<Animator> _animator;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _rageModeClip; // for the start of a boost
};
}
