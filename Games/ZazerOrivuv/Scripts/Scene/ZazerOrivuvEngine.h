#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZazerOrivuv/Scripts/Ball/BallBehaviour.h"
#include "Games/ZazerOrivuv/Scripts/Scene/IZazerOrivuvEngine.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class Camera;
}

namespace Corvalenta::ZazerOrivuv
{
// Sets up a level, reports what the ball does, and shows a boost by the colors of the stack and the camera's field of
// view.
class ZazerOrivuvEngine final : public Component, public IZazerOrivuvEngine, public IBallBounceCallbacks
{
public:
    void Fields(FieldVisitor& visit) override;

    void InitialSetup(int level, const ReadOnlyProperty<Shared::PressStatus>& pressStatus) override;
    Task<bool> Gameplay(CancellationToken ct) override;
    void ContinueGame() override;

    const ReadOnlyProperty<int>& LevelProgress() const override { return _levelProgress; }
    const ReadOnlyProperty<bool>& IsBoostActivationTimerVisible() const override
    {
        return _isBoostActivationTimerVisible;
    }
    const ReadOnlyProperty<bool>& IsBoostActive() const override { return _isBoostTimerVisible; }
    const ReadOnlyProperty<float>& BoostActivationTimerAmount() const override { return _boostActivationTimerAmount; }
    const ReadOnlyProperty<float>& BoostTimerAmount() const override { return _boostTimerAmount; }
    int GetStackHeight() const override { return _stackHeight; }
    const ZazerOrivuvRewardsConfig& RewardsConfig() const override;
    Application::ICharacterVisuals& CharacterVisuals() const override;
    const Event<>& OnBoostStarted() const override { return _boostStarted; }
    const Event<>& OnBoostEnded() const override { return _boostEnded; }
    const Event<>& OnBlockBroken() const override { return _blockBroken; }
    const Event<Asset<AudioClip>>& PlaySoundEvent() const override { return _playSound; }

    // The methods from here on are called by the ball.
    void OnBounce() override { _playSound.Raise(_ballThumpSound); }
    void FinishGame(bool won) { _gameWon = won; }
    void UpdateLevelProgress();
    void UpdateBoostActivationTime(bool isVisible, float amount);
    void UpdateBoostTimer(bool isVisible, float amount);
    void BoostStarted() { _boostStarted.Raise(); }

private:
    void ShowBackground(int level);
    void ShowBoost(bool isBoosting);
    void FlashHardSegments();
    Tween HardColorTo(Color color, double seconds);
    void PunchRings();

    std::vector<Ref<Node>> _backgrounds;
    Ref<Stack> _stack;
    Ref<BallBehaviour> _ball;
    Ref<PlayerCharacterVisuals> _player;
    int _startStackHeight = 30; // rings of a generated stack, before two are added for each level
    int _maxStackHeight = 50;
    float _warningTime = 0.5f; // how long the hard segments blink before the end of a boost
    Asset<ZazerOrivuvRewardsConfig> _config;
    Asset<AudioClip> _ballThumpSound;
    Color _hardSegmentColor = Color::Black;
    Ref<Camera> _camera;
    float _defaultFov = 60; // degrees; `InitialSetup` takes it from the camera
    float _boostFov = 65;   // degrees

    std::optional<bool> _gameWon;
    int _stackHeight = 0;
    Property<int> _levelProgress;
    Property<bool> _isBoostActivationTimerVisible;
    Property<bool> _isBoostTimerVisible;
    Property<float> _boostActivationTimerAmount;
    Property<float> _boostTimerAmount;
    Event<> _boostStarted;
    Event<> _boostEnded;
    Event<> _blockBroken;
    Event<Asset<AudioClip>> _playSound;
    Color _darkenedSegmentColor; // from `Stack::RingMaterial`; hard segments flash in it during a boost
    Tween _segmentTween;         // the last ring's punch, while a wave of them runs down the stack
    TweenSlot _segmentColorTween;
    TweenSlot _fovTween;
};
}
