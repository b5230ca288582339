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
// The racers that have reached the goal, in the order in which they started the final jump. Shared, because the result
// screen may exist longer than the scene.
using Finishers = std::shared_ptr<const ReactiveList<Ref<Slider>>>;

enum class ZiruvAridiEngineRaceResult
{
    PlayerFinished = 0,
    PlayerFailed = 1,
};

struct RaceSetup
{
    int World = 0;
    int Level = 0;                                // the index of the track within its world
    int LevelAttempts = 0;                        // the places of the stars depend on the level and on this number
    float DistancePerStar = 0;                    // no stars if 0 or less
    ReadOnlyProperty<float> GliderDuration{0.0f}; // seconds
};

struct RaceResult
{
    ZiruvAridiEngineRaceResult Outcome = ZiruvAridiEngineRaceResult::PlayerFailed;
    TimeSpan Duration{};
    double FlyRatio = 0; // share of the duration that the player spent in the air
};

// All events are about the player's racer.
struct RaceEvents
{
    Event<> PlayerSliderStartedSliding;                       // raised at the start and at each landing
    Event<ReadOnlyProperty<float>> PlayerSliderStartedFlying; // with the seconds that the glider has left
    Event<> PlayerSliderApproachFinalJump;
    Event<> PlayerSliderStartedFinalJump;
    Event<> LightHapticFeedback;
    Event<> MediumHapticFeedback;
    Event<> HeavyHapticFeedback;
    Event<> StarCollectedAction;
};

// One race, as the controller uses it. `InitialSetup`, `SetupHats`, `ReadyForRace` and `Race` are each called once, in
// this order.
class IZiruvAridiEngine
{
public:
    virtual int GetTotalWorldCount() const = 0;
    virtual Task<bool> HasTrack(int world, int level, CancellationToken ct) const = 0;

    virtual Task<> InitialSetup(RaceSetup setup, CancellationToken ct) = 0;
    // Gives each rival a random hat from the list. The player's own hat comes with the avatar.
    virtual Task<> SetupHats(std::vector<HatConfig> possibleHatsForOpponents, CancellationToken ct) = 0;
    // Lets all racers jump into the chute, and opens the fog.
    virtual void ReadyForRace() = 0;
    // Returns when the player has crashed, or has come up in the pool after the final jump. The rivals go on, and ranks
    // are updated, until `ct` is cancelled. If the scene has no racer for the player, the race is lost at once.
    virtual Task<RaceResult> Race(ReadOnlyProperty<float> swipeInputChange, CancellationToken ct) = 0;
    virtual void BoostUsed(BoostType boostType) = 0;

    virtual const RaceEvents& Events() const = 0;
    virtual const std::vector<Ref<Slider>>& Sliders() const = 0;
    virtual Finishers FinishedRacers() const = 0;
    // 0 before a world has been loaded.
    virtual int GetCurrentWorldTrackCount() const = 0;
    virtual Application::ICharacterVisuals& GetPlayerCharacterVisuals() const = 0;
    // The next four methods return 0 or nothing if the scene has no racer for the player.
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
