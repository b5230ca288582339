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
// What the counters of both passes share: a level, a bar that icons fly to, and a badge for rewards that wait.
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
    // A counter's set-up begins with the first of these, listens to its steps, and goes on with the second.
    void SetupBadge(Inputs inputs);
    void SetupInteraction();

    virtual void OnClaimableRewardsCountChanged(int count) {}
    // Neither focus mode nor flying icons keep the badge off the bar any more.
    virtual void OnBarReleased() = 0;
    // Applies the values of the step that is shown, if there is one.
    virtual void UpdateValues() = 0;

    bool HasRewardsToClaim() const { return _inputs->ClaimableRewardsCount > 0; }
    bool AreIconsFlying() const;
    // Whether focus mode or flying icons keep the badge off the bar. `OnBarReleased` tells when that ends.
    bool IsBadgeHeldBack() const { return _inputs->IsInFocusMode || AreIconsFlying(); }
    Task<> WaitForIcons();
    void ShowValues(int stepIndex, int points, int requiredPoints);
    void HoldAmount(int points);
    void PlayFlash();
    Tween FadeBadgeInSoon();
    void KillBadgeTweens();

private:
    Application::ITweenedIconsTargetClone* Clone(Node& parent) const override;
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
