/*
 * Runs the screens of a level: steering, the display during the run, the fight and the flight.
 * `SteeringArea` gathers finger movement between frames, and the input screen takes it once per
 * frame and hands it to `OnMovement`. The other screens follow the game's properties and turn them
 * into texts, bars, faces and a tip. Each `Idle` ends when its phase is over or when `IsClosing`
 * becomes true.
 */
#include "Games/DedozIvozir/Scripts/UI/PlayUIs.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UITweens.h"
#include "Engine/Window/Screen.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"

#include <fmt/format.h>

#include <optional>
#include <utility>

namespace Corvalenta::DedozIvozir
{
namespace
{
float Share(int amount, float whole)
{
    // A whole of 0 counts as full, which also avoids a division by zero. Otherwise 23 of 46 gives
    // 0.5, and amounts beyond the whole give 1.
    return whole == 0 ? 1 : Clamp01(static_cast<float>(amount) / whole);
}
}

REGISTER(SteeringArea)

void SteeringArea::OnPress(const PointerEvent& event)
{
    // The first finger clears what an earlier touch left behind; a further finger must not, or the
    // movement of the first would be lost.
    if (_fingers++ == 0)
    {
        _movement = 0;
    }
}

std::optional<float> SteeringArea::TakeMovement()
{
    // Taking the movement sets it to 0, so none is counted twice. A resting finger gives 0, no
    // finger gives nothing; with a swipe width of 500, a movement of 50 gives 0.1.
    return _fingers > 0 ? std::optional{std::exchange(_movement, 0.0f) / Screen::Current().SwipeWidth()} : std::nullopt;
}

COMPONENT(DedozIvozirMovementInputUiRoot, DedozIvozirUiRoot, _area, _upperArea)

void DedozIvozirMovementInputUiRoot::Init()
{
    _upperArea->ActiveWhile(Game().LevelStarted);
}

Task<> DedozIvozirMovementInputUiRoot::Idle(CancellationToken ct)
{
    while (!Game().RunSegmentCompleted.Get() && !IsClosing())
    {
        if (const auto amount = _area->TakeMovement())
        {
            Handle().Callbacks.OnMovement(*amount);
        }
        co_await NextFrame();
    }
}

COMPONENT(DedozIvozirMovementUiRoot, DedozIvozirUiRoot, _rageImage, _sizeBar, _charactersCollected, _coinsCollectedText,
          _levelText, _emojiSlot, _emojiSmile, _emojiGrin, _emojiHeartEyes, _emojiSad, _maxLevelToShowEmoji)

void DedozIvozirMovementUiRoot::Init()
{
    _charactersCollected->Follow(Game().CharactersCollected);
    _coinsCollectedText->Follow(Game().CoinsCollected);
    // Levels count from 0. `LL` keeps even the largest `int` from overflowing.
    _levelText->Follow(Game().Level, [](int level) { return fmt::format("Level {}", level + 1LL); });
    Game().RageScore.Subscribe(this, &DedozIvozirMovementUiRoot::EmojiFeedback);
    Game().PlayerSizeScore.Subscribe(this, &DedozIvozirMovementUiRoot::ShowSize);
    Game().RageScore.Subscribe(this, &DedozIvozirMovementUiRoot::ShowRage);
}

Task<> DedozIvozirMovementUiRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return Game().RunSegmentCompleted.Get() || IsClosing(); });
}

void DedozIvozirMovementUiRoot::ShowSize(int size)
{
    // The bar is not full yet when the giant is only as big as the boss.
    const float sizeOfFullBar = static_cast<float>(Game().BossSize) * 1.15f;
    _sizeTween.Complete();
    _sizeTween = FillTo(*_sizeBar, Share(size, sizeOfFullBar), 0.2).Eased(Ease::OutBack);
}

void DedozIvozirMovementUiRoot::ShowRage(int score)
{
    _rageTween.Complete();
    if (score < Game().MaxRageScore)
    {
        _rageTween =
            FillTo(*_rageImage, Share(score, static_cast<float>(Game().MaxRageScore)), 0.25).Eased(Ease::OutBack);
    }
    else
    {
        // A full score means rage: the image jumps to full and then empties evenly over the rage's
        // duration, as a countdown.
        _rageTween = FillTo(*_rageImage, 0, Game().RageDuration).From(1.0f).Eased(Ease::Linear);
    }
}

void DedozIvozirMovementUiRoot::EmojiFeedback(int rageScore)
{
    if (Game().Level.Get() > _maxLevelToShowEmoji)
    {
        return;
    }
    // Once there has been a rage, no sad face appears: at its end the score falls to 0 by itself.
    _emojiSadShown |= rageScore >= Game().MaxRageScore;
    // Each glad face has the rage score at which it appears.
    const std::pair<int, const Template<Node>*> glad[] = {{1, &_emojiSmile}, {5, &_emojiGrin}, {10, &_emojiHeartEyes}};
    // The flag is set here only when the score has fallen, since the test stops before `exchange`
    // otherwise. So the sad face comes at most once.
    if (rageScore < _previousCharacterCount && !std::exchange(_emojiSadShown, true))
    {
        _emojiSad.Instantiate(*_emojiSlot);
    }
    else if (_gladEmojisShown < std::ssize(glad) && rageScore >= glad[_gladEmojisShown].first)
    {
        // One face per change of score: a jump from 0 to 6 shows the smile, and the grin waits for
        // the next rise.
        glad[_gladEmojisShown++].second->Instantiate(*_emojiSlot);
    }
    _previousCharacterCount = rageScore;
}

COMPONENT(DedozIvozirFightingUiRoot, DedozIvozirUiRoot, _attackButton, _playerHPBar, _bossHPBar, _fightTempoBar)

void DedozIvozirFightingUiRoot::Init()
{
    _fightTempoBar->Fill(Game().FightTempoScore);
    // The player's HP when the screen opens counts as the full bar, so it must be set before; the
    // boss has a maximum of its own.
    Follow(*_playerHPBar, Game().PlayerHp, Game().PlayerHp.Get());
    Follow(*_bossHPBar, Game().BossHp, Game().BossMaxHp);
    _attackButton->Pressed.Subscribe(this,
                                     [this]
                                     {
                                         if (_active)
                                         {
                                             Handle().Callbacks.Attack().Forget();
                                         }
                                     });
}

void DedozIvozirFightingUiRoot::Follow(Image& bar, const ReadOnlyProperty<int>& hp, int maxHp)
{
    const auto whole = static_cast<float>(maxHp);
    bar.SetFill(Share(hp.Get(), whole));
    hp.OnChange(this, [&bar, whole](int now) { FillTo(bar, Share(now, whole), 0.2); });
}

Task<> DedozIvozirFightingUiRoot::Idle(CancellationToken ct)
{
    _active = true;
    co_await WaitUntil([this] { return Game().PlayerHp.Get() <= 0 || Game().BossHp.Get() <= 0 || IsClosing(); });
    // From here on a press no longer attacks, although the button may still be visible while the
    // screen closes.
    _active = false;
}

COMPONENT(DedozIvozirFlyUiRoot, DedozIvozirUiRoot, Optional(_upgradeWallDistanceTip))

void DedozIvozirFlyUiRoot::Init()
{
    if (_upgradeWallDistanceTip)
    {
        _upgradeWallDistanceTip->ActiveWhile(Game().HardWallHit);
        if (Game().IsKickDue())
        {
            // If the player can pay for both upgrades, the menu will point at the kick.
            _upgradeWallDistanceTip->GetBelow<Text>(Search::All)->Set("Upgrade kick and wall to fly further!");
        }
    }
}

Task<> DedozIvozirFlyUiRoot::Idle(CancellationToken ct)
{
    // The flight comes after the start of the level, so this screen waits for `LevelStarted` to
    // fall again. Opened before the start, it would close at once.
    co_await WaitUntil([this] { return !Game().LevelStarted.Get() || IsClosing(); });
}
}
