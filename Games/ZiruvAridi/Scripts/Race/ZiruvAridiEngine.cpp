/*
 * Builds a race from its world and track, runs the player and the rivals on it, and reports the
 * result. Set-up fills `_ziruvAridiSpline`, `_slideTrackInstance`, `_sliders` and `_playerSlider`,
 * on which everything later relies. During the race, racers call back into this component, which
 * passes the player's moments on as events and notes the order of the finishers. A loop beside the
 * race derives the ranks from that order and from the racers' progress. World, track and player
 * may be absent, so most steps test for them first.
 */
#include "Games/ZiruvAridi/Scripts/Race/ZiruvAridiEngine.h"

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/IsolatedLayer.h"
#include "Engine/Random/Random.h"
#include "Engine/Random/SubtractiveRandom.h"
#include "Engine/Tasks/Flows.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideObjects.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideTrack.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideWorld.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Utils/Scene/Nodes.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr double RankingInterval = 0.1; // seconds
// Rivals that are more than `FarthestPull` units behind the player are moved to a random distance between these two.
constexpr float NearestPull = 40;
constexpr float FarthestPull = 110;

// The layer of everything that a flying character can crash into. It collides only with itself, so nothing else reacts
// to these colliders.
constexpr int CrashLayer = 20;
}

COMPONENT(ZiruvAridiEngine, Component, _worlds, _countdownCamera, _slidingCamera, _flyingCamera, _finalJumpCamera,
          _failCamera, _endCollider, _waterFogColor, _startAreaContent, _collectableStarGroupPrefab,
          _playerCharacterVisuals, _opponentNames)

void ZiruvAridiEngine::OnCreated()
{
    // This setting belongs to the layer and not to this component, so `OnDestroyed` has to take it
    // back.
    SetLayerIsolated(CrashLayer, CrashLayer, true);
}

void ZiruvAridiEngine::OnDestroyed()
{
    SetLayerIsolated(CrashLayer, CrashLayer, false);
    // The navigators listen to swipes and ranks, and have to stop now. A flow that is still ending may keep this
    // component's memory, and so delay its destructor.
    _playerNavigator.Reset();
    _rivalNavigators.clear();
}

// ---- Set-up ----

Asset<SlideWorldConfig> ZiruvAridiEngine::LoadWorld(int world) const
{
    // An index outside the list gives an empty asset, which callers treat as a world that does not
    // exist.
    return world >= 0 && world < GetTotalWorldCount() ? _worlds[static_cast<std::size_t>(world)].Load()
                                                      : Asset<SlideWorldConfig>{};
}

Task<bool> ZiruvAridiEngine::HasTrack(int world, int level, CancellationToken ct) const
{
    const Asset<SlideWorldConfig> config = co_await LoadWorld(world);
    co_return (config && level >= 0 && level < config->TrackCount());
}

int ZiruvAridiEngine::GetCurrentWorldTrackCount() const
{
    return _currentWorldConfig ? _currentWorldConfig->TrackCount() : 0;
}

Task<> ZiruvAridiEngine::InitialSetup(RaceSetup setup, CancellationToken ct)
{
    // Each step needs the one before: the track comes from the world's config, the racers need the
    // track's spline, and the stars need both the spline and the track instance.
    co_await SetupWorld(setup.World, ct);
    co_await SetupTrack(setup.Level, ct);
    SetupSliders(setup.GliderDuration);
    CreateCollectableStars(setup);
}

Task<> ZiruvAridiEngine::SetupWorld(int world, CancellationToken ct)
{
    _currentWorldConfig = co_await LoadWorld(world);
    if (_currentWorldConfig && _currentWorldConfig->SlideWorldPrefab())
    {
        _currentWorldInstance = _currentWorldConfig->SlideWorldPrefab().Instantiate(GetNode());
        // This fog stays until `ReadyForRace` opens it.
        _currentWorldInstance->ApplyStartFog();
    }
}

Task<> ZiruvAridiEngine::SetupTrack(int level, CancellationToken ct)
{
    if (!_currentWorldConfig)
    {
        co_return;
    }
    const Asset<SlideTrackConfig> config = co_await _currentWorldConfig->LoadTrack(level);
    // Leaving here keeps the spline empty. Later steps then do without stars and without moving
    // rivals forward.
    if (!config || !config->SlideTrackPrefab())
    {
        co_return;
    }
    _slideTrackInstance = config->SlideTrackPrefab().Instantiate(GetNode());
    // The local handle ends with this coroutine, but the instance still needs the config's
    // content. The world's config needs no such step, because a member holds it.
    config.KeepFor(*_slideTrackInstance);
    _ziruvAridiSpline = _slideTrackInstance->SlideSpline();
    const Pose start = _slideTrackInstance->StartArea();
    _startAreaContent->SetWorldPose(start);
    if (_currentWorldInstance)
    {
        _currentWorldInstance->StartArea().SetWorldPose(start);
        _currentWorldInstance->Surround(*_ziruvAridiSpline);
    }
}

void ZiruvAridiEngine::SetupSliders(const ReadOnlyProperty<float>& gliderDuration)
{
    std::vector<std::string> names = _opponentNames;
    // Shuffles a copy, so the configured list keeps its order. Each name is given once, and rivals
    // beyond the end of the list are called "Opponent".
    GetRandom().Shuffle(names);
    auto name = names.begin();
    for (Slider* const slider : GetNode().GetAllBelow<Slider>(Search::Active))
    {
        slider->Setup(_ziruvAridiSpline.Get(), gliderDuration);
        if (slider->IsPlayer())
        {
            _playerSlider = slider;
            slider->SetDisplayName("Me");
        }
        else
        {
            slider->SetupRandomVisuals();
            slider->SetDisplayName(name != names.end() ? *name++ : "Opponent");
        }
        slider->SetupCallbacks(this);
        _sliders.emplace_back(slider);
    }
}

void ZiruvAridiEngine::CreateCollectableStars(const RaceSetup& setup)
{
    if (!_ziruvAridiSpline)
    {
        LogError("No collectable stars can be created, because no spline was found.");
        return;
    }
    // Rounded up: a track of 1000 units with 300 per star gets 4 groups. The seed below makes
    // their places repeatable: attempt 2 at the track with index 3 uses 30002.
    const int count = setup.DistancePerStar > 0 ? CeilToInt(_ziruvAridiSpline->Length() / setup.DistancePerStar) : 0;
    // Each attempt at each track of a world has a seed of its own.
    SubtractiveRandom places{Utils::AddSaturated(setup.LevelAttempts, setup.Level * 10000)};
    for (int i = 0; i < count; ++i)
    {
        SlideObject& group = _collectableStarGroupPrefab.Instantiate(_slideTrackInstance->SlideObjects());
        group.MyTrack = _slideTrackInstance;
        // Maps 0 to 1 onto 0.05 to 1, so a draw of 0.5 gives 0.525.
        group.SlidePositionPercent = places.Unit() * 0.95 + 0.05; // none near the start
        // Nobody awaits this task, so it gets the token of this component's destruction to end
        // with it.
        group.SetToPercentFrameDelayed(DestructionToken()).Forget();
    }
}

Task<> ZiruvAridiEngine::SetupHats(std::vector<HatConfig> possibleHatsForOpponents, CancellationToken ct)
{
    std::vector<Task<>> hats;
    for (const Ref<Slider>& slider : _sliders)
    {
        // Nothing can be picked from an empty list, so the rivals then stay without hats. Picks
        // are independent, and two rivals may wear the same one.
        if (slider != _playerSlider && !possibleHatsForOpponents.empty())
        {
            hats.push_back(slider->SetupHat(GetRandom().Pick(possibleHatsForOpponents), ct));
        }
    }
    // The hats are collected first and awaited together, so that one slow load does not hold up
    // the start of the next.
    co_await WhenAll(std::move(hats));
}

// ---- The race ----

void ZiruvAridiEngine::ReadyForRace()
{
    for (const Ref<Slider>& slider : _sliders)
    {
        slider->JumpToTrack();
    }
    if (_currentWorldInstance)
    {
        _currentWorldInstance->OpenFog().Forget();
    }
}

Task<RaceResult> ZiruvAridiEngine::Race(ReadOnlyProperty<float> swipeInputChange, CancellationToken ct)
{
    // Ranks must be set before the rivals start, because their navigators are created with their
    // own rank and the player's.
    UpdateSliderRanks();
    _playerNavigator = MakeOwned<PlayerSliderNavigator>(swipeInputChange);
    std::optional<Task<Slider::RaceEnd>> playersRace;
    if (_playerSlider)
    {
        playersRace = _playerSlider->RaceUntilEnd(*_playerNavigator, ct);
        // The navigator is the owner of this subscription, so swipes stop reaching the racer when
        // `OnDestroyed` resets it.
        swipeInputChange.OnChange(&*_playerNavigator, [this] { _playerSlider->MoveAsideInStep(*_playerNavigator); });
    }
    for (const Ref<Slider>& slider : _sliders)
    {
        if (slider != _playerSlider)
        {
            StartRival(*slider, ct);
        }
    }
    // Not awaited, because the ranks must go on changing after this method has returned the
    // player's result.
    ContinuouslyUpdateSliderRanks(ct).Forget();
    if (!playersRace)
    {
        // A default result is a failure with no duration.
        co_return RaceResult{};
    }

    // Awaited only now, after the rivals have been started, so that all race at the same time.
    const Slider::RaceEnd end = co_await std::move(*playersRace);
    RaceResult result{.Duration = end.Duration, .FlyRatio = end.FlyRatio};
    if (end.Reason == Slider::RaceEndReason::ReachedGoal)
    {
        result.Outcome = ZiruvAridiEngineRaceResult::PlayerFinished;
        // Otherwise the player would wait long until the other racers appear in the list of results.
        TeleportFurtherAwaySlidersBehindPlayer();
    }
    co_return result;
}

void ZiruvAridiEngine::StartRival(Slider& rival, const CancellationToken& ct)
{
    // The list owns the navigator, because the rival's race goes on using it after this method has
    // returned.
    NPCSliderNavigator& navigator = *_rivalNavigators.emplace_back(MakeOwned<NPCSliderNavigator>(
        rival.RecommendedXPositionFromSlideObjectsAhead(), rival.CurrentRank(), CurrentPlayerRank(), GetRandom()));
    rival.RaceUntilEnd(navigator, ct).Forget();
    navigator.MoveToRandomSlidePosition();
}

Task<> ZiruvAridiEngine::ContinuouslyUpdateSliderRanks(CancellationToken ct)
{
    while (true)
    {
        UpdateSliderRanks();
        co_await Delay(RankingInterval);
    }
}

void ZiruvAridiEngine::UpdateSliderRanks()
{
    // A copy, because finishers are removed from it. If A has finished while B is at 0.6 and C at
    // 0.8, A gets rank 1, C rank 2 and B rank 3.
    std::vector<Ref<Slider>> racing = _sliders;
    int rank = 0;
    for (const Ref<Slider>& finisher : *_finishedRacers)
    {
        finisher->SetRank(++rank);
        std::erase(racing, finisher);
    }
    // Finishers are already gone from this list, so nobody can overtake them. The sort is stable:
    // racers with equal progress, as at the start, keep their order and do not swap ranks at each
    // update.
    std::ranges::stable_sort(racing, std::greater{},
                             [](const Ref<Slider>& slider) { return slider->CurrentRaceProgress(); });
    for (const Ref<Slider>& slider : racing)
    {
        slider->SetRank(++rank);
    }
}

void ZiruvAridiEngine::TeleportFurtherAwaySlidersBehindPlayer()
{
    if (!_playerSlider || !_ziruvAridiSpline)
    {
        return;
    }
    const double length = _ziruvAridiSpline->Length();
    const double player = _playerSlider->CurrentRaceProgress();
    for (const Ref<Slider>& slider : _sliders)
    {
        // Progress is a share of the track, so distances are divided by its length. On 2000 units
        // with the player at 0.5, rivals below 0.445 are moved to between 0.445 and 0.48. The new
        // place is never behind the old one, and the player cannot meet the condition.
        if (slider->CurrentRaceProgress() < player - FarthestPull / length)
        {
            slider->TeleportToRaceProgress(player - GetRandom().Float(NearestPull, FarthestPull) / length);
        }
    }
}

void ZiruvAridiEngine::BoostUsed(BoostType boostType)
{
    if (!_playerSlider)
    {
        LogError("The boost effect could not be applied for the player.");
    }
    else if (boostType == BoostType::SpeedBoost)
    {
        // The boost is as strong as a pad's effect, and lasts twice as long. It is forced, because it has been paid for
        // and must work even if such an effect is still running.
        _playerSlider->ForceSpeedUp(2, 1);
    }
}

// ---- What racers tell ----

void ZiruvAridiEngine::OnStartedSliding(Slider& slider)
{
    if (slider.IsPlayer())
    {
        _events.PlayerSliderStartedSliding.Raise();
        // Done at each landing too, so that a long flight does not leave the player without rivals
        // nearby.
        TeleportFurtherAwaySlidersBehindPlayer();
    }
}

void ZiruvAridiEngine::OnStartedFlying(Slider& slider, const ReadOnlyProperty<float>& gliderDuration)
{
    if (slider.IsPlayer())
    {
        _events.PlayerSliderStartedFlying.Raise(gliderDuration);
    }
}

void ZiruvAridiEngine::OnSliderApproachFinalJump(Slider& slider)
{
    if (slider.IsPlayer())
    {
        _events.PlayerSliderApproachFinalJump.Raise();
    }
}

Slider::ICallbacks::Landing ZiruvAridiEngine::OnSliderStartedFinalJump(Slider& slider)
{
    // The order of these calls decides the final ranks. The racer is added before the event is
    // raised, so its handlers already find the player among the finishers.
    _finishedRacers->Add(slider);
    // A random point for each racer spreads the landings over the pool.
    const Vector3 point = Utils::GetRandomPointInsideCollider(*_endCollider);
    if (slider.IsPlayer())
    {
        _events.PlayerSliderStartedFinalJump.Raise();
    }
    return {point, _waterFogColor};
}

void ZiruvAridiEngine::PlayHapticsFeedback(HapticStrength strength)
{
    // Each strength has its own event, so whoever plays the feedback needs no knowledge of the
    // racers. Unlike the callbacks above, this one is not told which racer it is about.
    switch (strength)
    {
    case HapticStrength::Light:
        return _events.LightHapticFeedback.Raise();
    case HapticStrength::Medium:
        return _events.MediumHapticFeedback.Raise();
    case HapticStrength::Heavy:
        return _events.HeavyHapticFeedback.Raise();
    }
}

// ---- The player's racer, and its cameras ----

ReadOnlyProperty<int> ZiruvAridiEngine::CurrentPlayerRank() const
{
    return _playerSlider ? _playerSlider->CurrentRank() : ReadOnlyProperty<int>{0};
}

ReadOnlyProperty<int> ZiruvAridiEngine::CurrentPlayerKillCount() const
{
    return _playerSlider ? _playerSlider->KillCount() : ReadOnlyProperty<int>{0};
}

ReadOnlyProperty<float> ZiruvAridiEngine::PlayerSpeed() const
{
    return _playerSlider ? _playerSlider->Speed() : ReadOnlyProperty<float>{0.0f};
}

std::optional<ReadOnlyProperty<double>> ZiruvAridiEngine::CurrentPlayerProgress() const
{
    // An empty result tells a missing racer apart from one that is still at 0.
    return _playerSlider ? std::optional{_playerSlider->RaceProgress()} : std::nullopt;
}

void ZiruvAridiEngine::ActivateCountdownCamera(Shared::ICameraController& cameras)
{
    cameras.ApplyCamera(*_countdownCamera);
}

void ZiruvAridiEngine::ActivateSlidingCamera(Shared::ICameraController& cameras)
{
    cameras.ApplyCamera(*_slidingCamera);
}

void ZiruvAridiEngine::ActivateFlyingCamera(Shared::ICameraController& cameras)
{
    // The target is known only after set-up, so it is assigned here, before the camera takes over.
    // Without a player the camera keeps the target it has.
    if (_playerSlider)
    {
        _flyingCamera->SetLookAt(&_playerSlider->Character());
        _flyingCamera->SetFollow(&_playerSlider->Character());
    }
    cameras.ApplyCamera(*_flyingCamera);
}

void ZiruvAridiEngine::ActivateFinalJumpCamera(Shared::ICameraController& cameras)
{
    cameras.ApplyCamera(*_finalJumpCamera);
    // The camera's own clip moves it, so it starts together with the switch to this camera.
    _finalJumpCamera->Get<ClipPlayer>()->Play();
}

void ZiruvAridiEngine::ActivateFailCamera(Shared::ICameraController& cameras)
{
    cameras.ApplyCamera(*_failCamera);
}
}
