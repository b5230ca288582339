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

// Buys a boost of one stat, and shows how much of it is left.
class RiviRuzozuUpgradeButton final : public Shared::PricedBoostButton
{
public:
    void Fields(FieldVisitor& visit) override;

    UpgradeType GetUpgradeType() const { return _upgradeType; }
    int Level() const { return _level; }

    void Set(int level, bool showTutorial, RiviRuzozuUpgradeUIRoot& uiRoot);
    void IncreaseLevel() { Set(_level + 1, ShowsTutorial(), *_uiRoot); }
    // Without an end, the boost has just begun.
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
