#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Games/ZiruvAridi/Scripts/Race/IZiruvAridiEngine.h"

#include <string>
#include <vector>

namespace Corvalenta
{
struct AudioClip;
class Button;
class Image;
class ParticleEmitter;
class Text;
class UIGroup;
}

namespace Corvalenta::Application
{
class HapticsGeneratorBehaviour;
class SoundGeneratorBehaviour;
}

namespace Corvalenta::ZiruvAridi
{
// A racer's row in the results, with a random flag and face.
class ResultBehavior final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // The node from which the racer's stars start to fly.
    Node& PlacementParent() const { return *_firstPlace->Parent(); }
    void SetName(const std::string& name);
    void SetKillCount(int killCount);
    // `placement` is 0 for the winner.
    void SetPodiumPlacementIndex(int placement);

private:
    std::vector<Template<Node>> _flags;
    std::vector<std::string> _characterIcons;
    Ref<Node> _flagImage;
    Ref<Text> _racerName;
    Ref<Image> _characterImage;
    Ref<Text> _killCount;
    Ref<UIGroup> _canvasGroup;
    Ref<Node> _firstPlace;
    Ref<Node> _secondPlace;
    Ref<Node> _thirdPlace;
    Ref<Node> _otherPlace;
    Ref<Text> _placementText;
};

class ResultsUIHandle final : public Application::UIHandle
{
public:
    enum class ResultType
    {
        Skipped = 0,
        WatchAd = 1,
    };

    ResultsUIHandle(Finishers finishedRacers, int starsCollected, int currentWorld, int currentWorldTrack,
                    int currentWorldTrackCount, ReadOnlyProperty<bool> adLoaded)
        : FinishedRacers(std::move(finishedRacers)),
          StarsCollectedReward(starsCollected),
          CurrentWorld(currentWorld),
          CurrentWorldTrack(currentWorldTrack),
          CurrentWorldTrackCount(currentWorldTrackCount),
          ADLoaded(std::move(adLoaded))
    {
    }

    std::string_view AddressableKey() const override { return "ZiruvAridi/ResultsUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const Finishers FinishedRacers; // may still grow while the screen is open
    const int StarsCollectedReward; // the stars that the player can double
    // World and track of the race that has just ended, both counted from 0.
    const int CurrentWorld;
    const int CurrentWorldTrack;
    const int CurrentWorldTrackCount;
    const ReadOnlyProperty<bool> ADLoaded;
    // The player's choice. The caller has to show the advertisement.
    ResultType Result = ResultType::Skipped;
};

class ResultsUIRoot final : public Application::UIRoot<ResultsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Task<> ShowTitle(CancellationToken ct);
    Task<> ShowPlacements(CancellationToken ct);
    // With `isFelt`, a sound is played and the device vibrates when the row appears.
    Task<> AddRow(int index, Ref<Slider> racer, bool isFelt, CancellationToken ct);
    Task<> FlyStars(Ref<Node> source, int count, CancellationToken ct);
    Task<> ShowWorldProgress(CancellationToken ct);
    void ShowDoubleRewardsEffect();
    float WorldShare(int tracksDone) const;
    bool IsWorthDoubling() const;

    Template<ResultBehavior> _resultPrefab;
    Template<ResultBehavior> _resultPlayerPrefab;
    Ref<Node> _resultsParent;
    Ref<Node> _starIcon;
    Ref<Node> _flyingStarsParent; // above everything else on the screen
    Ref<Button> _continueButton;
    Ref<Button> _continueButtonWithAds;
    Ref<Button> _doubleRewardsButton;
    Ref<UIGroup> _bottomButtonsCanvasGroup;
    Ref<UIGroup> _canvasGroup;
    Ref<Text> _titleText;
    std::string _title;
    float _typeSpeed = 20; // letters per second
    // From one row to the next: after each row of the podium, and after all others.
    int _waitForPodiumPlacesInMs = 350;
    int _waitForAllPlacesInMs = 125;
    Ref<Text> _scoreText;
    std::vector<std::string> _worldIcons; // repeated if there are more worlds than icons
    Ref<Image> _currentWorldIcon;
    Ref<Image> _nextWorldIcon;
    Ref<Image> _worldSlider;
    Ref<ParticleEmitter> _nextWorldParticles;
    Ref<Node> _bottomButtonsWithAds;
    Ref<Node> _bottomButtonsWithoutAds;
    Ref<UIGroup> _continueButtonWithAdsCanvasGroup;
    Ref<Application::HapticsGeneratorBehaviour> _hapticsGeneratorBehaviour;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _victorySound;
    Asset<AudioClip> _resultAppearSound;
    Asset<AudioClip> _newWorldAchievedClip;
};
}
