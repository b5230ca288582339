#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/ZiruvAridi/Scripts/BoostType.h"

#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta::Application
{
class IAvatarExtensionConfig;
class ICharacterVisuals;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::ZiruvAridi
{
class Slider;

using HatConfig = Asset<Application::IAvatarExtensionConfig>;
// In the order in which they began the final jump. Shared, because screens outlast the scene.
using Finishers = std::shared_ptr<const ReactiveList<Ref<Slider>>>;

enum class ZiruvAridiEngineRaceResult
{
    PlayerFinished = 0,
    PlayerFailed = 1,
};

struct RaceSetup
{
    int World = 0;
    int Level = 0;
    int LevelAttempts = 0;     // with the level, it decides where the stars lie
    float DistancePerStar = 0; // 0 or less: no stars
    ReadOnlyProperty<float> GliderDuration{0.0f};
};

struct RaceResult
{
    ZiruvAridiEngineRaceResult Outcome = ZiruvAridiEngineRaceResult::PlayerFailed;
    TimeSpan Duration{};
    double FlyRatio = 0; // the share of it spent in the air
};

// All of them are about the player's racer.
struct RaceEvents
{
    Event<> PlayerSliderStartedSliding;                       // at the start and at each landing
    Event<ReadOnlyProperty<float>> PlayerSliderStartedFlying; // with the seconds that his glider has left
    Event<> PlayerSliderApproachFinalJump;
    Event<> PlayerSliderStartedFinalJump;
    Event<> LightHapticFeedback;
    Event<> MediumHapticFeedback;
    Event<> HeavyHapticFeedback;
    Event<> StarCollectedAction;
};

// One race, as the controller sees it: `InitialSetup`, `SetupHats`, `ReadyForRace` and `Race`, each once.
class IZiruvAridiEngine
{
public:
    virtual int GetTotalWorldCount() const = 0;
    virtual Task<bool> HasTrack(int world, int level, CancellationToken ct) const = 0;

    virtual Task<> InitialSetup(RaceSetup setup, CancellationToken ct) = 0;
    // Each rival gets one of them. The player's comes with his avatar.
    virtual Task<> SetupHats(std::vector<HatConfig> possibleHatsForOpponents, CancellationToken ct) = 0;
    // All hop into the chute, and the mist opens.
    virtual void ReadyForRace() = 0;
    // Done when the player's race is. Rivals and ranking go on until `ct` ends.
    virtual Task<RaceResult> Race(ReadOnlyProperty<float> swipeInputChange, CancellationToken ct) = 0;
    virtual void BoostUsed(BoostType boostType) = 0;

    virtual const RaceEvents& Events() const = 0;
    virtual const std::vector<Ref<Slider>>& Sliders() const = 0;
    virtual Finishers FinishedRacers() const = 0;
    // 0 until a world is loaded.
    virtual int GetCurrentWorldTrackCount() const = 0;
    virtual Application::ICharacterVisuals& GetPlayerCharacterVisuals() const = 0;
    // 0, or empty, without a player's racer.
    virtual ReadOnlyProperty<int> CurrentPlayerRank() const = 0;
    virtual ReadOnlyProperty<int> CurrentPlayerKillCount() const = 0;
    virtual ReadOnlyProperty<float> PlayerSpeed() const = 0;
    virtual std::optional<ReadOnlyProperty<double>> CurrentPlayerProgress() const = 0;

    virtual void ActivateCountdownCamera(Shared::ICameraController& cameras) = 0;
    virtual void ActivateSlidingCamera(Shared::ICameraController& cameras) = 0;
    virtual void ActivateFlyingCamera(Shared::ICameraController& cameras) = 0;
    virtual void ActivateFinalJumpCamera(Shared::ICameraController& cameras) = 0;
    virtual void ActivateFailCamera(Shared::ICameraController& cameras) = 0;

protected:
    ~IZiruvAridiEngine() = default;
};
}
