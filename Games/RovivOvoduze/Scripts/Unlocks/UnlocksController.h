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

// Knows what is built and what is on offer, and shows that in the scene.
class UnlocksController final : public Service
{
public:
    UnlocksController(RestaurantRecord& record,
                      Application::IAddressableResourcesProvider<UnlockOrderChart>& chartProvider,
                      Application::IAddressableResourcesProvider<CostConfig>& costProvider,
                      RovivOvoduzeAnalyticsController& analytics);

    // After each update of the scene.
    Event<> Updated;

    Task<> Setup(CancellationToken ct);
    // Null where it is missing; nothing can be bought then.
    const CostConfig* Costs() const { return _costs; }
    // For its next level, without what has been paid into it. An item without a price is taken for a cheap one.
    int LeftToPay(const std::string& id) const;
    bool CanPay(const std::string& id) const;

    // Saves and reports it. The scene follows with the next update.
    void Unlock(const std::string& id);
    // Items without a pad are unlocked here, one link of a chain in each call.
    void UpdateUnlockedContent();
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
