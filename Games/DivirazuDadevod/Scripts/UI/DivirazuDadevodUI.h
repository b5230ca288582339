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

// A card for one of the offered upgrades.
class DivirazuDadevodUpgradeButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // `level` is the level that the upgrade has now. There must be a next one.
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

// The game's only screen, with health, experience, the truck's buttons and the offer of upgrades.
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
    // The direction of the pedal that is held, by a finger or its key. 0 if none is, or both are.
    int HeldDirection() const;
    void SteerBySliding(Button& pedal);
    void ShowCarControls(bool isInCar);
    // Tells the player what the new attempt has lost. Stays longer than the second between a death and the next
    // attempt.
    void ShowFallenBanner();
    // Chooses the title of the offer. If the character has just died, the title says so. Then there is no banner, which
    // would speak of lost upgrades.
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
