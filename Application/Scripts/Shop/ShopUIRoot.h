/*
 * Declares the root of the shop screen and the tabs it switches between. The references and the
 * list of tabs are filled through the field system, and Init then relies on them. Of the tabs,
 * exactly one is shown after each call of Select.
 */
#pragma once

#include "Application/Scripts/Shop/ShopUIHandle.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
class ScrollView;
class UIElement;
}

namespace Corvalenta::Application
{
class BoostTokensDisplay;
class PackList;
class PremiumCurrencyDisplay;
class TabButton;
struct CloseTabUIs;

struct TabButtonAndContent
{
    Ref<Application::TabButton> TabButton;
    Ref<Node> Content;
    // An element that is as high as the content of the tab.
    Ref<UIElement> HeightDefiningRect;

    void Fields(FieldVisitor& visit);
};

class ShopUIRoot final : public UIRoot<ShopUIHandle>, public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    void ShowPacks();
    // Reports the start of the purchase first, then begins it without waiting for its end.
    void Buy(const ShopProductItem& pack, std::string_view letter);
    void ShowSections();
    void Select(const TabButtonAndContent& selected);

    Ref<Button> _closeButton;
    Ref<ScrollView> _scrollView;
    // The first entry is the tab that is open at the start. An empty list is allowed.
    std::vector<TabButtonAndContent> _tabs;
    Ref<PackList> _premiumCurrencyPacks;
    Ref<Node> _premiumCurrencyInfoBox;
    Ref<PremiumCurrencyDisplay> _premiumCurrencyDisplay;
    Ref<BoostTokensDisplay> _boostTokensDisplay;
};
}
