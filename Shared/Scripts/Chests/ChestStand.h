#pragma once

#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/DateTime.h"
#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"

#include <optional>

namespace Corvalenta::Shared
{
// The place in a world where the chest of one unlock slot stands. Games derive their own stands from this class.
// Opening or removing does nothing while the stand has no chest.
class ChestStand : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // `TrySpawn` and `TrySpawnInstant` place the slot's chest, if the slot has one, and from then on tell it when its
    // timer ends. Only `TrySpawn` plays the spawn effect.
    void TrySpawn(const Application::IChestUnlockSlotHandle& slot, Application::ITimeController& time)
    {
        Spawn(slot, time, false);
    }
    void TrySpawnInstant(const Application::IChestUnlockSlotHandle& slot, Application::ITimeController& time)
    {
        Spawn(slot, time, true);
    }

    bool HasChest() const { return static_cast<bool>(_chestInstance); }
    void OpenChest();
    void CancelOpenChest();
    // Afterwards `HasChest` is false, although the chest can still be seen for the moment in which it disappears.
    void DisappearChest();

private:
    void Spawn(const Application::IChestUnlockSlotHandle& slot, Application::ITimeController& time, bool isInstant);
    void PassOn(const std::optional<UtcTime>& endTime);

    Template<PedestalChestBehaviour> _chestPrefab;
    Ref<Node> _chestContainer;

    Ref<PedestalChestBehaviour> _chestInstance;
    Subscription _endTimes;
};
}
