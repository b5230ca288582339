#pragma once

#include "Application/Scripts/BoostPass/UI/BoostPassUIHandle.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Button;
class ScrollView;
class Slider;
class Text;
class UIElement;
}

namespace Corvalenta::Application
{
class BoostPassStepElementBehaviour;
class BoostTokensDisplay;
class PremiumCurrencyDisplay;

class BoostPassUIRoot final : public UIRoot<BoostPassUIHandle>, public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;

    void ShowTier(BoostPassPurchaseTier tier);
    void ShowCurrentStep();
    // Makes one row for each step. Returns false if the screen's template contains no row to start with.
    bool MakeRows();
    void Connect(BoostPassStepElementBehaviour& row, IBoostPassStep& step);
    void UpdateDivider(bool animate);
    void ScrollToCurrentStep();
    Task<> HighlightFirstReward(CancellationToken ct);
    Task<> Leave(CancellationToken showing, CancellationToken ct);

    Ref<Button> _closeButton;
    Ref<PremiumCurrencyDisplay> _premiumCurrencyDisplay;
    Ref<BoostTokensDisplay> _boostTokensDisplay;
    // Each tier has a banner. Those of the two lower tiers have a purchase button.
    Ref<Button> _freePurchaseButton;
    Ref<Button> _premiumPurchaseButton;
    Ref<Node> _freeBanner;
    Ref<Node> _premiumBanner;
    Ref<Node> _premiumPlusBanner;
    Ref<Slider> _currentStepSlider;
    Ref<Text> _nextLevelLabel;
    Ref<Text> _progressLabel;
    // Stacks rows of equal height from the bottom up, so that its last child is at the top.
    Ref<Node> _stepsContainer;
    // `_dividerTop` is the line below the last completed step, and `_divider` the shade over all steps after it. Both
    // are placed at the top of the rows, and moved down from there.
    Ref<UIElement> _divider;
    Ref<UIElement> _dividerTop;
    Ref<ScrollView> _scrollRect;
    Template<BoostPassStepElementBehaviour> _stepPrefab;

    // The rows of all steps, from the last step to the first.
    std::vector<Ref<BoostPassStepElementBehaviour>> _usedStepElements;
    TweenSlot _dividerMotion;
    TweenSlot _dividerTopMotion;
    Property<bool> _isOtherTabOpen{false};
};
}
