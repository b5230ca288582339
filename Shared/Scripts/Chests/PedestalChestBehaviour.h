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
// The strike and the burst with which a chest comes into the world.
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

// The chest of an unlock slot, "Shared/Chest". It acts out what its stand tells it, and removes itself in the end.
class PedestalChestBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(bool isAlreadySpawned, Application::ITimeController& time);
    // Does not shorten a wait that is running.
    void StartWaiting(UtcTime endTime) { _endTime = endTime; }
    void Open() { _isOpening = true; }
    void CancelOpen();
    // Once it has been opened.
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
