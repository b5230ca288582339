#pragma once

#include "Application/Scripts/Chest/RewardChest.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"

#include <functional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
// One of the slots in which chests wait until they are opened.
class IChestUnlockSlotHandle
{
public:
    // All optional values are empty if the slot holds no chest.
    virtual std::optional<std::string> ConfigType() const = 0;
    virtual std::optional<ChestId> Id() const = 0;
    virtual std::optional<bool> HasBeenSeen() const = 0;

    virtual const ReadOnlyProperty<bool>& HasChest() const = 0;
    virtual const ReadOnlyProperty<std::optional<TimeSpan>>& Duration() const = 0;
    // Empty until the chest's timer is started.
    virtual const ReadOnlyProperty<std::optional<UtcTime>>& EndTime() const = 0;
    // The price in gems for opening the chest now. 0 if it is free.
    virtual const ReadOnlyProperty<std::optional<int>>& PremiumCurrencyCost() const = 0;

protected:
    ~IChestUnlockSlotHandle() = default;
};

class IChestUnlockSlotsController
{
public:
    using PreClaimActions = std::vector<std::function<void()>>;

    // Implemented by the feature that gives the player the content of a chest. It runs `preClaimActions` right before
    // it gives the content, and does not run them if there is no content. `showChestAnimation` is true for a chest that
    // has never been in a slot; nothing uses it at present.
    class IChestUnlockSlotsCallbacks
    {
    public:
        virtual Task<> ChestClaimedSuccessfully(ChestId chestId, PreClaimActions preClaimActions,
                                                bool showChestAnimation, CancellationToken ct) = 0;

    protected:
        ~IChestUnlockSlotsCallbacks() = default;
    };

    // Shows the screen on which the player opens a new chest or sends it to a slot.
    virtual Task<> OpenUIForChoice(ChestId chest, std::string configType, std::string source, CancellationToken ct) = 0;
    // The handles stay the same objects, even when their slots change.
    virtual std::vector<IChestUnlockSlotHandle*> GetChestUnlockSlots() const = 0;

    // Shows an advertisement, and shortens the chest's timer afterwards. Returns false without showing one if the timer
    // was not started, or if the chest is free already.
    virtual Task<bool> TryReducingHandleDurationWithRewardedAd(IChestUnlockSlotHandle& handle, std::string placement,
                                                               CancellationToken ct) = 0;
    // Starts the timer of the slot's chest. If the timer is running already, it starts again with the chest's whole
    // duration.
    virtual Task<> TrySchedulingChest(IChestUnlockSlotHandle& handle, CancellationToken ct) = 0;
    // Opens the slot's chest, for gems if it is not free yet. Returns false if the player has too few gems, or if the
    // chest has no content or is being opened already; this call has changed nothing then.
    virtual Task<bool> TryOpeningChest(IChestUnlockSlotHandle& handle, CancellationToken ct) = 0;
    virtual void MarkSlotAsSeen(IChestUnlockSlotHandle& handle) = 0;

    virtual void RegisterListener(IChestUnlockSlotsCallbacks& callbacks) = 0;
    virtual void UnregisterListener(IChestUnlockSlotsCallbacks& callbacks) = 0;
    // Must be called once, before any other method but `RegisterListener`.
    virtual Task<> SetupController(CancellationToken ct) = 0;

protected:
    ~IChestUnlockSlotsController() = default;
};
}
