/*
 * Declares the advertisement cheats page and the row that shows one interstitial rule. The page
 * holds the loaded configuration, creates rows from a template and gives each a rule; after that
 * it passes the rows the current save state and time to update themselves.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/InterstitialAds/Rules/InterstitialRule.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"

namespace Corvalenta
{
class Button;
class Text;
class Toggle;
}

namespace Corvalenta::Application
{
class IAdsController;
class IInterstitialAdsController;
class ISaveStateController;
class RuleCheatsIndicatorBehaviour;
struct InterstitialAdsConfig;

// Shows advertisements, and what each rule says about interrupting the game now.
class AdsCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    // Call this before the buttons are used: the service pointers below are null until then.
    void Setup(IAdsController& ads, IInterstitialAdsController& interstitialAds, ISaveStateController& saveState,
               ITimeController& time);

private:
    void RefreshRewarded();
    void RefreshInterstitial();
    Task<> Watch();
    Task<> WatchInterstitial();
    Task<> TryWatchInterstitial();
    Task<> ShowRules();
    void AddRule(const InterstitialRule& rule, const std::string& prefix);

    // The members from here down to the template are the ones named in the page's COMPONENT line;
    // a new one belongs there too.
    Ref<Text> _statusLabel;
    Ref<Button> _refreshButton;
    Ref<Button> _watchAdButton;
    Ref<Text> _interstitialStatusLabel;
    Ref<Button> _interstitialRefreshButton;
    Ref<Button> _interstitialWatchAdButton;
    Ref<Toggle> _bypassRulesToggle; // shows whether the rules are bypassed; touching it changes nothing
    Ref<Button> _tryWatchInterstitialAdButton;
    Ref<Node> _ruleParentObject;
    Template<RuleCheatsIndicatorBehaviour> _rulesIndicatorPrefab;

    IAdsController* _ads = nullptr;
    IInterstitialAdsController* _interstitialAds = nullptr;
    ISaveStateController* _saveState = nullptr;
    ITimeController* _time = nullptr;
    // Holds the rules that the rows point to.
    Asset<InterstitialAdsConfig> _config;
    // One row for each plain rule, in the order of the configuration, with the chosen rules in the
    // place of a conditional one.
    std::vector<Ref<RuleCheatsIndicatorBehaviour>> _displayedRules;
};

class RuleCheatsIndicatorBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Initialize(const std::string& name, const InterstitialRule& rule);
    void UpdateStatus(const ApplicationSaveState& state, const ITimeController& time);

private:
    Ref<Text> _ruleName;
    Ref<Text> _ruleStatus;

    // Null until Initialize, which must run before UpdateStatus.
    const InterstitialRule* _rule = nullptr;
};
}
