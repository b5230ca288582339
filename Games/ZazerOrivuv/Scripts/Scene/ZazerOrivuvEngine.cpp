/*
 * Connects the ball and the stack with the properties and events that outside code observes. The
 * ball reports its progress through the update methods, which store the values and raise events,
 * and its end as a result that `Gameplay` waits for. The property that shows the boost timer also
 * drives this class: its subscriber changes the field of view, the color of the hard segments and
 * the scale of the rings. `InitialSetup` has to come first, because it makes that subscription and
 * builds the stack on which all else works.
 */
#include "Games/ZazerOrivuv/Scripts/Scene/ZazerOrivuvEngine.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/CameraTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/ZazerOrivuv/Scripts/Ball/PlayerCharacterVisuals.h"
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvRewardsConfig.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Stack.h"

#include <algorithm>
#include <cstdint>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
constexpr float DARKENING_MULTIPLIER = 1; // at 1, colors stay as they are
constexpr float FLASH_DURATION = 0.15f;
constexpr int WarningBlinks = 3;
constexpr int RingsInWave = 35;

Color Darkened(Color color)
{
    Hsv hsv = color.ToHsv();
    // The clamp keeps the brightness valid for a multiplier above 1.
    hsv.Value = std::clamp(hsv.Value * DARKENING_MULTIPLIER, 0.0f, 1.0f);
    return Color::FromHsv(hsv);
}
}

COMPONENT(ZazerOrivuvEngine, Component, _backgrounds, _stack, _ball, _player, _startStackHeight, _maxStackHeight,
          _warningTime, _config, _ballThumpSound, _hardSegmentColor, _camera, _defaultFov, _boostFov)

void ZazerOrivuvEngine::InitialSetup(int level, const ReadOnlyProperty<Shared::PressStatus>& pressStatus)
{
    _isBoostTimerVisible.Subscribe(this, &ZazerOrivuvEngine::ShowBoost);
    _defaultFov = _camera->Lens().FieldOfView;
    // The sum uses 64 bits, so that doubling a huge index can't overflow before the cap applies.
    // With the default values, level 4 asks for 38 rings, and from level 10 on it is 50.
    const auto height = std::min<std::int64_t>(_maxStackHeight, _startStackHeight + 2 * std::int64_t{level});
    // A hand-made level ignores the requested height, so only the returned count is right for both
    // kinds.
    _stackHeight = _stack->Setup(level, static_cast<int>(height));
    _ball->Setup(*_stack, pressStatus, *this);
    ShowBackground(level);
    // Must follow the stack's setup, which decides the ring material.
    _darkenedSegmentColor = Darkened(_stack->RingMaterial().Tint);
}

Task<bool> ZazerOrivuvEngine::Gameplay(CancellationToken ct)
{
    co_await WaitUntil([this] { return _gameWon.has_value(); });
    co_return *_gameWon;
}

void ZazerOrivuvEngine::ContinueGame()
{
    // Without this, the next `Gameplay` would report the old death again. It goes before the
    // ball's call so that it can't erase a newer result.
    _gameWon.reset();
    _ball->ContinueGame();
}

const ZazerOrivuvRewardsConfig& ZazerOrivuvEngine::RewardsConfig() const
{
    return *_config;
}

Application::ICharacterVisuals& ZazerOrivuvEngine::CharacterVisuals() const
{
    return *_player;
}

void ZazerOrivuvEngine::UpdateLevelProgress()
{
    _levelProgress.Set(_levelProgress.Get() + 1);
    _blockBroken.Raise();
}

void ZazerOrivuvEngine::UpdateBoostActivationTime(bool isVisible, float amount)
{
    _isBoostActivationTimerVisible.Set(isVisible);
    _boostActivationTimerAmount.Set(amount);
}

void ZazerOrivuvEngine::UpdateBoostTimer(bool isVisible, float amount)
{
    _isBoostTimerVisible.Set(isVisible);
    _boostTimerAmount.Set(amount);
}

void ZazerOrivuvEngine::ShowBackground(int level)
{
    for (std::size_t i = 0; i < _backgrounds.size(); ++i)
    {
        // The backgrounds take turns: with three of them, level 4 shows the one at index 1. An
        // empty list never gets to the division.
        _backgrounds[i]->SetActive(i == level % _backgrounds.size());
    }
}

void ZazerOrivuvEngine::ShowBoost(bool isBoosting)
{
    // Complete the last ring's punch instead of killing it, because the ring would stay too large.
    _segmentTween.Complete();
    // A sequence left running would overwrite the plain color that the end of a boost restores
    // below.
    _segmentColorTween.Kill();
    _fovTween =
        FieldOfViewTo(*_camera, isBoosting ? _boostFov : _defaultFov, isBoosting ? 0.5 : 0.75).Eased(Ease::InOutQuad);
    if (isBoosting)
    {
        FlashHardSegments();
        PunchRings();
    }
    else
    {
        _stack->SetHardColor(_hardSegmentColor);
        _boostEnded.Raise();
    }
}

void ZazerOrivuvEngine::FlashHardSegments()
{
    // The whole sequence ends a tenth of a second before the boost does.
    const float fading = std::max(_ball->GetShortenedBoostTime(0.1f) - 2 * FLASH_DURATION - _warningTime, 0.0f);
    // If the shortened boost time is 2.9 seconds and the warning 0.5, the slow fade gets 2.9 - 0.3
    // - 0.5 = 2.1 seconds. The three blinks share the warning time, about 0.17 seconds each. A
    // boost too short for flash and warning gets no fade.
    _segmentColorTween =
        Sequence(*this)
            .Append(HardColorTo(Color::White, FLASH_DURATION))
            .Append(HardColorTo(_darkenedSegmentColor, FLASH_DURATION))
            .Append(HardColorTo(_hardSegmentColor, fading))
            .Append(HardColorTo(_darkenedSegmentColor, _warningTime / WarningBlinks).Repeated(WarningBlinks));
}

Tween ZazerOrivuvEngine::HardColorTo(Color color, double seconds)
{
    // The tween changes the color stored in the stack, not single segments, so rings that appear
    // in the middle of a flash take the current shade too.
    return TweenValue<Color>(
        *_stack, [this] { return _stack->HardColor(); }, [this](const Color& now) { _stack->SetHardColor(now); }, color,
        seconds);
}

void ZazerOrivuvEngine::PunchRings()
{
    // The wave starts below the broken rings. If there are none yet, no ring moves.
    bool isBelowDeadRing = false;
    int taken = 0;
    for (const Ref<Ring>& ring : _stack->Rings())
    {
        if (ring->Dead())
        {
            isBelowDeadRing = true;
        }
        else if (isBelowDeadRing && taken < RingsInWave)
        {
            // The wave weakens on its way down: the first ring swells by 0.4 at once, the eleventh
            // by 0.3 after one second, and the last of 35 by 0.06 after 3.4 seconds.
            const float strength = std::max(0.4f - 0.01f * static_cast<float>(taken), 0.0f);
            _segmentTween = ring->Punch(Vector3{strength}, 0.3, 1, 0.5f).Eased(Ease::OutBack).Delayed(0.1 * taken);
            ++taken;
        }
    }
}
}
