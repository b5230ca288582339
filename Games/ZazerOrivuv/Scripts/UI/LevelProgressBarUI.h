/*
 * Carries a level's progress from the game to a bar between two level numbers. The handle mixes
 * live properties with two numbers that are fixed for the level, and the root combines them: the
 * stack height gives the scale on which the progress is shown.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
class LevelProgressBarUIHandle final : public Application::UIHandle
{
public:
    LevelProgressBarUIHandle(ReadOnlyProperty<int> levelProgress, ReadOnlyProperty<bool> shouldHide,
                             ReadOnlyProperty<bool> isBoostActive, int stackHeight, int currentLevel)
        : LevelProgress(std::move(levelProgress)),
          ShouldHide(std::move(shouldHide)),
          IsBoostActive(std::move(isBoostActive)),
          StackHeight(stackHeight),
          CurrentLevel(currentLevel)
    {
    }

    std::string_view AddressableKey() const override { return "ZazerOrivuv/LevelProgressBarUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // The number of broken rings, so 0 at the start and `StackHeight` at the goal.
    const ReadOnlyProperty<int> LevelProgress;
    // Must be false when the screen opens, because `Idle` returns once this is true.
    const ReadOnlyProperty<bool> ShouldHide;
    const ReadOnlyProperty<bool> IsBoostActive;
    // The upper end of the slider, and the limit after which the label changes from a ring number
    // to the goal.
    const int StackHeight;
    const int CurrentLevel; // the index, from 0
};

// Shows the progress between this level's number and the next one's, and the number of the ring that the ball is on.
class LevelProgressBarUIRoot final : public Application::UIRoot<LevelProgressBarUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    void ShowProgress(int progress);
    void LightUpNextLevel();

    Ref<Slider> _levelProgressSlider;
    Ref<Text> _currentLevelText;
    Ref<Text> _nextLevelText;
    Ref<Text> _ringsClearedText;
    Ref<Image> _currentLevelBackgroundBox;
    Ref<Image> _nextLevelBackgroundBox;
    Ref<Image> _barFillImage;
    std::vector<Color> _barColors;
    Ref<Node> _boostEffect;

    // Picked once in `Init` and kept, because the box of the next level gets the same color only
    // at the end.
    Color _randomColor;
    // Holds the latest punch, so that it can be completed before another one starts.
    TweenSlot _punch;
};
}
