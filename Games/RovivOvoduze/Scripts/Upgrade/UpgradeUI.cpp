/*
 * Shows the upgrades of one group and passes the player's clicks on; nothing is bought or changed
 * here. The root hands its handle to the rows below it and connects the banner to the group's
 * offer. Each row then redraws itself from the shared track states and currencies whenever one of
 * them changes, and reports clicks through the handle's callbacks. The popup stays idle until it
 * is told to hide or the close button is clicked.
 */
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeController.h"
#include "Shared/Scripts/LevelIndicators/UpdateIndicatorsOnGivenReactiveProperty.h"

#include <fmt/format.h>

#include <string>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

namespace
{
// `Refresh` treats this level and anything above it as finished.
constexpr int TopLevel = 5;

// The top level wins over the price, so a finished track never reads "Free". Below it, a price of
// 0 or less is free, and 250 becomes the sprite followed by 250.
std::string PriceText(std::string_view sprite, int price, bool isAtTop)
{
    return isAtTop ? "MAX" : price <= 0 ? "Free" : fmt::format(R"(<sprite name="{}">{})", sprite, price);
}
}

UpgradeUIHandle::UpgradeUIHandle(UpgradeGroup group, const UpgradeController& upgrades,
                                 ReadOnlyProperty<int> gameCurrency, ReadOnlyProperty<int> premiumCurrency,
                                 ICallbacks& callbacks)
    : Group(group),
      Upgrades(upgrades),
      GameCurrency(std::move(gameCurrency)),
      PremiumCurrency(std::move(premiumCurrency)),
      Callbacks(callbacks)
{
}

std::string_view UpgradeUIHandle::AddressableKey() const
{
    return Group == UpgradeGroup::Player ? "RovivOvoduze/RovivOvoduzePlayerUpgradeUI"
                                         : "RovivOvoduze/RovivOvoduzeStaffUpgradeUI";
}

COMPONENT(UpgradeRowBehaviour, Component, _track, _levelIndicator, _cashButton, _adButton, _premiumButton, _cost,
          _premiumCurrencyCost, _adText, _buttonActiveColorGreen)

void UpgradeRowBehaviour::Setup(const UpgradeUIHandle& popup)
{
    // The handler keeps a reference to the popup but a copy of the method, as `method` is gone
    // once `sells` returns.
    const auto sells = [&](Button& button, RovivOvoduzeUpgradeMethod method)
    { button.Clicked.Subscribe(this, [this, &popup, method] { popup.Callbacks.OnUpgradeClick(_track, method); }); };
    sells(*_cashButton, RovivOvoduzeUpgradeMethod::Cash);
    sells(*_adButton, RovivOvoduzeUpgradeMethod::Ad);
    sells(*_premiumButton, RovivOvoduzeUpgradeMethod::PremiumCurrency);

    const UpgradeTrackState& state = popup.Upgrades.State(_track);
    const auto refresh = [this, &popup] { Refresh(popup); };
    _levelIndicator->Setup(state.Level);
    // The values themselves are ignored, because `Refresh` reads everything anew. The number of
    // employees is among them because the first hire makes the other staff rows available for
    // cash.
    Merge<int>(popup.GameCurrency, popup.PremiumCurrency, state.Level, state.Cost, state.PremiumCurrencyCost,
               popup.Upgrades.State(UpgradeTrack::EmployeeAmount).Level)
        .OnChange(this, refresh);
    popup.Callbacks.IsAdAvailable(_track).Subscribe(this, refresh);
}

void UpgradeRowBehaviour::Refresh(const UpgradeUIHandle& popup)
{
    const UpgradeTrackState& state = popup.Upgrades.State(_track);
    const bool isAtTop = state.Level.Get() >= TopLevel;
    _cost->Set(PriceText("Bill", state.Cost, isAtTop));
    _premiumCurrencyCost->Set(PriceText("PC", state.PremiumCurrencyCost, isAtTop));
    // Below the top the label keeps the text it has.
    if (isAtTop)
    {
        _adText->Set("MAX");
    }

    // Without employees, their speed and capacity can't be bought with cash. The track that hires
    // them is exempt, or nobody could be hired first.
    const bool lacksStaff = popup.Group == UpgradeGroup::Staff && _track != UpgradeTrack::EmployeeAmount &&
                            popup.Upgrades.State(UpgradeTrack::EmployeeAmount).Level == 0;
    const bool canPay = !isAtTop && !lacksStaff && popup.GameCurrency.Get() >= state.Cost.Get();
    const auto enable = [](Button& button, bool isEnabled) { button.SetInteractable(isEnabled); };
    enable(*_cashButton, canPay);
    enable(*_adButton, !isAtTop);
    enable(*_premiumButton, !isAtTop);
    _cashButton->Get<Image>()->SetColor(canPay ? _buttonActiveColorGreen : Color::White);

    // The advertisement and the gems share one place, so exactly one of the two buttons is active.
    // At a price of 5 gems, a player with 4 sees the advertisement if there is one; with 5 gems,
    // or without an advertisement, he sees the gem button. That button can therefore be clicked
    // with too few gems, and `OnUpgradeClick` gets such clicks too.
    const bool showsAd =
        popup.Callbacks.IsAdAvailable(_track).Get() && popup.PremiumCurrency.Get() < state.PremiumCurrencyCost.Get();
    _adButton->GetNode().SetActive(showsAd);
    _premiumButton->GetNode().SetActive(!showsAd);
}

COMPONENT(TripleUpgradeOfferBannerBehaviour, Component, _purchaseButton, _priceLabel)

void TripleUpgradeOfferBannerBehaviour::Setup(const Stream<std::optional<int>>& price)
{
    _purchaseButton->Clicked.Subscribe(this, [this] { Purchase.Raise(); });
    // No value means no offer. The label is left alone then, since it is hidden together with the
    // banner.
    price.Subscribe(this,
                    [this](const std::optional<int>& now)
                    {
                        GetNode().SetActive(now.has_value());
                        if (now)
                        {
                            _priceLabel->Set(fmt::format(R"(<sprite name="PC">{})", *now));
                        }
                    });
}

COMPONENT(UpgradeUIRoot, UIRoot, _closeButton, _tripleUpgradeOfferBanner)

void UpgradeUIRoot::Init()
{
    // The rows already know their tracks from their fields, so the handle is all they need.
    for (UpgradeRowBehaviour* row : GetNode().GetAllBelow<UpgradeRowBehaviour>(Search::All))
    {
        row->Setup(Handle());
    }
    // The banner knows only a price; the root adds the group when the purchase is reported.
    _tripleUpgradeOfferBanner->Setup(Handle().Upgrades.TripleOffer(Handle().Group));
    _tripleUpgradeOfferBanner->Purchase.Subscribe(
        this, [this] { Handle().Callbacks.OnTripleUpgradeOfferPurchaseClick(Handle().Group); });
}

Task<> UpgradeUIRoot::Idle(CancellationToken ct)
{
    // Whichever comes first ends the wait: the owner's request to hide or the player's click.
    co_await Race(WaitUntil([this] { return Handle().ShouldHide.Get(); }), NextClick(_closeButton));
}
}
