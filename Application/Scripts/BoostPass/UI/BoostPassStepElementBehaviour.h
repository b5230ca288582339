#pragma once

#include "Application/Scripts/BoostPass/IBoostPassStep.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>

namespace Corvalenta
{
class Button;
class Image;
class Text;
class UIElement;
}

namespace Corvalenta::Application
{
class RewardTile;

// One step's row on the pass's screen: the free reward, the step's number on its part of the progress bar, and the
// premium reward.
class BoostPassStepElementBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must be called once. Returns when the models of both rewards have been loaded.
    Task<> Setup(std::shared_ptr<const IBoostPassStep> step, ReadOnlyProperty<int> currentPoints,
                 ReadOnlyProperty<BoostPassPurchaseTier> currentPurchaseTier, CancellationToken ct);
    UIElement& FreeRewardClaimHighlightArea() const { return *_freeRewardClaimHighlightArea; }

    Event<> FreeButton;
    Event<> PremiumButton;
    Event<> InstantCompleteButton;
    Event<Utils::BreadCrumb> LockedButton;

private:
    void ConnectButtons();
    void ShowProgress(int points);
    void ShowFreeReward(int points);
    void ShowPremiumReward(int points, BoostPassPurchaseTier tier);

    Ref<RewardTile> _freeRewardDisplay;
    Ref<Node> _freeLockedIcon;
    Ref<Node> _freeUnlockedIcon;
    Ref<Button> _freeClaimedIcon;
    Ref<Button> _freeClaimButton;
    Ref<UIElement> _freeRewardClaimHighlightArea; // contains the claim button
    Ref<RewardTile> _premiumRewardDisplay;
    Ref<Node> _premiumLockedIcon;
    Ref<Node> _premiumUnlockedIcon;
    Ref<Node> _premiumClaimedIcon;
    Ref<Node> _premiumPlusIcon;
    Ref<Button> _premiumClaimButton;
    Ref<Button> _premiumPurchaseButton;
    Ref<Image> _progressBar;
    Ref<Button> _instantCompleteButton;
    Ref<Text> _instantClaimCostText;
    Ref<Text> _levelLabel;
    Ref<Node> _unlockedLevelBg;
    Ref<Node> _lockedLevelBg;
    Ref<Button> _freeLockedButton;
    Ref<Button> _premiumLockedButton;

    std::shared_ptr<const IBoostPassStep> _step;
};
}
