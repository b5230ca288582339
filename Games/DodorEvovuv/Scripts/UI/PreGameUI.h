#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Tweens/TweenSlot.h"

#include <functional>
#include <optional>

namespace Corvalenta
{
class Button;
class Text;
class UIGroup;
}

namespace Corvalenta::DodorEvovuv
{
// What the button for one upgrade offers.
struct UpgradeOffer
{
    int Level = 0;           // level reached so far
    std::optional<int> Cost; // empty at the highest level
    bool IsByAd = false;     // an advertisement pays instead of coins

    bool operator==(const UpgradeOffer&) const = default;
};

// The screen before a run, with the two upgrades and a hint on how to start. It closes by itself when the run begins.
class PreGameUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnUpgradeFireRateTapped(bool byAd, const Asset<AudioClip>& playOnSuccess) = 0;
        virtual void OnUpgradeFirePowerTapped(bool byAd, const Asset<AudioClip>& playOnSuccess) = 0;

    protected:
        ~ICallbacks() = default;
    };

    PreGameUIHandle(ReadOnlyProperty<bool> hasStartedRunning, ReadOnlyProperty<bool> hasUpgradeSectionEnabled,
                    ReadOnlyProperty<bool> isInUpgradeFirePowerTutorial, ReadOnlyProperty<int> gameCurrency,
                    ReadOnlyProperty<UpgradeOffer> fireRate, ReadOnlyProperty<UpgradeOffer> firePower,
                    ICallbacks& callbacks)
        : HasStartedRunning(std::move(hasStartedRunning)),
          HasUpgradeSectionEnabled(std::move(hasUpgradeSectionEnabled)),
          IsInUpgradeFirePowerTutorial(std::move(isInUpgradeFirePowerTutorial)),
          GameCurrency(std::move(gameCurrency)),
          FireRate(std::move(fireRate)),
          FirePower(std::move(firePower)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "DodorEvovuv/PreGameUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> HasStartedRunning;
    const ReadOnlyProperty<bool> HasUpgradeSectionEnabled;
    const ReadOnlyProperty<bool> IsInUpgradeFirePowerTutorial;
    const ReadOnlyProperty<int> GameCurrency;
    const ReadOnlyProperty<UpgradeOffer> FireRate;
    const ReadOnlyProperty<UpgradeOffer> FirePower;
    ICallbacks& Callbacks;
};

// The button for one upgrade.
class UpgradeCard final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const ReadOnlyProperty<UpgradeOffer>& offer, const ReadOnlyProperty<int>& coins,
               std::function<void(bool byAd)> onTap);

private:
    void Refresh(const UpgradeOffer& offer, int coins);

    Ref<Button> _button;
    Ref<UIGroup> _canvasGroup;
    Ref<Node> _supplyCost; // shown if the upgrade costs coins
    Ref<Node> _byAd;       // shown if an advertisement pays for it
    Ref<Node> _atBest;     // shown at the highest level
    Ref<Text> _currentLevel;
    Ref<Node> _step; // the arrow to the next level, and its number
    Ref<Text> _nextLevel;
    Ref<Text> _cost;
};

class PreGameUIRoot final : public Application::UIRoot<PreGameUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }
    void PresentTutorial(bool isIn);
    void ShowTutorial(bool isShown);

    Ref<UpgradeCard> _upgradeFireRateButton;
    Ref<UpgradeCard> _upgradeFirePowerButton;
    Ref<Text> _gameCurrencyLabel;
    Ref<UIGroup> _tutorialOverlay;
    Ref<UIGroup> _finger; // shows how to start the run; hidden during the tutorial
    Ref<Node> _upgradeSection;
    Ref<Node> _tutorialGlow;
    Asset<AudioClip> _upgradeClip;

    TweenSlot _overlayFade;
    TweenSlot _fingerFade;
};
}
