#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestSlotsFullConfirmationUI.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsUI.h"
#include "Engine/Services/Service.h"

#include <string>

namespace Corvalenta::Application
{
class ChestOpener;
class ChestRewardsAnalyticsController;
class ChestSlots;
class ChestUnlockSlotsAnalyticsController;
class IChestController;
class ISaveStateController;
class IUIController;

// Offers one new chest to the player, who opens it for gems, puts it into a slot, or discards it, and then does what
// was chosen.
class ChestOffer final : public Service,
                         private ChestUnlockSlotsUIHandle::ICallbacks,
                         private ChestSlotsFullConfirmationUIHandle::IWindowHandler
{
public:
    ChestOffer(RewardChest chest, std::string source, ChestSlots& slots, ChestOpener& opener, IChestController& chests,
               ISaveStateController& saveState, IUIController& ui, ChestUnlockSlotsAnalyticsController& analytics,
               ChestRewardsAnalyticsController& rewardsAnalytics);

    // Returns when the player has decided and the screen has closed.
    Task<> Run(CancellationToken ct);

private:
    void OnClaimButtonPress() override;
    Task<bool> ClaimInstantChest(CancellationToken ct) override;
    Task<ChestSendHomeResult> ChestSentHome(CancellationToken ct) override;

    Task<bool> OnPurchase(bool firstWindow, CancellationToken ct) override;
    void OnDiscard() override;
    void OnConfirmationWindowOpen() override;

    Task<bool> Purchase(CancellationToken ct);

    const RewardChest _chest;
    const std::string _source;
    const int _price;
    // `Game` while a game is played: the play goes on around the two small screens, and the list of games covers them.
    // `Shell` while another screen hides the play.
    const UILayer _layer;
    ChestSlots& _slots;
    ChestOpener& _opener;
    IChestController& _chests;
    ISaveStateController& _saveState;
    IUIController& _ui;
    ChestUnlockSlotsAnalyticsController& _analytics;
    ChestRewardsAnalyticsController& _rewardsAnalytics;
    bool _isPurchased = false;
};
}
