#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <string>
#include <vector>

namespace Corvalenta::RovivOvoduze
{
struct CostConfig;
class RestaurantRecord;
class RovivOvoduzeAnalyticsController;
struct UnlockOrderChart;
class UnlockeableItemBehaviour;

// Knows which items are unlocked and which are on offer, and shows both in the scene.
class UnlocksController final : public Service
{
public:
    UnlocksController(RestaurantRecord& record,
                      Application::IAddressableResourcesProvider<UnlockOrderChart>& chartProvider,
                      Application::IAddressableResourcesProvider<CostConfig>& costProvider,
                      RovivOvoduzeAnalyticsController& analytics);

    // Raised after the scene has been brought up to date.
    Event<> Updated;

    Task<> Setup(CancellationToken ct);
    // Null if the configuration is missing. Nothing can be bought then.
    const CostConfig* Costs() const { return _costs; }
    // What the item's next level still costs, after what has been paid into its pad. An item whose price is missing
    // counts as cheap.
    int LeftToPay(const std::string& id) const;
    bool CanPay(const std::string& id) const;

    // Saves and reports the unlock. The scene shows it after the next call of `UpdateUnlockedContent`.
    void Unlock(const std::string& id);
    // Shows all items as they are saved. Also unlocks items without a pad. If one of them depends on another, each call
    // unlocks only the next one.
    void UpdateUnlockedContent();
    // Called whenever the player has thrown trash away or a box has been sold. The first time opens further items.
    void TryMarkingTrashUnlock();
    void TryMarkingBurgerBoxSold();

private:
    void Show(UnlockeableItemBehaviour& item, bool isCandidate);

    RestaurantRecord& _record;
    Application::IAddressableResourcesProvider<UnlockOrderChart>& _chartProvider;
    Application::IAddressableResourcesProvider<CostConfig>& _costProvider;
    RovivOvoduzeAnalyticsController& _analytics;
    const UnlockOrderChart* _chart = nullptr;
    const CostConfig* _costs = nullptr;
    std::vector<Ref<UnlockeableItemBehaviour>> _items;
};
}
