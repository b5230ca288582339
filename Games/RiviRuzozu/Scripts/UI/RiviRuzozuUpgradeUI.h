#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Games/RiviRuzozu/Scripts/UI/RiviRuzozuUIHandles.h"
#include "Shared/Scripts/Matches/PricedBoostButton.h"

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;
}

namespace Corvalenta::RiviRuzozu
{
class RiviRuzozuUpgradeUIRoot;

// The button that buys a boost of one stat, and shows how much time the boost has left.
class RiviRuzozuUpgradeButton final : public Shared::PricedBoostButton
{
public:
    void Fields(FieldVisitor& visit) override;

    UpgradeType GetUpgradeType() const { return _upgradeType; }
    // 1, plus the upgrades that were bought on this screen. It is not shown.
    int Level() const { return _level; }

    void Set(int level, bool showTutorial, RiviRuzozuUpgradeUIRoot& uiRoot);
    void IncreaseLevel() { Set(_level + 1, ShowsTutorial(), *_uiRoot); }
    // Shows the time that is left until `boostEndTime`, or the full duration if the boost has just begun and there is
    // no end time yet.
    Task<> BoostUsed(float boostDuration, std::optional<DateTime> boostEndTime);

private:
    void OnPressed() override;
    Task<> AskForBoost();

    UpgradeType _upgradeType = UpgradeType::MoveSpeed;

    int _level = 1;
    Ref<RiviRuzozuUpgradeUIRoot> _uiRoot;
    bool _isPaying = false;
};

class RiviRuzozuUpgradeUIRoot final : public Application::UIRoot<RiviRuzozuUpgradeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

    // Asks the game for a boost, or for an upgrade if `isBoost` is false, which no button does. Returns when the game
    // has answered.
    Task<> OnButtonClick(UpgradeType type, bool isBoost);

private:
    static constexpr float USE_TUTORIAL_LOAD_TIME_MAX = 3; // seconds of battle until the hint

    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    void SetUpButtons();

    Ref<Node> _tutorialAnimation;
    std::vector<Ref<RiviRuzozuUpgradeButton>> _riviRuzozuUpgradeButtons;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _boostClip;
};
}
