/*
 * Presents the end of a race as a fixed sequence: title, a row per finisher, progress through the
 * world, then the buttons. `Init` sets the state before the animation, and `Idle` awaits the steps
 * one after another. Rows are filled while hidden and shown after a delay that grows with their
 * place; racers who finish later are added through a subscription. The player's choice goes back
 * through `Handle().Result`, written after the click, and no reward is granted here.
 */
#include "Games/ZiruvAridi/Scripts/UI/ResultsUI.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/Haptics/HapticsGeneratorBehaviour.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"
#include "Games/ZiruvAridi/Scripts/UI/NameTagUI.h"

#include <algorithm>
#include <array>

namespace Corvalenta::ZiruvAridi
{
namespace
{
// Also the index of the look for all other places, and the number of stars that fly for the
// winner.
constexpr int PodiumPlaces = 3;
constexpr int MostRivalKills = 4; // rivals' numbers are made up, because only the player can knock others out
constexpr int FewestStarsToDouble = 3;
// How the icon of the next world and the button for the double reward swing.
constexpr int Vibration = 1;
constexpr float Elasticity = 0.2f;
}

COMPONENT(ResultBehavior, Component, _flags, _characterIcons, _flagImage, _racerName, _characterImage, _killCount,
          _canvasGroup, _firstPlace, _secondPlace, _thirdPlace, _otherPlace, _placementText)

void ResultBehavior::OnEnabled()
{
    if (!_flags.empty())
    {
        Application::ShowPicture(*_flagImage, GetRandom().Pick(_flags));
    }
    if (!_characterIcons.empty())
    {
        _characterImage->SetIcon(GetRandom().Pick(_characterIcons));
    }
    FadeTo(*_canvasGroup, 1, 0.5);
    PunchScale(*this, Vector3{1}, 0.5, /*vibration=*/5, /*elasticity=*/0.5f);
}

void ResultBehavior::OnDisabled()
{
    KillTweens(*this);
}

void ResultBehavior::SetName(const std::string& name)
{
    _racerName->Set(name);
}

void ResultBehavior::SetKillCount(int killCount)
{
    _killCount->Set(killCount);
}

// Switches one badge on and none off, so call it once per row. Index 1 gives the second badge,
// scale 1.05 and "2nd". Index 5 is clamped to 3, which gives the common badge and scale 0.9, while
// the text still says "6th".
void ResultBehavior::SetPodiumPlacementIndex(int placement)
{
    const std::array<std::pair<Node*, float>, PodiumPlaces + 1> looks{
        {{_firstPlace.Get(), 1.1f}, {_secondPlace.Get(), 1.05f}, {_thirdPlace.Get(), 1.0f}, {_otherPlace.Get(), 0.9f}}};
    const auto [badge, scale] = looks[static_cast<std::size_t>(std::clamp(placement, 0, PodiumPlaces))];
    badge->SetActive(true);
    GetNode().SetLocalScale(scale);
    _placementText->Set(PlacementText(placement + 1));
}

COMPONENT(ResultsUIRoot, UIRoot, _resultPrefab, _resultPlayerPrefab, _resultsParent, _starIcon, _flyingStarsParent,
          _continueButton, _continueButtonWithAds, _doubleRewardsButton, _bottomButtonsCanvasGroup, _canvasGroup,
          _titleText, _title, _typeSpeed, _waitForPodiumPlacesInMs, _waitForAllPlacesInMs, _scoreText, _worldIcons,
          _currentWorldIcon, _nextWorldIcon, _worldSlider, _nextWorldParticles, _bottomButtonsWithAds,
          _bottomButtonsWithoutAds, _continueButtonWithAdsCanvasGroup, _hapticsGeneratorBehaviour, _soundGenerator,
          _victorySound, _resultAppearSound, _newWorldAchievedClip)

void ResultsUIRoot::Init()
{
    // This button takes no touches before it can be seen. Otherwise a tap beside the button for the double reward would
    // give that reward up.
    _continueButtonWithAdsCanvasGroup->SetOpacity(0);
    _continueButtonWithAdsCanvasGroup->SetInteractable(false);
    _bottomButtonsWithAds->SetActive(Handle().ADLoaded);
    _bottomButtonsWithoutAds->SetActive(!Handle().ADLoaded.Get());
    _bottomButtonsCanvasGroup->SetOpacity(0);
    // Clicks on the buttons have no effect yet, so they must not play a sound either.
    _bottomButtonsCanvasGroup->SetInteractable(false);
    // Shows the progress before this race. `ShowWorldProgress` then fills the bar up to the new
    // value.
    _worldSlider->SetFill(WorldShare(Handle().CurrentWorldTrack));
    _doubleRewardsButton->GetNode().SetActive(IsWorthDoubling());
    _titleText->Set("");
    _scoreText->Set("0");
    if (!_worldIcons.empty())
    {
        // The remainder makes the icons start over: with 3 icons, world 2 shows the last one, and
        // the first as the next.
        const auto world = static_cast<std::size_t>(Handle().CurrentWorld);
        _currentWorldIcon->SetIcon(_worldIcons[world % _worldIcons.size()]);
        _nextWorldIcon->SetIcon(_worldIcons[(world + 1) % _worldIcons.size()]);
    }
}

Task<> ResultsUIRoot::Show(CancellationToken ct)
{
    _soundGenerator->Play(_victorySound);
    return {};
}

Task<> ResultsUIRoot::Idle(CancellationToken ct)
{
    co_await ShowTitle(ct);
    co_await ShowPlacements(ct);
    co_await ShowWorldProgress(ct);
    co_await FadeTo(*_bottomButtonsCanvasGroup, 1, 0.25);
    _bottomButtonsCanvasGroup->SetInteractable(true);
    ShowDoubleRewardsEffect();
    // All three buttons end the wait, but only the one for the double reward asks for the
    // advertisement. Both continue buttons give `Skipped`.
    const bool wantsAd =
        co_await FirstClick(_continueButton, _doubleRewardsButton, _continueButtonWithAds) == _doubleRewardsButton;
    Handle().Result = wantsAd ? ResultsUIHandle::ResultType::WatchAd : ResultsUIHandle::ResultType::Skipped;
}

Task<> ResultsUIRoot::ShowTitle(CancellationToken ct)
{
    Sequence title(*this);
    title.Append(FadeTo(*_canvasGroup, 1, 0.2))
        .Join(TypeText(*_titleText, _title, static_cast<double>(_title.size()) / _typeSpeed));
    co_await title;
}

Task<> ResultsUIRoot::ShowPlacements(CancellationToken ct)
{
    // Uses a racer's index in this list as the rank, because `CurrentRank` is updated a moment later.
    const auto& finishers = *Handle().FinishedRacers;
    constexpr bool isFelt = true;
    // Subscribes before the loop, so that a racer who finishes while the rows are appearing still
    // gets a row, but silently. Such a row may come after this step has ended, so it depends on
    // the life of the screen and not on `ct`.
    finishers.Added.Subscribe(this, [this](int index, const Ref<Slider>& racer)
                              { AddRow(index, racer, !isFelt, DestructionToken()).Forget(); });
    std::vector<Task<>> rows;
    for (int index = 0; index < finishers.Count().Get(); ++index)
    {
        rows.push_back(AddRow(index, finishers[index], isFelt, ct));
    }
    // The rows wait side by side, each with its own delay, so this takes as long as the slowest
    // row and not the sum.
    co_await WhenAll(std::move(rows));
    co_await Delay(0.5);
}

Task<> ResultsUIRoot::AddRow(int index, Ref<Slider> racer, bool isFelt, CancellationToken ct)
{
    // An empty reference gets no row, but its index stays used, so the ranks after it do not move
    // up.
    if (!racer)
    {
        co_return;
    }
    const bool isPlayer = racer->IsPlayer();
    ResultBehavior& row = (isPlayer ? _resultPlayerPrefab : _resultPrefab).Instantiate(*_resultsParent);
    row.GetNode().SetActive(false);
    row.SetName(racer->DisplayName());
    row.SetKillCount(isPlayer ? racer->KillCount().Get() : GetRandom().IntInclusive(0, MostRivalKills));
    row.SetPodiumPlacementIndex(index);

    const int podiumWait = _waitForPodiumPlacesInMs - _waitForAllPlacesInMs;
    // With the defaults of 350 and 125, `podiumWait` is 225. Rows 0 to 3 appear after 0, 350, 700
    // and 1050 ms, and row 4 after 675 + 500 = 1175 ms.
    co_await Delay((std::min(index, PodiumPlaces) * podiumWait + index * _waitForAllPlacesInMs) / 1000.0);
    if (isPlayer)
    {
        // Gives 3, 2 and 1 for the podium and 0 or less for the others. `FlyStars` must run even
        // then, because it also counts up the score.
        const int starsForPlace = PodiumPlaces - index;
        FlyStars(row.PlacementParent(), starsForPlace, ct).Forget();
    }
    row.GetNode().SetActive(true);
    if (isFelt)
    {
        _hapticsGeneratorBehaviour->LightFeedback();
        _soundGenerator->Play(_resultAppearSound);
    }
}

Task<> ResultsUIRoot::FlyStars(Ref<Node> source, int count, CancellationToken ct)
{
    co_await Delay(1.2);
    for (int i = 0; i < count; ++i)
    {
        Node& star = Template<Node>(*_starIcon).Instantiate(*_flyingStarsParent);
        star.SetLocalScale(0);
        // Each star waits at scale 0 for 0.1 seconds longer than the one before, flies to the star
        // icon in 1 second and is then destroyed.
        Sequence(star)
            .AppendInterval(0.2 + 0.1 * i)
            .AppendCall([&star] { star.SetLocalScale(1); })
            .Append(MoveTo(star, _starIcon->Position(), 1).From(source->Position()).Eased(Ease::InBack))
            .AppendCall([&star] { Destroy(star); });
    }
    CountTo(*_scoreText, 0, Handle().StarsCollectedReward, 1);
}

Task<> ResultsUIRoot::ShowWorldProgress(CancellationToken ct)
{
    // The track counts from 0, so 1 is added for the race just finished. In a world of 5, track 2
    // moves the bar from 0.4 to 0.6, and track 4 fills it and sets off the effects below.
    const float share = WorldShare(Handle().CurrentWorldTrack + 1);
    co_await FillTo(*_worldSlider, share, 2).Eased(Ease::OutSine);
    if (share >= 1)
    {
        _nextWorldParticles->Emit(100);
        _soundGenerator->Play(_newWorldAchievedClip);
        co_await PunchScale(*_nextWorldIcon, {0.2f, -0.2f, 0.2f}, 0.5, Vibration, Elasticity).Eased(Ease::InOutQuad);
    }
}

void ResultsUIRoot::ShowDoubleRewardsEffect()
{
    // The continue button becomes usable after 0.25 + 0.5 = 0.75 seconds, or after 0.25 if there
    // are too few stars to double, and then fades in.
    Sequence(*this)
        .Append(
            PunchScale(*_doubleRewardsButton, {0.1f, -0.1f, 0.1f}, 0.25, Vibration, Elasticity).Eased(Ease::OutQuad))
        .AppendInterval(IsWorthDoubling() ? 0.5 : 0)
        .AppendCall([this] { _continueButtonWithAdsCanvasGroup->SetInteractable(true); })
        .Append(FadeTo(*_continueButtonWithAdsCanvasGroup, 1, 0.25));
}

float ResultsUIRoot::WorldShare(int tracksDone) const
{
    // The divisor is at least 1, so a track count of 0 does not divide by zero.
    return static_cast<float>(tracksDone) / static_cast<float>(std::max(Handle().CurrentWorldTrackCount, 1));
}

bool ResultsUIRoot::IsWorthDoubling() const
{
    return Handle().StarsCollectedReward >= FewestStarsToDouble;
}
}
