#pragma once

#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/Popups/NoticeUI.h"
#include "Application/Scripts/UI/Popups/StayOrLeaveUI.h"

namespace Corvalenta
{
class ModelView;
class Text;
}

namespace Corvalenta::Application
{
class IRewardConfig;
class IUIBlockerController;
class IUIController;
struct CloseTabUIs;

// Shows a popup that does not block the road's screen below it. All touches are blocked until the popup is shown:
// otherwise a second tap would open it twice, and a tap on a tab would leave it open.
Task<> AwaitPopup(IUIController& ui, IUIBlockerController& blocker, std::shared_ptr<UIHandle> popup,
                  CancellationToken ct);

struct MissionRoadCloseConfirmationUIHandle final : StayOrLeaveUIHandle
{
    MissionRoadCloseConfirmationUIHandle()
        : StayOrLeaveUIHandle("Application/MissionRoad/MissionRoadCloseConfirmationUI")
    {
    }
};

// Neither of these two notices blocks the screens below it.
struct MissionRoadCompletionCelebrationUIHandle final : NoticeUIHandle
{
    MissionRoadCompletionCelebrationUIHandle()
        : NoticeUIHandle("Application/MissionRoad/MissionRoadCompletionCelebrationUI", false)
    {
    }
};

struct MissionRoadTutorialOverlayUIHandle final : NoticeUIHandle
{
    MissionRoadTutorialOverlayUIHandle() : NoticeUIHandle("Application/MissionRoad/MissionRoadTutorialOverlayUI", false)
    {
    }
};

// Offers one of the paid tiers. The result is true if that tier is unlocked when the popup closes.
class MissionRoadPurchasePromptUIHandle final : public UIHandleWithResult<bool>
{
public:
    class ICallbacks
    {
    public:
        virtual void OnMidTierPurchaseButton() = 0;
        virtual void OnHighTierPurchaseButton() = 0;

    protected:
        ~ICallbacks() = default;
    };

    MissionRoadPurchasePromptUIHandle(bool isMidTier, std::string midTierPriceText, std::string highTierPriceText,
                                      ReadOnlyProperty<bool> isMidTierUnlocked,
                                      ReadOnlyProperty<bool> isHighTierUnlocked,
                                      std::vector<const IRewardConfig*> looks, ICallbacks& callbacks)
        : IsMidTier(isMidTier),
          MidTierPriceText(std::move(midTierPriceText)),
          HighTierPriceText(std::move(highTierPriceText)),
          IsMidTierUnlocked(std::move(isMidTierUnlocked)),
          IsHighTierUnlocked(std::move(isHighTierUnlocked)),
          Looks(std::move(looks)),
          Callbacks(callbacks)
    {
    }
    std::string_view AddressableKey() const override { return "Application/MissionRoad/PurchasePromptUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    bool IsMidTier;
    std::string MidTierPriceText;
    std::string HighTierPriceText;
    ReadOnlyProperty<bool> IsMidTierUnlocked;
    ReadOnlyProperty<bool> IsHighTierUnlocked;
    // The avatars and hats of the offered tier.
    std::vector<const IRewardConfig*> Looks;
    ICallbacks& Callbacks;
};

class MissionRoadPurchasePromptUIRoot final : public UIRootWithResult<MissionRoadPurchasePromptUIHandle, bool>,
                                              public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    // The popup belongs to the road's screen, and closes with it.
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<bool> IdleWithResult(CancellationToken ct) override;

    Ref<Button> _closeButton;
    Ref<Node> _midTierContent;
    Ref<Node> _highTierContent;
    Ref<Button> _midTierPurchaseButton;
    Ref<Button> _highTierPurchaseButton;
    Ref<Text> _midTierPriceLabel;
    Ref<Text> _highTierPriceLabel;
    Ref<Text> _midTierLooksLabel;
    Ref<Text> _highTierLooksLabel;
    Ref<ModelView> _midTierLook;
    Ref<ModelView> _highTierLook;
};
}
