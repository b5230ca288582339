/*
 * Adds what is special to hats on top of the shared extension code: the base class claims, equips
 * and loads, and the methods here add the unlock event, the analytics and the observable
 * properties.
 */
#include "Application/Scripts/Hats/HatsController.h"

#include "Application/Scripts/Avatars/ModelSlot.h"
#include "Application/Scripts/Hats/HatsAnalyticsController.h"

namespace Corvalenta::Application
{
void HatsController::Initialize()
{
    // Has to come first: `Data()` is used right below and is null before initialization.
    ExtensionKindController::Initialize();
    Data()->NewItems().Count().Subscribe(this, [this](int count) { _hasNewHats.Set(count > 0); });
    Data()->Current().Subscribe(this, [this](const std::optional<Id>& hat) { _currentHat.Set(hat); });
}

auto HatsController::GetHatConfig(std::optional<Id> hatId, CancellationToken ct) -> Task<Config>
{
    // No id gives an empty config without a load, which is how "no hat" reaches
    // `AttachCurrentHatToObject`.
    co_return hatId ? co_await GetConfig(*hatId, ct) : Config{};
}

void HatsController::AddHat(const Id& hatId, bool isNewHat)
{
    // Claimed before the event is raised, so that subscribers run after the claim.
    Claim(hatId);
    _hatUnlocked.Raise(hatId);
}

void HatsController::SetHatUsed(std::optional<Id> hatToEquip)
{
    Equip(hatToEquip);
    _analytics.SendHatSelected(hatToEquip);
}

void HatsController::ClearNewHats()
{
    ClearNew();
    _analytics.SendHatsSeen();
}

Task<Node*> HatsController::AttachCurrentHatToObject(Node& hatParent, CancellationToken ct)
{
    // The current hat is read once, at the call. If the player changes hats later, the caller has
    // to attach again.
    return ReplaceModel(hatParent, LoadPrefab(GetHatConfig(_currentHat.Get(), ct), ct), ct);
}

Task<Node*> HatsController::AttachHatToObject(Id id, Node& hatParent, CancellationToken ct)
{
    return ReplaceModel(hatParent, LoadPrefab(GetConfig(std::move(id), ct), ct), ct);
}
}
