/*
 * Drives a developer page for rewarded advertisements, interstitials and the rules that govern
 * interstitials. Setup stores the services, fills in the first status and connects the buttons,
 * whose presses start tasks that show an advertisement and write the outcome into a label. Beside
 * them, ShowRules loads the rules, builds their rows and updates these about once a second. Setup
 * must come first, as the other methods of the page work through its pointers.
 */
#include "Application/Scripts/Ads/Cheats/AdsCheatsPageUI.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsConfig.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsController.h"
#include "Application/Scripts/InterstitialAds/Rules/InterstitialRules.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Content/Assets.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/Toggle.h"

namespace Corvalenta::Application
{
COMPONENT(AdsCheatsPageUI, CheatsPageUI, _statusLabel, _refreshButton, _watchAdButton, _interstitialStatusLabel,
          _interstitialRefreshButton, _interstitialWatchAdButton, _bypassRulesToggle, _tryWatchInterstitialAdButton,
          _ruleParentObject, _rulesIndicatorPrefab)
COMPONENT(RuleCheatsIndicatorBehaviour, Component, _ruleName, _ruleStatus)

void AdsCheatsPageUI::Setup(IAdsController& ads, IInterstitialAdsController& interstitialAds,
                            ISaveStateController& saveState, ITimeController& time)
{
    // Stored before the refreshes below, which already read through them.
    _ads = &ads;
    _interstitialAds = &interstitialAds;
    _saveState = &saveState;
    _time = &time;
    RefreshRewarded();
    RefreshInterstitial();
    // The bypass state is read from the concrete controller; with another implementation the
    // toggle is left as it is.
    if (const auto* const controller = dynamic_cast<const InterstitialAdsController*>(&interstitialAds))
    {
        _bypassRulesToggle->Set(controller->AreRulesBypassed());
    }

    _refreshButton->Clicked.Subscribe(this, &AdsCheatsPageUI::RefreshRewarded);
    _interstitialRefreshButton->Clicked.Subscribe(this, &AdsCheatsPageUI::RefreshInterstitial);
    _watchAdButton->Clicked.Subscribe(this, [this] { Watch().Forget(); });
    _interstitialWatchAdButton->Clicked.Subscribe(this, [this] { WatchInterstitial().Forget(); });
    _tryWatchInterstitialAdButton->Clicked.Subscribe(this, [this] { TryWatchInterstitial().Forget(); });
    ShowRules().Forget();
}

void AdsCheatsPageUI::RefreshRewarded()
{
    // The status is a snapshot: a load that ends later shows only after another refresh.
    const bool isReady = _ads->HasPreloadedRewardedAd();
    _statusLabel->Set(isReady ? "Status: Rewarded Ad preloaded." : "Status: No rewarded ad preloaded yet.");
    _watchAdButton->SetInteractable(isReady);
}

void AdsCheatsPageUI::RefreshInterstitial()
{
    const bool isReady = _ads->HasPreloadedInterstitialAd();
    _interstitialStatusLabel->Set(isReady ? "Status: Interstitial Ad preloaded."
                                          : "Status: No interstitial ad preloaded yet.");
    _interstitialWatchAdButton->SetInteractable(isReady);
}

// The button stays disabled until the developer refreshes the page's status.
Task<> AdsCheatsPageUI::Watch()
{
    // Disabled before the wait, since the click handler does not wait for this task and a second
    // press would start another.
    _watchAdButton->SetInteractable(false);
    _statusLabel->Set("Status: Watching rewarded ad...");
    const bool isWatched = co_await _ads->ShowPreloadedRewardedAd("cheat", DestructionToken());
    _statusLabel->Set(isWatched ? "Status: Rewarded ad completed." : "Status: Rewarded ad failed.");
}

Task<> AdsCheatsPageUI::WatchInterstitial()
{
    _interstitialWatchAdButton->SetInteractable(false);
    _interstitialStatusLabel->Set("Status: Watching interstitial ad...");
    // Goes straight to the advertisements controller without asking the rules;
    // TryWatchInterstitial is the way that asks them.
    const bool isWatched = co_await _ads->ShowPreloadedInterstitialAd("cheat", DestructionToken());
    _interstitialStatusLabel->Set(isWatched ? "Status: Interstitial ad completed." : "Status: Interstitial ad failed.");
}

Task<> AdsCheatsPageUI::TryWatchInterstitial()
{
    _tryWatchInterstitialAdButton->SetInteractable(false);
    _interstitialStatusLabel->Set("Status: Watching interstitial ad...");
    const bool isWatched = co_await _interstitialAds->TryShowAdIfRulesAllow(DestructionToken());
    _interstitialStatusLabel->Set(isWatched ? "Status: Rules allowed watching ad."
                                            : "Status: Rules forbid watching ad.");
}

Task<> AdsCheatsPageUI::ShowRules()
{
    // Kept in a member because the rows point to rules inside this configuration.
    _config = co_await Assets::Current().Load<InterstitialAdsConfig>("Application/Interstitials/InterstitialAdsConfig");
    // Without the configuration the buttons still work, but no rules are listed.
    if (!_config)
    {
        co_return;
    }
    for (const auto& rule : _config->Rules)
    {
        AddRule(*rule, "");
    }
    while (true)
    {
        for (const auto& row : _displayedRules)
        {
            row->UpdateStatus(_saveState->GetCurrentState(), *_time);
        }
        // Unscaled time keeps the rows current even while the game's time is stopped.
        co_await Delay(1, TimeBase::Unscaled);
    }
}

// A conditional rule chooses among sets of other rules. The rows show the rules that it has chosen.
void AdsCheatsPageUI::AddRule(const InterstitialRule& rule, const std::string& prefix)
{
    // Replaces a conditional rule by the rules it has chosen, however deep they are nested: if it
    // chose two plain rules, two rows appear and none for the conditional rule itself. The choice
    // is asked for here, while the rows are built.
    if (const auto* const conditional = dynamic_cast<const LocalStartTimeBasedConditionalRule*>(&rule))
    {
        for (const auto& chosen : conditional->GetCurrentRuleSet(_saveState->GetCurrentState(), *_time))
        {
            // The prefix does not pile up: a rule two levels deep still starts with "Conditional -
            // " once.
            AddRule(*chosen, "Conditional - ");
        }
        return;
    }
    auto& row = _rulesIndicatorPrefab.Instantiate(*_ruleParentObject);
    row.Initialize(prefix + rule.ToString(), rule);
    _displayedRules.push_back(row);
}

void RuleCheatsIndicatorBehaviour::Initialize(const std::string& name, const InterstitialRule& rule)
{
    // Kept by pointer, so the rule must outlive this row.
    _rule = &rule;
    _ruleName->Set(name);
}

void RuleCheatsIndicatorBehaviour::UpdateStatus(const ApplicationSaveState& state, const ITimeController& time)
{
    // Each update evaluates the rule afresh against the given state and time. Initialize must have
    // set the rule by then.
    switch (_rule->ProcessRule(state, time))
    {
    case RuleResponse::NotProcessed:
        _ruleStatus->Set("<color=Accent>NotProcessed");
        break;
    case RuleResponse::NotAllowed:
        _ruleStatus->Set("<color=Danger>NotAllowed");
        break;
    case RuleResponse::Allow:
        _ruleStatus->Set("<color=Primary>Allow");
        break;
    }
}
}
