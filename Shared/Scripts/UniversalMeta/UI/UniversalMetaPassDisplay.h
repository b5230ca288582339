#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsParts.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Tween.h"
#include "Utils/Scope.h"

#include <optional>

namespace Corvalenta
{
class Animator;
class Button;
class Image;
class Slider;
class Text;
class UIElement;
class UIGroup;
}

namespace Corvalenta::Application
{
class IHighlightController;
class ITweenedIconsController;
class TweenedIconsTargetKey;
class TweenedIconsUIAmountHolder;
class TweenedIconsUITarget;
}

namespace Corvalenta::Shared
{
// The common part of the counters for the star pass and the boost pass: a level, a bar to which icons fly, and a badge
// with the number of rewards that can be claimed.
class UniversalMetaPassDisplay : public Component, public Application::ITweenedIconsTarget
{
public:
    class ICallbacks
    {
    public:
        virtual void OnTap() = 0;

    protected:
        ~ICallbacks() = default;
    };

    struct Inputs
    {
        ReadOnlyProperty<int> ClaimableRewardsCount;
        ReadOnlyProperty<bool> IsHighlightRequired;
        ReadOnlyProperty<bool> IsInFocusMode;
        Application::IHighlightController& Highlights;
        Application::ITweenedIconsController& TweenedIcons;
        const Application::TweenedIconsTargetKey& TargetKey;
        ICallbacks& Callbacks;
    };

    void Fields(FieldVisitor& visit) override;
    void OnDestroyed() override { _registration.End(); }

protected:
    // A derived counter's `Setup` calls `SetupBadge`, then subscribes to its pass, then calls `SetupInteraction`.
    void SetupBadge(Inputs inputs);
    void SetupInteraction();

    virtual void OnClaimableRewardsCountChanged(int count) {}
    // Called when `IsBadgeHeldBack` has become false, and by `SetupInteraction` if it is false already.
    virtual void OnBarReleased() = 0;
    // Shows the values of the current step of the pass, if there is one.
    virtual void UpdateValues() = 0;

    bool HasRewardsToClaim() const { return _inputs->ClaimableRewardsCount > 0; }
    bool AreIconsFlying() const;
    // Whether the badge must stay hidden, because of focus mode or because icons are flying to the bar. `OnBarReleased`
    // is called when that ends.
    bool IsBadgeHeldBack() const { return _inputs->IsInFocusMode || AreIconsFlying(); }
    Task<> WaitForIcons();
    void ShowValues(int stepIndex, int points, int requiredPoints);
    // Sets the points up to which the bar is filled when the next icons land.
    void HoldAmount(int points);
    void PlayFlash();
    Tween FadeBadgeInSoon();

private:
    Application::ITweenedIconsTargetClone* Clone(Node& parent) const override;
    // Takes the place of a fade that is under way.
    Tween FadeBadge(float opacity);
    void Highlight(bool isRequired);
    void ForceShowProgressBar(bool isForced);

    Ref<UIElement> _highlightArea;
    Ref<Application::TweenedIconsUITarget> _tweenedIconsTarget;
    Ref<Application::TweenedIconsUIAmountHolder> _amountHolder;
    Ref<UIGroup> _claimRewardCanvasGroup;
    Ref<Text> _claimRewardAmountLabel;
    Ref<Slider> _progressSlider;
    Ref<Text> _progressLabel;
    Ref<Text> _levelLabel;
    Ref<Animator> _animator;
    Ref<Button> _button;
    Ref<Image> _flash;

    std::optional<Inputs> _inputs;
    Utils::Scope _registration;
};
}
