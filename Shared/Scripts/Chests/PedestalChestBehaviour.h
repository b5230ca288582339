#pragma once

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/DateTime.h"

#include <optional>
#include <string_view>

namespace Corvalenta::Shared
{
// The effects that announce a new chest: a strike from above, then a burst.
class ChestSpawnEffectBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Task<> PlaySpawnEffect(CancellationToken ct);

private:
    Ref<Animator> _animator;
    Ref<Node> _tallStrikeEffect;
    Ref<Node> _burstEffect;
};

// The chest of an unlock slot, with the template "Shared/Chest". It plays the animations that its `ChestStand` asks
// for, and destroys itself after `DisappearAndDestroy`.
class PedestalChestBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(bool isAlreadySpawned, Application::ITimeController& time);
    // Tells the chest when its timer ends. If the chest is waiting for an end time already, that wait is not shortened.
    void StartWaiting(UtcTime endTime) { _endTime = endTime; }
    void Open() { _isOpening = true; }
    void CancelOpen();
    // Takes effect once the chest has been opened.
    void DisappearAndDestroy() { _isDisappearing = true; }

private:
    Task<> LifetimeAsync(bool isAlreadySpawned, Application::ITimeController& time);
    Task<> WaitUntilReady(Application::ITimeController& time);
    void PlayRemoveEffect();
    void Fire(std::string_view trigger);

    Ref<Animator> _animator;
    Template<Node> _disappearEffect;
    Ref<ChestSpawnEffectBehavior> _chestSpawnEffectBehavior;

    std::optional<UtcTime> _endTime;
    bool _isOpening = false;
    bool _isDisappearing = false;
};
}
