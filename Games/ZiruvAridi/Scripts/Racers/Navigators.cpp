#include "Games/ZiruvAridi/Scripts/Racers/Navigators.h"

#include "Engine/Random/Random.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::ZiruvAridi
{
namespace
{
constexpr float UNITS_PER_SCREEN_WIDTH = 8; // for a swipe across `Screen::SwipeWidth`
constexpr float CENTER_LINE_REACH = 2;      // the distance at which nothing is left of the center line's boost
constexpr float STARTUP_SPEED_BUILDUP_SECONDS = 1;

// All durations are in seconds, all speeds in units per second.
constexpr float INITIAL_SPEED_BUILDUP_DURATION = 0.5f;
constexpr int LAST_RANK = 8;
constexpr float INITIAL_EXTRA_SPEED_PER_RANK = 5;
constexpr float INITIAL_EXTRA_SPEED_DURATION = 10;
// By itself, a rival is a little slower than a player who never uses the center line.
constexpr float PLAYER_BASE_SPEED_RATIO = 0.9f;
constexpr float PLAYER_CENTER_LINE_SPEED_BOOST_RATIO = 0.2f;
constexpr float RIVAL_BASE_SPEED =
    PlayerSliderNavigator::BASE_SPEED * PLAYER_BASE_SPEED_RATIO +
    PlayerSliderNavigator::CENTER_LINE_SPEED_BOOST * PLAYER_CENTER_LINE_SPEED_BOOST_RATIO;
constexpr float RUBBER_BAND_EXPONENT = 1.15f;
constexpr float RUBBER_BAND_SPEED_CHANGE_DURATION = 5;
constexpr float RUBBER_BAND_LOWER_RANK_SPEED_UP_FACTOR_MIN = 1;
constexpr float RUBBER_BAND_LOWER_RANK_SPEED_UP_FACTOR_MAX = 5;
// How long a rival takes to change to a free lane before obstacles.
constexpr float RANDOM_MOVE_TO_X_TIME_MIN = 0.1f;
constexpr float RANDOM_MOVE_TO_X_TIME_MAX = 0.5f;
// At the start and after each dodge, a rival drifts to a random place: where that is, and how long he takes.
constexpr float RANDOM_POS_X_MIN = -3;
constexpr float RANDOM_POS_X_MAX = 3;
constexpr float RANDOM_MOVE_TIME_SEC_MIN = 1;
constexpr float RANDOM_MOVE_TIME_SEC_MAX = 3;
}

PlayerSliderNavigator::PlayerSliderNavigator(const ReadOnlyProperty<float>& horizontalInputChange)
{
    horizontalInputChange.Subscribe(this,
                                    [this](float change) { _currentSlideOffset += change * UNITS_PER_SCREEN_WIDTH; });
    _startupTween.Change(*this, _startupSpeedFactor, 1, STARTUP_SPEED_BUILDUP_SECONDS);
}

float PlayerSliderNavigator::TargetSlidingSpeed() const
{
    const float nearnessToCenter = 1 - std::min(std::abs(_currentSlideOffset / CENTER_LINE_REACH), 1.0f);
    return _startupSpeedFactor * (BASE_SPEED + CENTER_LINE_SPEED_BOOST * nearnessToCenter);
}

NPCSliderNavigator::NPCSliderNavigator(const ReadOnlyProperty<float>& recommendedXPositionFromSlideObjectsAhead,
                                       const ReadOnlyProperty<int>& currentRank,
                                       const ReadOnlyProperty<int>& currentPlayerRank, Random& random)
    : _random(random),
      _initialExtraSpeed(static_cast<float>(std::max(LAST_RANK - currentRank.Get(), 0)) * INITIAL_EXTRA_SPEED_PER_RANK)
{
    _extraSpeedTween.Change(*this, _initialExtraSpeed, 0, INITIAL_EXTRA_SPEED_DURATION);
    _buildupTween.Change(*this, _initialSpeedBuildupFactor, 1, INITIAL_SPEED_BUILDUP_DURATION);
    recommendedXPositionFromSlideObjectsAhead.Subscribe(
        this, &NPCSliderNavigator::MoveToXPositionAndToAnotherRandomSpotAfter);
    const auto onRanksChanged = [this, currentRank, currentPlayerRank]
    { OnRanksChanged(currentRank, currentPlayerRank); };
    currentRank.Subscribe(this, onRanksChanged);
    currentPlayerRank.OnChange(this, onRanksChanged);
}

float NPCSliderNavigator::TargetSlidingSpeed() const
{
    return (RIVAL_BASE_SPEED + _initialExtraSpeed + _rubberBandingSpeedCorrection) * _initialSpeedBuildupFactor;
}

void NPCSliderNavigator::OnRanksChanged(int own, int player)
{
    // A rival that passes the player keeps this extra speed, and still gains what it lacks of it.
    if (own > player)
    {
        const float speed =
            std::pow(static_cast<float>(own - player), RUBBER_BAND_EXPONENT) *
            _random.Float(RUBBER_BAND_LOWER_RANK_SPEED_UP_FACTOR_MIN, RUBBER_BAND_LOWER_RANK_SPEED_UP_FACTOR_MAX);
        _currentRubberBandingCorrectionSpeedTween.Change(*this, _rubberBandingSpeedCorrection, speed,
                                                         RUBBER_BAND_SPEED_CHANGE_DURATION);
    }
}

void NPCSliderNavigator::MoveToRandomSlidePosition()
{
    const float x = _random.Float(RANDOM_POS_X_MIN, RANDOM_POS_X_MAX);
    _currentMoveTween.Change(*this, _targetSlideXOffset, x,
                             _random.Float(RANDOM_MOVE_TIME_SEC_MIN, RANDOM_MOVE_TIME_SEC_MAX));
}

void NPCSliderNavigator::MoveToXPositionAndToAnotherRandomSpotAfter(float x)
{
    const float seconds = _random.Float(RANDOM_MOVE_TO_X_TIME_MIN, RANDOM_MOVE_TO_X_TIME_MAX);
    _currentMoveTween.Change(*this, _targetSlideXOffset, x, seconds).OnDone([this] { MoveToRandomSlidePosition(); });
}
}
