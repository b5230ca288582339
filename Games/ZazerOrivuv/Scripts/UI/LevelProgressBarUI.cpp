/*
 * Turns the number of broken rings into a slider position, a label and, near the goal, a lit box
 * for the next level. `Init` sets what stays fixed for the level and picks the color before it
 * subscribes `ShowProgress`, because that method can reach `LightUpNextLevel`, which paints with
 * it.
 */
#include "Games/ZazerOrivuv/Scripts/UI/LevelProgressBarUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/UITweens.h"
#include "Games/ZazerOrivuv/Scripts/SaveState/ZazerOrivuvSaveState.h"

#include <fmt/format.h>

namespace Corvalenta::ZazerOrivuv
{
COMPONENT(LevelProgressBarUIRoot, UIRoot, _levelProgressSlider, _currentLevelText, _nextLevelText, _ringsClearedText,
          _currentLevelBackgroundBox, _nextLevelBackgroundBox, _barFillImage, _barColors, _boostEffect)

void LevelProgressBarUIRoot::Init()
{
    _currentLevelText->Set(LevelNumber(Handle().CurrentLevel));
    _nextLevelText->Set(NextLevelNumber(Handle().CurrentLevel));
    _levelProgressSlider->SetRange(0, static_cast<float>(Handle().StackHeight));
    _randomColor = GetRandom().Pick(_barColors);
    _barFillImage->SetColor(_randomColor);
    _currentLevelBackgroundBox->SetColor(_randomColor);
    Handle().LevelProgress.Subscribe(this, &LevelProgressBarUIRoot::ShowProgress);
    _boostEffect->ActiveWhile(Handle().IsBoostActive);
}

Task<> LevelProgressBarUIRoot::Idle(CancellationToken ct)
{
    co_await WaitUntil([this] { return Handle().ShouldHide.Get(); });
}

void LevelProgressBarUIRoot::ShowProgress(int progress)
{
    SlideTo(*_levelProgressSlider, static_cast<float>(progress), 0.2);
    // The ball is on the ring after the broken ones. In a stack of 30, progress 28 gives "Ring
    // 29", 29 gives "Ring 30" and lights up the next level, and 30 gives "Goal!".
    const int ringNumber = progress + 1;
    _ringsClearedText->Set(ringNumber > Handle().StackHeight ? "Goal!" : fmt::format("Ring {}", ringNumber));
    if (ringNumber >= Handle().StackHeight)
    {
        LightUpNextLevel();
    }
}

void LevelProgressBarUIRoot::LightUpNextLevel()
{
    _nextLevelBackgroundBox->SetColor(_randomColor);
    _nextLevelText->SetColor(Color::White);
    // This method runs on the last ring and again at the goal. Completing the earlier punch first
    // lets the new one start from the box's normal scale.
    _punch.Complete();
    _punch = PunchScale(*_nextLevelBackgroundBox, Vector3{0.2f}, 0.25, 1, 0.2f);
    _boostEffect->SetActive(false);
}
}
