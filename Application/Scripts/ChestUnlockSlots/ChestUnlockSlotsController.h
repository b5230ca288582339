/*
 * Declares the service through which other features present a new chest, start or shorten the
 * timer of a waiting one, and open it. Slots are handed out as interface pointers, and callers
 * pass such a handle back to say which slot they mean. The private finders then map it to the
 * controller's own handle type. The same object is a notification source and is ticked, so one
 * service looks after the slots from setup to disposal.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Engine/Services/Factory.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class ChestOffer;
class ChestOpener;
class ChestUnlockSlotsAnalyticsController;
class IAdsController;

// Users of `IChestUnlockSlotsController` can call the controller but not delete it, since that
// interface has a protected destructor.
class ChestUnlockSlotsController final : public Service,
                                         public IChestUnlockSlotsController,
                                         public INotificationSource,
                                         public IInitializable,
                                         public ITickable,
                                         public IDisposable
{
public:
    using Offers = Factory<ChestOffer, RewardChest, std::string, ChestSlots&>;

    ChestUnlockSlotsController(IAddressableResourcesProvider<ChestUnlockSlotsConfig>& configProvider,
                               ISaveStateController& saveState, ITimeController& time, Clock& clock,
                               IAdsController& ads, INotificationsController& notifications, ChestOpener& opener,
                               Offers offers, ChestUnlockSlotsAnalyticsController& analytics);

    void Initialize() override;
    // Unregistering here keeps the notifications controller from holding a reference to a source
    // that is going away.
    void Dispose() override { _notifications.UnRegisterNotificationSource(*this); }
    void Tick() override;

    Task<> SetupController(CancellationToken ct) override;
    Task<> OpenUIForChoice(ChestId chest, std::string configType, std::string source, CancellationToken ct) override;
    // Returns a copy of the list, so a caller may keep or change it without touching `_handles`.
    // The handles it points to are shared.
    std::vector<IChestUnlockSlotHandle*> GetChestUnlockSlots() const override { return _handles; }
    Task<bool> TryReducingHandleDurationWithRewardedAd(IChestUnlockSlotHandle& handle, std::string placement,
                                                       CancellationToken ct) override;
    Task<> TrySchedulingChest(IChestUnlockSlotHandle& handle, CancellationToken ct) override;
    Task<bool> TryOpeningChest(IChestUnlockSlotHandle& handle, CancellationToken ct) override;
    void MarkSlotAsSeen(IChestUnlockSlotHandle& handle) override;
    void RegisterListener(IChestUnlockSlotsCallbacks& callbacks) override;
    void UnregisterListener(IChestUnlockSlotsCallbacks& callbacks) override;

    std::vector<Notification> CollectNotifications() override;

private:
    // Null if the handle does not belong to this controller, or if its slot is empty.
    ChestUnlockSlotHandle* FindFilled(const IChestUnlockSlotHandle& handle);
    ChestUnlockSlotHandle* FindFilledOrWarn(const IChestUnlockSlotHandle& handle);
    // Takes the slot by reference, so a null result of the finders has to be dealt with before
    // this call.
    Task<bool> OpenSlot(ChestUnlockSlotHandle& slot, CancellationToken ct);

    // The services held by reference are not owned, so they must outlive the controller.
    IAddressableResourcesProvider<ChestUnlockSlotsConfig>& _configProvider;
    ISaveStateController& _saveState;
    ITimeController& _time;
    Clock& _clock;
    IAdsController& _ads;
    INotificationsController& _notifications;
    ChestOpener& _opener;
    Offers _offers;
    ChestUnlockSlotsAnalyticsController& _analytics;

    // Stored in place, so a `ChestSlots&` taken from it, such as the one an offer is made with, is
    // good only until the optional is reset or emplaced again.
    std::optional<ChestSlots> _slots; // empty before `SetupController`, and if the configuration is missing
    std::vector<IChestUnlockSlotHandle*> _handles;
    double _secondsSinceRefresh = 0;
};
}
