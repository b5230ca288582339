/*
 * Lets the player view, select and buy skins, in a list of all skins and on a screen for a single
 * one. A tap in the list waits for the popup of that skin and then redraws all buttons and the
 * count, since a level or the selection may have changed meanwhile. The screen of one skin handles
 * clicks in a loop, hands selection and purchase to Handle().Skins and redraws from the session
 * afterwards. Neither screen keeps a copy of levels or prices, so the session's record stays the
 * one source of what is shown.
 */
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterSkins.h"
#include "Games/GrowthEater/Scripts/UI/GrowthEaterUIHandles.h"
#include "Shared/Scripts/LevelIndicators/UpdateIndicatorsOnGivenReactiveProperty.h"
#include "Utils/Scope.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>
#include <string>
#include <utility>

namespace Corvalenta::GrowthEater
{
namespace
{
// The view and the wardrobe are taken by value, because the task goes on after the caller has
// returned. The skin is a reference and has to outlive the dressing.
Task<> ShowDressed(Ref<ModelView> view, const GrowthEaterSkinConfig& skin, Wardrobe wardrobe, CancellationToken ct)
{
    co_await view->Show(skin.CharacterVisuals).Get<GrowthEaterCharacterVisual>()->Dress(wardrobe, ct);
    // The view may have been destroyed during the wait. Fit comes after Dress, so that it works on
    // the dressed character.
    if (view)
    {
        view->Fit();
    }
}

// Hides or shows the text together with the icon beside it.
void ShowAmount(Text& text, std::string amount, bool isShown)
{
    text.Set(std::move(amount));
    // Switches the whole parent, so the text needs a parent that holds nothing but the text and
    // its icon.
    text.GetNode().Parent()->SetActive(isShown);
}

// How many of the advertisements that unlock the skin the player has watched.
std::string AdsWatched(const GrowthEaterSession& session, const GrowthEaterSkinConfig& skin)
{
    // The state is dereferenced without a check, so the skin must have one in the record. One of
    // three advertisements watched gives "1/3".
    return fmt::format("{}/{}", session.Record().FindSkinState(skin.ID)->AdsWatched, skin.AdUnlockCount);
}
}

// A skin in the list of all skins.
class SkinButtonVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must come before UpdateVisuals, which dereferences the skin stored here.
    void Initialize(const GrowthEaterSkinConfig& skin, Wardrobe wardrobe);
    void UpdateVisuals(const GrowthEaterSession& session);

private:
    Ref<Node> _lockedVisuals;
    Ref<Node> _selectedGlow;
    Ref<Node> _selectedCheckmark;
    Ref<ModelView> _model;
    Ref<Text> _titleText;
    Ref<Text> _priceText;
    Ref<Text> _premiumCurrencyText;
    Ref<Text> _adsWatchedText;
    Ref<Shared::UpdateIndicatorsOnGivenReactiveProperty> _levelIndicator;

    // Not owned. The configuration passed to Initialize must live as long as the button.
    const GrowthEaterSkinConfig* _skin = nullptr;
};

COMPONENT(SkinButtonVisual, Component, _lockedVisuals, _selectedGlow, _selectedCheckmark, _model, _titleText,
          _priceText, _premiumCurrencyText, _adsWatchedText, _levelIndicator)

void SkinButtonVisual::Initialize(const GrowthEaterSkinConfig& skin, Wardrobe wardrobe)
{
    _skin = &skin;
    // Gives the node the path by which a button can be found, such as
    // GrowthEaterSkinsUiRoot/dragon.
    GetNode().SetName(skin.ID);
    _titleText->Set(skin.DisplayName);
    ShowDressed(_model, skin, wardrobe, DestructionToken()).Forget();
}

void SkinButtonVisual::UpdateVisuals(const GrowthEaterSession& session)
{
    const int level = session.GetSkinLevel(_skin->ID);
    const bool isSelected = session.State().SelectedSkinId.Get() == _skin->ID;
    // Level 0 stands for a skin that isn't owned yet.
    _lockedVisuals->SetActive(level == 0);
    _levelIndicator->GetNode().SetActive(level > 0);
    _levelIndicator->UpdateLevel(level);
    _selectedGlow->SetActive(isSelected);
    _selectedCheckmark->SetActive(isSelected);

    // This is the price of unlocking, whatever level the skin has by now.
    const Cost cost = _skin->GetCostForLevel(0).value_or(Cost{});
    const bool isForAds = _skin->AdUnlockCount > 0;
    // A skin for advertisements shows its count in place of the coin price. The price in gems
    // doesn't depend on that. The count is formatted even when it stays hidden, so each skin in
    // the list needs a saved state.
    ShowAmount(*_adsWatchedText, AdsWatched(session, *_skin), isForAds);
    ShowAmount(*_priceText, std::to_string(cost.CoinCost), !isForAds && cost.CoinCost > 0);
    ShowAmount(*_premiumCurrencyText, std::to_string(cost.PremiumCurrencyCost), cost.PremiumCurrencyCost > 0);
}

class GrowthEaterSkinsUiRoot final : public Application::UIRoot<GrowthEaterSkinsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override { co_await FirstClick(_backButton); }
    bool HandleAndroidBackButton() override;
    Task<> OpenSkin(std::string id);
    void ShowWhatIsOwned();

    Ref<Text> _skinCountText;
    Ref<Text> _gameCurrencyText;
    Ref<Text> _premiumCurrencyText;
    Ref<Button> _backButton;
    Template<SkinButtonVisual> _skinButton;
    Ref<Node> _skinButtonParent;

    // True while the popup of a skin is open, so that a second tap in the list can't open another.
    bool _isSkinOpen = false;
};

COMPONENT(GrowthEaterSkinsUiRoot, UIRoot, _skinCountText, _gameCurrencyText, _premiumCurrencyText, _backButton,
          _skinButton, _skinButtonParent)

void GrowthEaterSkinsUiRoot::Init()
{
    const GrowthEaterSession& session = Handle().Session;
    _gameCurrencyText->Follow(session.State().VisiblePlayerCoins);
    _premiumCurrencyText->Follow(Handle().Skins.PremiumCurrency());
    // All of these skins exist, because the states of others are removed at the start of each level.
    for (const GrowthEaterSkinState& state : session.Record().SkinStates)
    {
        SkinButtonVisual& button = _skinButton.Instantiate(*_skinButtonParent);
        button.Initialize(*session.FindSkin(state.ID), Handle().Skins.GetWardrobe());
        // Copies the ID instead of keeping the state, because the click comes long after this
        // loop.
        button.Get<Button>()->Clicked.Subscribe(this, [this, id = state.ID] { OpenSkin(id).Forget(); });
    }
    // Has to follow the loop, as it finds the buttons by searching below their parent.
    ShowWhatIsOwned();
}

bool GrowthEaterSkinsUiRoot::HandleAndroidBackButton()
{
    // Takes the same way as a tap on the button, which completes the FirstClick that Idle waits
    // for.
    _backButton->Click();
    return true;
}

// Takes the ID by value, so that the coroutine owns it for as long as the popup is open.
Task<> GrowthEaterSkinsUiRoot::OpenSkin(std::string id)
{
    if (std::exchange(_isSkinOpen, true))
    {
        co_return;
    }
    // Runs on each way out, also when the wait ends by an exception. Otherwise the list would
    // ignore taps from then on.
    const Utils::Scope end{[this] { _isSkinOpen = false; }};
    co_await Handle().Skins.ShowSkinUpgradePopup(id, DestructionToken());
    ShowWhatIsOwned();
}

void GrowthEaterSkinsUiRoot::ShowWhatIsOwned()
{
    for (SkinButtonVisual* button : _skinButtonParent->GetAllBelow<SkinButtonVisual>(Search::All))
    {
        button->UpdateVisuals(Handle().Session);
    }
    const auto& states = Handle().Session.Record().SkinStates;
    // Counts saved states, not configurations: two unlocked among six states give "2/6".
    _skinCountText->Set(
        fmt::format("{}/{}", std::ranges::count_if(states, &GrowthEaterSkinState::Unlocked), states.size()));
}

class GrowthEaterUpgradeSkinUiRoot final : public Application::UIRoot<GrowthEaterUpgradeSkinUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Purchase(CancellationToken ct);
    void Refresh();
    void ShowCost(const Cost& cost, int level);

    Ref<Shared::UpdateIndicatorsOnGivenReactiveProperty> _levelIndicator;
    Ref<Text> _gameCurrencyAvailable;
    Ref<Text> _premiumCurrencyAvailable;
    Ref<Text> _titleText;
    Ref<Text> _costButtonText;
    Ref<Text> _timerUpgradeText;
    Ref<Text> _stateText; // shown instead of the select button
    Ref<Text> _costText;
    Ref<Text> _premiumCurrencyCostText;
    Ref<Node> _upgradeStatsParent;
    Ref<Node> _fullyUpgraded;
    Ref<Node> _coinIcon;
    Ref<Node> _adIcon;
    Ref<ModelView> _model;
    Ref<ParticleEmitter> _purchaseEffect;
    Ref<Button> _upgradeAndUnlockButton;
    Ref<Button> _selectButton;
    Ref<Button> _closeButton;
};

COMPONENT(GrowthEaterUpgradeSkinUiRoot, UIRoot, _levelIndicator, _gameCurrencyAvailable, _premiumCurrencyAvailable,
          _titleText, _costButtonText, _timerUpgradeText, _costText, _premiumCurrencyCostText, _upgradeStatsParent,
          _fullyUpgraded, _coinIcon, _adIcon, _model, _stateText, _purchaseEffect, _upgradeAndUnlockButton,
          _selectButton, _closeButton)

void GrowthEaterUpgradeSkinUiRoot::Init()
{
    _titleText->Set(Handle().SkinConfig.DisplayName);
    ShowDressed(_model, Handle().SkinConfig, Handle().Skins.GetWardrobe(), DestructionToken()).Forget();
    _premiumCurrencyAvailable->Follow(Handle().Skins.PremiumCurrency());
    _gameCurrencyAvailable->Follow(Handle().Session.State().VisiblePlayerCoins);
    Refresh();
}

// Each click is dealt with to its end before the next one is awaited, so two purchases can't
// overlap on this screen. Only the close button ends the loop; after the others everything is
// drawn anew.
Task<> GrowthEaterUpgradeSkinUiRoot::Idle(CancellationToken ct)
{
    while (true)
    {
        const Ref<Button> clicked = co_await FirstClick(_closeButton, _selectButton, _upgradeAndUnlockButton);
        if (clicked == _closeButton)
        {
            co_return;
        }
        if (clicked == _selectButton)
        {
            Handle().Skins.SelectSkin(Handle().SkinConfig.ID);
        }
        else
        {
            co_await Purchase(ct);
        }
        Refresh();
    }
}

Task<> GrowthEaterUpgradeSkinUiRoot::Purchase(CancellationToken ct)
{
    const std::string& id = Handle().SkinConfig.ID;
    const int before = Handle().Session.GetSkinLevel(id);
    co_await Handle().Skins.UpgradeSkin(id, ct);
    // Success is read from the level and not from the call. A purchase that leaves the level as it
    // was, for instance when one of three advertisements has been watched, plays no effect.
    if (Handle().Session.GetSkinLevel(id) > before)
    {
        _purchaseEffect->Emit(24);
        Handle().Session.PlaySound(&SoundsConfig::GrowingSound);
    }
}

void GrowthEaterUpgradeSkinUiRoot::Refresh()
{
    const GrowthEaterSkinConfig& skin = Handle().SkinConfig;
    const int level = Handle().Session.GetSkinLevel(skin.ID);
    _selectButton->GetNode().SetActive(level > 0 && Handle().Session.State().SelectedSkinId.Get() != skin.ID);
    // Two texts are enough, because an owned skin that isn't selected has the select button in
    // this place.
    _stateText->Set(level > 0 ? "Selected" : "Each of its levels adds a second");
    _upgradeStatsParent->SetActive(level > 0);
    _timerUpgradeText->Set(fmt::format("+{} s", level));
    _levelIndicator->UpdateLevel(level);

    // The price at level N is that of the step to N + 1, so level 0 asks for the unlocking. No
    // value means that there is no further level, and the button gives way to the sign for a full
    // upgrade.
    const std::optional<Cost> cost = skin.GetCostForLevel(level);
    _upgradeAndUnlockButton->GetNode().SetActive(cost.has_value());
    _fullyUpgraded->SetActive(!cost);
    if (cost)
    {
        ShowCost(*cost, level);
        _costButtonText->Set(level > 0 ? "Upgrade" : "Unlock");
    }
}

void GrowthEaterUpgradeSkinUiRoot::ShowCost(const Cost& cost, int level)
{
    const bool hasCoins = Handle().Session.Record().Coins >= cost.CoinCost;
    const bool isAdUnlock = level == 0 && Handle().SkinConfig.AdUnlockCount > 0;
    // At level 2, a price of 100 coins and no gems can be paid by advertisement if the player has
    // only 60 coins. If the step costs gems as well, or the skin is still locked, the lack of
    // coins opens no such way.
    const bool isPaidByAd = isAdUnlock || (level > 0 && cost.PremiumCurrencyCost == 0 && !hasCoins);
    _adIcon->SetActive(isPaidByAd);
    _coinIcon->SetActive(!isPaidByAd);
    // Shows the count of advertisements, "Free" or the coins. It is hidden only if coins are the
    // way to pay and the price has none.
    ShowAmount(*_costText,
               isAdUnlock   ? AdsWatched(Handle().Session, Handle().SkinConfig)
               : isPaidByAd ? "Free"
                            : std::to_string(cost.CoinCost),
               isPaidByAd || cost.CoinCost > 0);
    ShowAmount(*_premiumCurrencyCostText, std::to_string(cost.PremiumCurrencyCost),
               !isPaidByAd && cost.PremiumCurrencyCost > 0);

    // Decides the colour only. With 10 gems, a skin for 0 coins and 40 gems has a red price, yet
    // its button reacts because hasCoins is true.
    const bool canPay = isPaidByAd || (hasCoins && Handle().Skins.PremiumCurrency().Get() >= cost.PremiumCurrencyCost);
    // Missing gems are offered for sale, and an advertisement can pay for a further level. But a skin that costs coins
    // stays locked until they are earned.
    _upgradeAndUnlockButton->SetInteractable(hasCoins || isAdUnlock || level > 0);
    const Color color = canPay ? Color::White : Color{1, 0, 0, 1};
    _costText->SetColor(color);
    _premiumCurrencyCostText->SetColor(color);
}
}
