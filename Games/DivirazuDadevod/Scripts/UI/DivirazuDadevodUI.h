#pragma once

#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Games/DivirazuDadevod/Scripts/Run/Queries.h"

#include <vector>

namespace Corvalenta::DivirazuDadevod
{
class DivirazuDadevodUIRoot;
class DivirazuDadevodUpgrade;
class SurvivorEngine;

class DivirazuDadevodUIHandle final : public Application::UIHandle
{
public:
    explicit DivirazuDadevodUIHandle(SurvivorEngine& engine);

    std::string_view AddressableKey() const override { return "DivirazuDadevodUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Ref<SurvivorEngine> Engine;
};

// One card of the offer.
class DivirazuDadevodUpgradeButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // `level` is the one that he has; the upgrade's table goes beyond it.
    void Init(const DivirazuDadevodUpgrade& upgrade, DivirazuDadevodUIRoot& uiRoot, int level);

private:
    void OnUpgradeButtonPressed();

    Ref<Text> _name;
    Ref<Text> _level;
    Ref<Text> _effectAmount;
    Ref<Image> _icon;
    Ref<Image> _iconDisc;

    Ref<const DivirazuDadevodUpgrade> _upgrade;
    Ref<DivirazuDadevodUIRoot> _uiRoot;
};

// The game's only screen: health, experience, the car's buttons and the offer. It runs on unscaled time.
class DivirazuDadevodUIRoot final : public Application::UIRoot<DivirazuDadevodUIHandle>,
                                    public Application::IUIDirectQueryHandler<UpdatePlayerHealthUI>,
                                    public Application::IUIDirectQueryHandler<UpdatePlayerXPUI>,
                                    public Application::IUIDirectQueryHandler<ShowUpgradeUI>
{
public:
    void Fields(FieldVisitor& visit) override;

    void HandleQuery(const UpdatePlayerHealthUI& query) override;
    void HandleQuery(const UpdatePlayerXPUI& query) override;
    void HandleQuery(const ShowUpgradeUI& query) override;

    void OnUpgradeButtonPressed(const DivirazuDadevodUpgrade& upgrade);

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    void BindPedal(Button& pedal, Key key, int direction);
    void SteerBySliding(Button& pedal);
    void ShowCarControls(bool isInCar);
    // It outlasts the second that he lies there, and says what the new attempt has lost.
    void ShowFallenBanner();
    // One who lies there is told so by the offer itself: a banner beside it would speak of lost upgrades.
    void TitleOffer(bool hasFallen);

    Ref<Slider> _playerHealthSlider;
    Ref<Slider> _playerXPSlider;
    Ref<Text> _playerXPText;
    Ref<Text> _playerLevelText;
    Ref<UIGroup> _hurtFlash;
    Ref<UIGroup> _fallenBanner;
    Ref<Node> _carControls;
    Ref<Button> _forwardButton;
    Ref<Button> _backwardButton;
    Ref<Button> _enterOrExitCar;
    Ref<Text> _enterOrExitCarText;
    Ref<Node> _upgradeUI;
    Ref<Node> _offerTitle;
    Ref<Node> _fallenOfferTitle;
    std::vector<Ref<DivirazuDadevodUpgradeButton>> _upgradeButtons;
    Ref<AudioSource> _sounds;
    Asset<AudioClip> _offerSound;
    Asset<AudioClip> _upgradeSound;

    TweenSlot _hurtFade;
    TweenSlot _bannerFade;
};
}
