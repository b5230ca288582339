#pragma once

#include "Application/Scripts/MissionRoad/UI/MissionRoadUIHandle.h"
#include "Application/Scripts/MissionRoad/UI/MissionRoadUIStepElement.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Animator;
class Button;
class ScrollView;
}

namespace Corvalenta::Application
{
class MissionRoadUITierHeader;
class WalletDisplay;
struct CloseTabUIs;

// The screen of the star pass. All rows have the same height. The column is stacked upwards: the row of the last step
// is the first child, and lies at the bottom.
class MissionRoadUIRoot final : public UIRoot<MissionRoadUIHandle>,
                                public MissionRoadUIStepElement::ICallbacks,
                                public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    struct HighlightedReward
    {
        int StepIndex;
        Ref<UIElement> Area;
        ReadOnlyProperty<bool> IsClaimed;
    };

    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;

    void OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier) override;
    void OnLockedItemSelect() override;

    Task<> BuildRoad(CancellationToken ct);
    // Called for each step from the last to the first, so that the highlight leads to the latest step with a suitable
    // reward.
    void ChooseHighlight(const IMissionRoadStep& step, const MissionRoadUIStepElement& element);
    void PlaceLockedOverlay(int completedSteps);
    void ShowClaimAllButton(int claimableRewards);
    // At this position the step's row is in sight: near the top for the first steps, and near the bottom for the last.
    float GetNormalizedVerticalScrollPositionForStepIndex(int index) const;
    Task<> LeadToReward(HighlightedReward reward, CancellationToken ct);
    Task<> TryCloseMissionRoad(CancellationToken ct);

    Ref<Button> _closeButton;
    Ref<Button> _infoButton;
    Ref<Button> _claimAllButton;
    Ref<Node> _claimAllContainer;
    Ref<WalletDisplay> _premiumCurrencyDisplay;
    Ref<WalletDisplay> _boostTokensDisplay;
    Ref<MissionRoadUITierHeader> _midTierHeader;
    Ref<MissionRoadUITierHeader> _highTierHeader;
    Ref<Text> _nextLevelIndicatorText;
    Template<MissionRoadUIStepElement> _stepElementTemplate;
    std::vector<Ref<MissionRoadUIStepElement>> _stepElements; // at least one; more are made as needed
    Ref<Node> _stepElementContainer;
    Ref<UIElement> _lockedElementsOverlay;
    Ref<ScrollView> _scrollRect;
    Ref<Animator> _toasterNotificationAnimator;

    std::optional<HighlightedReward> _highlightedReward;
    TweenSlot _claimAllTween;
    bool _isAskingToClose = false;
    Property<bool> _shouldClose{false};
};
}
