/*
 * Shows popups above the road and runs the purchase prompt. The prompt fills its texts and
 * connects its buttons in Init, loads a model in LoadAssets, and then idles until it is closed or
 * the offered tier is unlocked. The purchase buttons only call back to the opener; the result is
 * read from the tier's unlock property.
 */
#include "Application/Scripts/MissionRoad/UI/MissionRoadPopups.h"

#include "Application/Scripts/Rewards/RewardModel.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"

#include <functional>

namespace Corvalenta::Application
{
namespace
{
Task<> BlockUntilShown(IUIBlockerController& blocker, std::shared_ptr<const UIHandle> popup, CancellationToken ct)
{
    // Only this local holds the block, so the block ends with the function, also when the wait is
    // cancelled.
    const auto block = blocker.AddUIBlock(UIBlockType::Blocked);
    co_await popup->WaitUntilShown(ct);
}
}

Task<> AwaitPopup(IUIController& ui, IUIBlockerController& blocker, std::shared_ptr<UIHandle> popup,
                  CancellationToken ct)
{
    // The game may have blocked input for a break between two levels, and waits until the player comes back. Screens
    // that block those below lift such a block themselves, but these popups do not belong to them.
    const auto freeInput = blocker.AddUIBlock(UIBlockType::None);
    // Both must run side by side. Awaited first, the blocking task would wait for a popup that
    // nobody has opened yet; awaited second, it would block too late.
    co_await WhenAll(BlockUntilShown(blocker, popup, ct), ui.AwaitUI(popup, ct));
}

COMPONENT(MissionRoadPurchasePromptUIRoot, UIRootWithResult, _closeButton, _midTierContent, _highTierContent,
          _midTierPurchaseButton, _highTierPurchaseButton, _midTierPriceLabel, _highTierPriceLabel, _midTierLooksLabel,
          _highTierLooksLabel, _midTierLook, _highTierLook)

void MissionRoadPurchasePromptUIRoot::Init()
{
    _midTierContent->SetActive(Handle().IsMidTier);
    _highTierContent->SetActive(!Handle().IsMidTier);
    _midTierPurchaseButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnMidTierPurchaseButton(); });
    _highTierPurchaseButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnHighTierPurchaseButton(); });
    _midTierPriceLabel->Set(Handle().MidTierPriceText);
    _highTierPriceLabel->Set(Handle().HighTierPriceText);

    const std::size_t looks = Handle().Looks.size();
    Text& label = Handle().IsMidTier ? *_midTierLooksLabel : *_highTierLooksLabel;
    label.Set(looks == 1 ? "And a new look for you." : fmt::format("And {} new looks for you.", looks));
    // Without looks the text above would read "And 0 new looks for you.", so the label is hidden.
    label.GetNode().SetActive(looks > 0);
}

Task<> MissionRoadPurchasePromptUIRoot::LoadAssets(CancellationToken ct)
{
    ModelView& view = Handle().IsMidTier ? *_midTierLook : *_highTierLook;
    view.GetNode().SetActive(!Handle().Looks.empty());
    // Only the first look gets a model, however many the label counts.
    return Handle().Looks.empty() ? Task<>{} : ShowRewardModel(view, *Handle().Looks.front(), std::move(ct));
}

void MissionRoadPurchasePromptUIRoot::HandleQuery(const CloseTabUIs& query)
{
    // Acts as a press on the button, which ends the race in IdleWithResult.
    _closeButton->Click();
}

Task<bool> MissionRoadPurchasePromptUIRoot::IdleWithResult(CancellationToken ct)
{
    const auto& isUnlocked = Handle().IsMidTier ? Handle().IsMidTierUnlocked : Handle().IsHighTierUnlocked;
    co_await Race(NextClick(_closeButton), First(isUnlocked, std::identity{}));
    // Read after the race, whichever side has won: closing the popup gives false only if the tier
    // is still locked.
    co_return isUnlocked.Get();
}
}
