/*
 * Runs the menu that is shown before a level, with its row of level numbers, its upgrade buttons
 * and the way to the skins. `Init` fills the screen and connects the buttons, and `Idle` then
 * waits for the tap that starts the level. What the upgrade buttons show is derived anew from the
 * session whenever the visible coins change or the state of the advertisement does. Upgrades and
 * the skin list run as tasks of their own beside `Idle`, and share one flag that lets only one of
 * them run at a time.
 */
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UITweens.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterSkins.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterUpgrades.h"
#include "Games/GrowthEater/Scripts/UI/GrowthEaterUIHandles.h"
#include "Utils/Scope.h"

#include <fmt/format.h>

#include <utility>
#include <vector>

namespace Corvalenta::GrowthEater
{
// A button that raises one stat. It shows the stat's level and what the next one costs.
class GrowthEaterUpgradeButtonVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    UpgradeType GetUpgradeType() const { return _upgradeType; }
    // `isAdLoaded` only decides whether the loading sign covers the offer of an advertisement. The
    // rest comes from the session.
    void SetVisuals(const GrowthEaterSession& session, bool isAdLoaded);
    void PlayUpgradeEffect() { _upgradeEffect->Emit(30); }

private:
    UpgradeType _upgradeType = UpgradeType::Size;
    Ref<Text> _levelText;
    Ref<Text> _costText;
    Ref<Node> _maxLevelVisual;
    Ref<Node> _adUpgradeVisual;
    Ref<Node> _adLoadingVisual;
    Ref<ParticleEmitter> _upgradeEffect;
};

COMPONENT(GrowthEaterUpgradeButtonVisual, Component, _upgradeType, _levelText, _costText, _maxLevelVisual,
          _adUpgradeVisual, _adLoadingVisual, _upgradeEffect)

void GrowthEaterUpgradeButtonVisual::SetVisuals(const GrowthEaterSession& session, bool isAdLoaded)
{
    const int cost = session.GetUpgradeCost(_upgradeType);
    const bool isMax = session.IsStatMaxLevel(_upgradeType);
    // An advertisement is offered only if the coins do not suffice. With a cost of 20, a player
    // with 20 coins still pays with coins, and one with 19 gets the offer. A stat at its maximum
    // offers none.
    const bool needsAd = cost > session.Record().Coins && !isMax;
    _levelText->Set(fmt::format("Lv.{}", session.Record().GetStatLevel(_upgradeType)));
    _costText->Set(cost == 0 ? "Free" : std::to_string(cost));
    _maxLevelVisual->SetActive(isMax);
    _adUpgradeVisual->SetActive(needsAd);
    _adLoadingVisual->SetActive(needsAd && !isAdLoaded);
}

class GrowthEaterMenuUiRoot final : public Application::UIRoot<GrowthEaterMenuUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    // Upgrades and visits to the skin list do not end this wait, only the start button does.
    Task<> Idle(CancellationToken ct) override { co_await FirstClick(_tapToStartButton); }
    bool HandleAndroidBackButton() override { return false; }

    // Adds a level to the row that shows the current level between its neighbours.
    void AddLevelIndicator(int level, int current);
    void RefreshButtons();
    // Only one purchase runs at a time. Taps during a purchase are ignored.
    Task<> Upgrade(Ref<GrowthEaterUpgradeButtonVisual> button);
    Task<> ShowSkins();

    std::vector<Ref<GrowthEaterUpgradeButtonVisual>> _upgradeButtons;
    Template<Image> _levelIndicator;
    Ref<Node> _levelIndicatorParent;
    Color _completedColor;
    Color _completedTextColor;
    Color _currentColor;
    Color _nonCompleteColor;
    Color _nonCompleteBonusColor; // for levels without a boss
    Ref<Node> _upgradeButtonParent;
    Ref<Node> _upgradeButtonsHilight;
    Ref<Node> _rulesTip;
    Ref<Button> _tapToStartButton;
    Ref<Text> _tapToStartText;
    Ref<Button> _skinButton;

    // True while an upgrade or the skin list is running. Both use it, so neither can begin during
    // the other.
    bool _isBusy = false;
};

COMPONENT(GrowthEaterMenuUiRoot, UIRoot, _upgradeButtons, _levelIndicator, _levelIndicatorParent, _completedColor,
          _completedTextColor, _currentColor, _nonCompleteColor, _nonCompleteBonusColor, _upgradeButtonParent,
          _upgradeButtonsHilight, _rulesTip, _tapToStartButton, _tapToStartText, _skinButton)

void GrowthEaterMenuUiRoot::Init()
{
    const GrowthEaterSession& session = Handle().Session;
    const int current = session.Record().Level;
    for (int step = -2; step <= 2; ++step)
    {
        // Added as a double, so that a level near the limit of `int` does not overflow. Levels
        // below 1 are left out: at level 1 the row shows 1, 2 and 3, at level 2 it shows 1 to 4.
        if (const int level = ToInt(static_cast<double>(current) + step); level >= 1)
        {
            AddLevelIndicator(level, current);
        }
    }
    for (const auto& button : _upgradeButtons)
    {
        // The handler holds its own copy of `button`, because the loop variable is gone by the
        // time of the click.
        button->Get<Button>()->Clicked.Subscribe(this, [this, button] { Upgrade(button).Forget(); });
    }
    _skinButton->Clicked.Subscribe(this, [this] { ShowSkins().Forget(); });
    Handle().Upgrades.AdLoaded().Subscribe(this, &GrowthEaterMenuUiRoot::RefreshButtons);
    // The visible coins only give the signal. The buttons compare their cost with the coins in the
    // record.
    session.State().VisiblePlayerCoins.OnChange(this, &GrowthEaterMenuUiRoot::RefreshButtons);
    _upgradeButtonParent->SetActive(!session.LevelConfig().DisableUpgrades);
    // A level without a clock only ends by eating, so the player is told how. The text takes the place of the upgrades.
    _rulesTip->SetActive(session.LevelConfig().DisableTimer && session.LevelConfig().DisableUpgrades);

    // In the first level with upgrades, the hint to start appears late, so that the player looks at the upgrades first.
    const bool showsUpgradesFirst = current == GrowthEaterStatic::FIRST_LEVEL_WITH_UPGRADES;
    _upgradeButtonsHilight->SetActive(showsUpgradesFirst);
    // Only the text is held back. The start button itself is not disabled during the delay.
    FadeTo(_tapToStartText->GetNode(), 1, 2).From(0).Delayed(showsUpgradesFirst ? 7 : 0);
}

void GrowthEaterMenuUiRoot::AddLevelIndicator(int level, int current)
{
    Image& disc = _levelIndicator.Instantiate(*_levelIndicatorParent);
    // The template must contain a text, since the result is used without a check.
    Text& number = *disc.GetNode().GetBelow<Text>(Search::All);
    number.Set(level);
    if (level == current)
    {
        disc.GetNode().SetLocalScale(1.3f);
        disc.SetColor(_currentColor);
    }
    else if (level < current)
    {
        disc.SetColor(_completedColor);
        number.SetColor(_completedTextColor);
    }
    else
    {
        // Reads the configuration of the level in question, not of the current one, to tell bonus
        // levels ahead from normal ones.
        disc.SetColor(Handle().Session.Config().GetLevelConfig(level).DisableBoss ? _nonCompleteBonusColor
                                                                                  : _nonCompleteColor);
    }
}

void GrowthEaterMenuUiRoot::RefreshButtons()
{
    for (const auto& button : _upgradeButtons)
    {
        button->SetVisuals(Handle().Session, Handle().Upgrades.AdLoaded().Get());
    }
}

// Takes the button by value, so that the task has its own copy after the click handler has
// returned.
Task<> GrowthEaterMenuUiRoot::Upgrade(Ref<GrowthEaterUpgradeButtonVisual> button)
{
    // Tests and sets the flag in one step. If it was set already, the call ends without doing
    // anything.
    if (!std::exchange(_isBusy, true))
    {
        // Clears the flag however the task ends, also by an exception such as a cancellation.
        // Otherwise the upgrade buttons and the skin button would stay dead.
        const Utils::Scope end{[this] { _isBusy = false; }};
        // Uses the level's token and not that of the screen. The effect plays only if the upgrade
        // went through.
        if (co_await Handle().Upgrades.Upgrade(button->GetUpgradeType(), Handle().LevelToken))
        {
            button->PlayUpgradeEffect();
        }
    }
}

Task<> GrowthEaterMenuUiRoot::ShowSkins()
{
    if (!std::exchange(_isBusy, true))
    {
        const Utils::Scope end{[this] { _isBusy = false; }};
        // The flag stays set until this wait is over, so no upgrade can be started from the menu
        // in the meantime.
        co_await Handle().Skins.ShowSkinPopup(Handle().LevelToken);
    }
}
}
