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
// One of the slots in which chests wait until they can be opened.
class IChestUnlockSlotHandle
{
public:
    // Empty for a slot without a chest.
    virtual std::optional<std::string> ConfigType() const = 0;
    virtual std::optional<ChestId> Id() const = 0;
    virtual std::optional<bool> HasBeenSeen() const = 0;

    virtual const ReadOnlyProperty<bool>& HasChest() const = 0;
    virtual const ReadOnlyProperty<std::optional<TimeSpan>>& Duration() const = 0;
    // Empty until the timer runs.
    virtual const ReadOnlyProperty<std::optional<UtcTime>>& EndTime() const = 0;
    // Of opening it now; 0 is free.
    virtual const ReadOnlyProperty<std::optional<int>>& PremiumCurrencyCost() const = 0;

protected:
    ~IChestUnlockSlotHandle() = default;
};

class IChestUnlockSlotsController
{
public:
    using PreClaimActions = std::vector<std::function<void()>>;

    // Gives the content of a chest that is opened. It runs the actions just before it does, and not at all if there is
    // no content.
    class IChestUnlockSlotsCallbacks
    {
    public:
        virtual Task<> ChestClaimedSuccessfully(ChestId chestId, PreClaimActions preClaimActions,
                                                bool showChestAnimation, CancellationToken ct) = 0;

    protected:
        ~IChestUnlockSlotsCallbacks() = default;
    };

    // The player opens a new chest or sends it to a slot.
    virtual Task<> OpenUIForChoice(ChestId chest, std::string configType, std::string source, CancellationToken ct) = 0;
    // Always the same handles.
    virtual std::vector<IChestUnlockSlotHandle*> GetChestUnlockSlots() const = 0;

    // Only for a timer that runs, of a chest that is not free yet.
    virtual Task<bool> TryReducingHandleDurationWithRewardedAd(IChestUnlockSlotHandle& handle, std::string placement,
                                                               CancellationToken ct) = 0;
    // Starts its timer; one that runs begins anew.
    virtual Task<> TrySchedulingChest(IChestUnlockSlotHandle& handle, CancellationToken ct) = 0;
    // For gems, unless it is free. False, and nothing has changed, with too few gems or without content.
    virtual Task<bool> TryOpeningChest(IChestUnlockSlotHandle& handle, CancellationToken ct) = 0;
    virtual void MarkSlotAsSeen(IChestUnlockSlotHandle& handle) = 0;

    virtual void RegisterListener(IChestUnlockSlotsCallbacks& callbacks) = 0;
    virtual void UnregisterListener(IChestUnlockSlotsCallbacks& callbacks) = 0;
    // Once, before anything else.
    virtual Task<> SetupController(CancellationToken ct) = 0;

protected:
    ~IChestUnlockSlotsController() = default;
};
}
