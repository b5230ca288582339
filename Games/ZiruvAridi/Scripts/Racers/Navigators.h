#pragma once

#include "Engine/Core/Object.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::ZiruvAridi
{
// Steers the player's racer by swipes. The racer is fastest on the center line.
class PlayerSliderNavigator final : public Object, public Slider::INavigator
{
public:
    // In units per second.
    static constexpr float BASE_SPEED = 24;
    static constexpr float CENTER_LINE_SPEED_BOOST = 7;

    // `horizontalInputChange` has the finger's movements, as shares of `Screen::SwipeWidth`.
    explicit PlayerSliderNavigator(const ReadOnlyProperty<float>& horizontalInputChange);

    void ResetSlideXOffset(float initialValue) override { _currentSlideOffset = initialValue; }
    float GetTargetSlideXOffset() const override { return _currentSlideOffset; }
    void ResetFlightRotation(float initialValue) override { _currentSlideOffset = initialValue / DegreesPerUnit; }
    float GetTargetFlightRotation() const override { return _currentSlideOffset * DegreesPerUnit; }
    bool IsAllowedToFly() const override { return true; }
    float TargetSlidingSpeed() const override;

private:
    // How far a swipe turns a flying racer if it would move a sliding one aside by one unit.
    static constexpr float DegreesPerUnit = 10;

    float _currentSlideOffset = 0; // in flight, this value determines the heading instead
    float _startupSpeedFactor = 0;
    TweenSlot _startupTween;
};

// Steers a rival around obstacles. Rivals have additional speed at the start, and also the further they are behind the
// player.
class NPCSliderNavigator final : public Object, public Slider::INavigator
{
public:
    NPCSliderNavigator(const ReadOnlyProperty<float>& recommendedXPositionFromSlideObjectsAhead,
                       const ReadOnlyProperty<int>& currentRank, const ReadOnlyProperty<int>& currentPlayerRank,
                       Random& random);

    void MoveToRandomSlidePosition();

    void ResetSlideXOffset(float initialValue) override { _targetSlideXOffset = initialValue; }
    float GetTargetSlideXOffset() const override { return _targetSlideXOffset; }
    void ResetFlightRotation(float initialValue) override {}
    float GetTargetFlightRotation() const override { return 0; }
    bool IsAllowedToFly() const override { return false; }
    float TargetSlidingSpeed() const override;

private:
    void MoveToXPositionAndToAnotherRandomSpotAfter(float x);
    void OnRanksChanged(int own, int player);

    Random& _random;
    float _targetSlideXOffset = 0;
    float _initialSpeedBuildupFactor = 0;
    float _initialExtraSpeed;
    float _rubberBandingSpeedCorrection = 0;
    TweenSlot _currentMoveTween;
    TweenSlot _buildupTween;
    TweenSlot _extraSpeedTween;
    TweenSlot _currentRubberBandingCorrectionSpeedTween;
};
}
