/*
 * Joins a race's caller to its racers. Setup, swipe input and camera requests come in through
 * IZiruvAridiEngine, sliders report back through Slider::ICallbacks, and the state of the race
 * leaves as events, lists and read-only properties. Ranks also act on the race itself, because
 * NPCSliderNavigator turns a rival's rank behind the player into extra speed.
 */
#pragma once

#include "Engine/Scene/Component.h"
#include "Games/ZiruvAridi/Scripts/Configs/SlideConfigs.h"
#include "Games/ZiruvAridi/Scripts/Race/IZiruvAridiEngine.h"
#include "Games/ZiruvAridi/Scripts/Racers/Navigators.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"

namespace Corvalenta
{
class BoxCollider;
class VirtualCamera;
}

namespace Corvalenta::ZiruvAridi
{
class SlideObject;

// Belongs on the root of the scene. Builds one race, starts its racers, and ranks them. Independent of the shell.
class ZiruvAridiEngine final : public Component, public IZiruvAridiEngine, public Slider::ICallbacks
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnDestroyed() override;

    int GetTotalWorldCount() const override { return static_cast<int>(_worlds.size()); }
    Task<bool> HasTrack(int world, int level, CancellationToken ct) const override;

    Task<> InitialSetup(RaceSetup setup, CancellationToken ct) override;
    // Slider::SetupHat() hangs the hat below the character's "Prop Slot" node. A character without
    // that node stays bareheaded, with no error.
    Task<> SetupHats(std::vector<HatConfig> possibleHatsForOpponents, CancellationToken ct) override;
    void ReadyForRace() override;
    Task<RaceResult> Race(ReadOnlyProperty<float> swipeInputChange, CancellationToken ct) override;
    void BoostUsed(BoostType boostType) override;

    const RaceEvents& Events() const override { return _events; }
    const std::vector<Ref<Slider>>& Sliders() const override { return _sliders; }
    Finishers FinishedRacers() const override { return _finishedRacers; }
    int GetCurrentWorldTrackCount() const override;
    // Dereferences the ref unchecked, so it must be set before the first call.
    Application::ICharacterVisuals& GetPlayerCharacterVisuals() const override { return *_playerCharacterVisuals; }
    ReadOnlyProperty<int> CurrentPlayerRank() const override;
    ReadOnlyProperty<int> CurrentPlayerKillCount() const override;
    ReadOnlyProperty<float> PlayerSpeed() const override;
    std::optional<ReadOnlyProperty<double>> CurrentPlayerProgress() const override;

    void ActivateCountdownCamera(Shared::ICameraController& cameras) override;
    void ActivateSlidingCamera(Shared::ICameraController& cameras) override;
    void ActivateFlyingCamera(Shared::ICameraController& cameras) override;
    void ActivateFinalJumpCamera(Shared::ICameraController& cameras) override;
    void ActivateFailCamera(Shared::ICameraController& cameras) override;

private:
    void OnStartedSliding(Slider& slider) override;
    void OnStartedFlying(Slider& slider, const ReadOnlyProperty<float>& gliderDuration) override;
    Landing OnSliderStartedFinalJump(Slider& slider) override;
    void OnSliderApproachFinalJump(Slider& slider) override;
    // Slider::Vibrate() calls this for the player's slider alone, so rivals' collisions need no
    // filter here.
    void PlayHapticsFeedback(HapticStrength strength) override;
    void StarCollected() override { _events.StarCollectedAction.Raise(); }

    Asset<SlideWorldConfig> LoadWorld(int world) const;
    Task<> SetupWorld(int world, CancellationToken ct);
    Task<> SetupTrack(int level, CancellationToken ct);
    // Needs the track's spline, because Slider::Setup() projects each racer onto it and teleports
    // him there.
    void SetupSliders(const ReadOnlyProperty<float>& gliderDuration);
    void CreateCollectableStars(const RaceSetup& setup);

    void StartRival(Slider& rival, const CancellationToken& ct);
    Task<> ContinuouslyUpdateSliderRanks(CancellationToken ct);
    // A rival's change of rank draws a new random catch-up speed. At rank 5 with the player at 3,
    // it is 2^1.15, about 2.2, times 1 to 5, reached over five seconds.
    void UpdateSliderRanks();
    void TeleportFurtherAwaySlidersBehindPlayer();

    std::vector<AssetKey<SlideWorldConfig>> _worlds;
    Ref<VirtualCamera> _countdownCamera;
    Ref<VirtualCamera> _slidingCamera;
    Ref<VirtualCamera> _flyingCamera;
    Ref<VirtualCamera> _finalJumpCamera;
    Ref<VirtualCamera> _failCamera;
    Ref<BoxCollider> _endCollider; // racers land at random places inside of this box after the final jump
    Color _waterFogColor{0, 0, 1, 1};
    Ref<Node> _startAreaContent;
    Template<SlideObject> _collectableStarGroupPrefab;
    Ref<Application::ICharacterVisuals> _playerCharacterVisuals;
    std::vector<std::string> _opponentNames;

    RaceEvents _events;
    Asset<SlideWorldConfig> _currentWorldConfig;
    Ref<SlideWorld> _currentWorldInstance;
    Ref<SlideTrack> _slideTrackInstance;
    Ref<Spline> _ziruvAridiSpline;
    std::vector<Ref<Slider>> _sliders;
    Ref<Slider> _playerSlider;
    // Exists from construction, so FinishedRacers() has a list to hand out before anyone finishes.
    std::shared_ptr<ReactiveList<Ref<Slider>>> _finishedRacers = std::make_shared<ReactiveList<Ref<Slider>>>();
    // Its one-second speed buildup starts in the constructor, so creating it long before the start
    // would use that up.
    Owned<PlayerSliderNavigator> _playerNavigator;
    // Each constructor reads the rival's rank once for his starting boost, so ranks must be set
    // first: rank 8 gets 0, rank 1 gets (8 - 1) * 5 = 35 units per second, fading over ten
    // seconds.
    std::vector<Owned<NPCSliderNavigator>> _rivalNavigators;
};
}
