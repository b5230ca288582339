#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUIHandles.h"

namespace Corvalenta
{
class Image;
class UIGroup;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;
}

namespace Corvalenta::RiviRuzozu
{
class RiviRuzozuUpgradeUIRoot;

// Shows what a boost of one stat costs, or how much of it is left. While one runs, nothing changes the button.
class RiviRuzozuUpgradeButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    UpgradeType GetUpgradeType() const { return _upgradeType; }
    int Level() const { return _level; }

    void Set(int level, bool showTutorial, RiviRuzozuUpgradeUIRoot& uiRoot);
    void IncreaseLevel() { Set(_level + 1, _showTutorial, *_uiRoot); }
    void SetInteractable(bool isInteractable);
    void SetAdWatchable(bool isWatchable);
    void SetCostType(bool useTokens);
    // Without an end, the boost has just begun.
    Task<> BoostUsed(float boostDuration, std::optional<DateTime> boostEndTime);
    void Show() { Appear(true); }
    void Hide() { Appear(false); }

private:
    Task<> OnClick();
    void Appear(bool isShown);
    bool IsBoosting() const { return _loadingIndicator->IsSelfActive(); }

    UpgradeType _upgradeType = UpgradeType::MoveSpeed;
    Ref<UIGroup> _boostButtonCanvasGroup;
    Ref<Node> _actionableFillVisualsParent;
    Ref<Node> _tutorialHand;
    Ref<Node> _loadingIndicator;
    Ref<Image> _loadingIndicatorImage;
    Ref<Image> _adFillIcon;
    Ref<Node> _adLoadingIndicator;
    Ref<Node> _boostTokenUseIcon;

    int _level = 1;
    Ref<RiviRuzozuUpgradeUIRoot> _uiRoot;
    bool _showTutorial = false;
    bool _isPaying = false;
    TweenSlot _appearTween;
};

class RiviRuzozuUpgradeUIRoot final : public Application::UIRoot<RiviRuzozuUpgradeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

    // Asks the game for a boost, or else for an upgrade. Done when it has answered.
    Task<> OnButtonClick(UpgradeType type, bool isBoost);

private:
    static constexpr float USE_TUTORIAL_LOAD_TIME_MAX = 3;

    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    void SetUpButtons();

    Ref<Node> _tutorialAnimation;
    std::vector<Ref<RiviRuzozuUpgradeButton>> _riviRuzozuUpgradeButtons;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _boostClip;
};
}
