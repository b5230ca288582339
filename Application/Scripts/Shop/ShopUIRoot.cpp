/*
 * Fills the shop screen from its handle and sends the player's actions back through the handle's
 * callbacks. Init connects the tabs, shows the packs of gems, offers each catalog to each section,
 * and selects the first tab last, when the content is in place. The screen does not buy anything
 * itself, and follows the doubling flag by subscription. A click on the close button ends Idle,
 * whether it comes from the player or from a query.
 */
#include "Application/Scripts/Shop/ShopUIRoot.h"

#include "Application/Scripts/BoostTokens/BoostTokensDisplay.h"
#include "Application/Scripts/BoostTokens/Shop/BoostTokensShopProductCatalog.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyDisplay.h"
#include "Application/Scripts/Shop/PackCard.h"
#include "Application/Scripts/Shop/ShopButtons.h"
#include "Application/Scripts/Shop/ShopExtensionUI.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIElement.h"

namespace Corvalenta::Application
{
namespace
{
// In the template, the scroll view reaches nearly this far below its visible part. Pages have the same extra room, so
// that scrolling stops at their last line.
constexpr float RoomBelowPage = 1000;
}

FIELDS(TabButtonAndContent, TabButton, Content, HeightDefiningRect)
COMPONENT(ShopUIRoot, UIRoot, _closeButton, _scrollView, _tabs, _premiumCurrencyPacks, _premiumCurrencyInfoBox,
          _premiumCurrencyDisplay, _boostTokensDisplay)

void ShopUIRoot::Init()
{
    const ShopUIHandle& shop = Handle();
    _premiumCurrencyDisplay->Setup(shop.PremiumCurrencyAmount, shop.TweenedIconsController,
                                   shop.PremiumCurrencyTargetKey, shop.PremiumCurrencySourceKey);
    for (const TabButtonAndContent& tab : _tabs)
    {
        // Captures a reference to the element, so _tabs must not grow, shrink or be reordered
        // after this.
        tab.TabButton->GetButton().Clicked.Subscribe(this, [this, &tab] { Select(tab); });
    }
    ShowPacks();
    ShowSections();
    if (!_tabs.empty())
    {
        Select(_tabs.front());
    }
}

void ShopUIRoot::ShowPacks()
{
    _premiumCurrencyPacks->Show(Handle().PremiumCurrencyPacks, PackSize::Tiny, std::bind_front(&ShopUIRoot::Buy, this));
    Handle().HasPurchasedDoublePremiumCurrency.Subscribe(this,
                                                         [this](bool hasPurchased)
                                                         {
                                                             // The flag is inverted here: the offer and its info
                                                             // box are visible while the player has not yet
                                                             // bought doubled gems.
                                                             _premiumCurrencyPacks->OfferDoubling(!hasPurchased);
                                                             _premiumCurrencyInfoBox->SetActive(!hasPurchased);
                                                         });
}

void ShopUIRoot::Buy(const ShopProductItem& pack, std::string_view letter)
{
    const ShopUIHandle& shop = Handle();
    // The letter goes only into the source of this event. The purchase below gets the plain source
    // of the shop.
    shop.Callbacks.OnStartPurchasePremiumCurrency(pack.Amount.value_or(0), shop.Source.Append(letter));
    // Nobody waits for the result. If the screen is destroyed first, its token cancels only the
    // waiting, and the controller still finishes the purchase.
    shop.Callbacks.OnPurchase(*pack.ProductConfig, shop.Source, DestructionToken()).Forget();
}

void ShopUIRoot::ShowSections()
{
    // The search must include inactive nodes, because sections start inactive and would otherwise
    // not be found.
    const auto sections = GetNode().GetAllBelow<ShopExtensionUIBase>(Search::All);
    for (const auto& catalog : Handle().ExtensionProducts)
    {
        for (ShopExtensionUIBase* const section : sections)
        {
            // The section picks its catalog by type and ignores later ones once it has one, so the
            // order of the catalogs matters only between catalogs of the same type.
            section->TryApplyProductCatalog(*catalog);
        }
        // The display of boost tokens is set up only if such a catalog has arrived.
        if (const auto* const tokens = dynamic_cast<const BoostTokensShopProductCatalog*>(catalog.get()))
        {
            _boostTokensDisplay->Setup(tokens->CurrentBoostTokens, Handle().TweenedIconsController,
                                       tokens->BoostTokensTargetKey, tokens->BoostTokensSourceKey);
        }
    }
}

void ShopUIRoot::Select(const TabButtonAndContent& selected)
{
    for (const TabButtonAndContent& tab : _tabs)
    {
        // Compares addresses, so the argument must be an element of _tabs and not a copy. A copy
        // would hide every tab.
        tab.Content->SetActive(&tab == &selected);
        tab.TabButton->SetSelectButton(&tab == &selected);
    }
    // The content has to be active and laid out before its height is read in the next line.
    selected.HeightDefiningRect->LayoutNow();
    // A page of height 2400 gives a scroll content of 3400.
    _scrollView->Content().SetHeight(selected.HeightDefiningRect->Size().y + RoomBelowPage);
    // Stops a scroll that is still moving from the previous tab, which would carry the new page
    // away from its top.
    _scrollView->SetVelocity(Vector2(0));
    _scrollView->SetVerticalPosition(1); // the top
}

Task<> ShopUIRoot::Idle(CancellationToken ct)
{
    co_await NextClick(_closeButton);
}

void ShopUIRoot::HandleQuery(const CloseTabUIs& query)
{
    if (query.OpenedTab != BottomMetaBarState::Store)
    {
        // Clicks the button instead of closing directly, so that leaving by another tab takes the
        // same path as a click by the player.
        _closeButton->Click();
    }
}
}
