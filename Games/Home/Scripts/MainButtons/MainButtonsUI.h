/*
 * Defines what the main screen needs in order to be shown, and the component that shows it.
 * Whoever opens the screen fills a `Contents` and wraps it in a handle, and the component reads it
 * in `Init`. State flows only into the screen, and clicks flow back through `ICallbacks`, so the
 * screen does not need to know the services behind it.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"

#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
// The screen with the player's money at the top and the buttons along both edges.
class MainButtonsUIHandle final : public Application::UIHandle
{
public:
    // The destructor is protected, so the screen cannot delete the object through this interface:
    // it only calls it.
    class ICallbacks
    {
    public:
        virtual void OnCharacterCustomizationButtonClick() = 0;
        virtual void OnPetSelectionButtonClick() = 0;
        virtual void OnBackToGameButtonClick() = 0;
        virtual void OnShopButtonClick() = 0;
        virtual void OnSettingsButtonClick() = 0;

    protected:
        ~ICallbacks() = default;
    };

    struct Contents
    {
        Stream<bool> HasNewCustomizations;
        Stream<bool> IsPetSelectionAvailable;
        Stream<bool> HasNewPets;
        // A plain value among streams: it is applied once in `Init`, and the buttons do not follow
        // later changes.
        bool IsShopOpen = false;
        Stream<bool> IsBackToGameButtonAvailable;
        Stream<int> SoftCurrencyAmount;
        Stream<int> PremiumCurrencyAmount;
        Stream<bool> IsPlayingIntroTransition;
        Stream<bool> IsMapOpen; // "the map" is the list of games
        // A reference has to be given when a `Contents` is made, and it cannot be changed to
        // another object later.
        ICallbacks& Callbacks;
    };

    explicit MainButtonsUIHandle(Contents contents) : Shown(std::move(contents)) {}
    std::string_view AddressableKey() const override { return "MainButtonsUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    // The screen keeps using what is in here after `Init`, so the contents are fixed for the life
    // of the handle.
    const Contents Shown;
};

class MainButtonsUIRoot final : public Application::UIRoot<MainButtonsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

    // The following methods show the player's level in the top bar. Nothing at home gives experience yet, so the
    // elements are hidden.
    void UpdateLevelText(int level, bool isMaximumLevel);
    // `value` is a share of the full bar, unlike the amounts that `OpenExperiencePopupAsync`
    // takes.
    Task<> AnimateFillAmount(float value, CancellationToken ct);
    // `neededValue` is the amount that fills the bar. Both other amounts are divided by it, so it
    // must not be zero.
    Task<> OpenExperiencePopupAsync(int level, bool isMaximumLevel, float expOld, float endValue, float neededValue,
                                    bool showLevelUpAnimation, CancellationToken ct);
    Task<> AnimateExperience(CancellationToken ct);

private:
    void Init() override;
    void SetShown(bool isShown);
    void OnSoftCurrencyAmount(int amount);
    Task<> AnimateSoftCurrencyGain(int amount);
    void CountSoftCurrencyTo(int amount);

    Ref<Button> _characterCustomizationButton;
    Ref<Node> _characterCustomizationNotification;
    Ref<Button> _petSelectionButton;
    Ref<Node> _newPetsNotification;
    Ref<Button> _shopButton;
    Ref<Button> _backToGameButton;
    Ref<Button> _settingsButton;
    Ref<Button> _buyPremiumCurrencyButton;
    Ref<Text> _softCurrencyAmountText;
    Ref<Text> _premiumCurrencyAmountText;
    Ref<Node> _softCurrencyContainer;
    Ref<ParticleEmitter> _softCurrencyStartParticles;
    Ref<Image> _experienceFill;
    Ref<Text> _levelText;
    Ref<Image> _experienceIcon;
    Ref<ParticleEmitter> _levelIndicatorReceivingParticles;
    Ref<ParticleEmitter> _experienceIconStartParticles;
    // `SlideIn` brings these to an anchored x of 0, so their layout must have its resting place
    // there. Their order in the list is the order in which they appear.
    std::vector<Ref<UIElement>> _leftButtons;
    std::vector<Ref<UIElement>> _rightButtons;
    Ref<UIGroup> _topBarCanvasGroup;

    int _currentSoftCurrency = 0; // the amount that the counter shows
    int _lastSoftCurrency = 0;    // the amount that the player has
    // False until the intro is over. Until then a gain is counted up without the burst.
    bool _shouldShowSoftCurrencyAnimation = false;
    TweenSlot _counting;
    TweenSlot _topBarFade;
};
}
