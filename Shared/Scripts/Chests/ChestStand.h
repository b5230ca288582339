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
// Where the chest of one unlock slot stands in a world. Games derive from it what their stands add. Requests to a stand
// without a chest do nothing.
class ChestStand : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // These place the slot's chest, if it has one, and from then on pass its end time on: with the spawn effect, or
    // without.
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
    // The stand is empty at once; the chest takes a moment to go.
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
