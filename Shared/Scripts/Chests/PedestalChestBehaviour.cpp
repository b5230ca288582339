#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"

#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Shared
{
COMPONENT(ChestSpawnEffectBehavior, Component, _animator, _tallStrikeEffect, _burstEffect)
COMPONENT(PedestalChestBehaviour, Component, _animator, _disappearEffect, _chestSpawnEffectBehavior)

void ChestSpawnEffectBehavior::OnCreated()
{
    _burstEffect->SetActive(false);
}

Task<> ChestSpawnEffectBehavior::PlaySpawnEffect(CancellationToken ct)
{
    _animator->SetTrigger("Spawn");
    _tallStrikeEffect->SetActive(true);
    co_await Delay(0.2);
    _burstEffect->SetActive(true);
    co_await _animator->AwaitState();
}

void PedestalChestBehaviour::Setup(bool isAlreadySpawned, Application::ITimeController& time)
{
    LifetimeAsync(isAlreadySpawned, time).Forget();
}

void PedestalChestBehaviour::CancelOpen()
{
    _isOpening = false;
    Fire("CancelOpening");
}

Task<> PedestalChestBehaviour::LifetimeAsync(bool isAlreadySpawned, Application::ITimeController& time)
{
    if (!isAlreadySpawned)
    {
        co_await _chestSpawnEffectBehavior->PlaySpawnEffect(DestructionToken());
    }
    while (!_isDisappearing)
    {
        co_await WaitUntil([this] { return _endTime || _isOpening; });
        Fire("ActivateTimer");
        co_await WaitUntilReady(time);
        Fire("Ready");
        co_await WaitUntil([this] { return _isOpening; });
        Fire("Open");
        co_await _animator->AwaitState();
        co_await WaitUntil([this] { return _isDisappearing || !_isOpening; });
    }
    PlayRemoveEffect();
    co_await Delay(0.3);
    Destroy(GetNode());
}

Task<> PedestalChestBehaviour::WaitUntilReady(Application::ITimeController& time)
{
    // No `Delay`: the end is a date, which comes nearer even while the game stands still.
    const std::optional<UtcTime> endTime = _endTime;
    co_await WaitUntil([&] { return !endTime || *endTime <= time.UtcNow() || _isOpening; });
}

void PedestalChestBehaviour::PlayRemoveEffect()
{
    Fire("Close");
    _disappearEffect.Instantiate(nullptr, GetNode().WorldPose());
}

// Resets all other triggers first. Several may be fired within one frame, of which only the last may count: the others
// would remain set and play their animation much later.
void PedestalChestBehaviour::Fire(std::string_view trigger)
{
    for (const char* earlier : {"ActivateTimer", "Ready", "Open", "CancelOpening"})
    {
        _animator->ResetTrigger(earlier);
    }
    _animator->SetTrigger(trigger);
}
}
