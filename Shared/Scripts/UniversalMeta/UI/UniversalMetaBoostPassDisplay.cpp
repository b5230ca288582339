/*
 * Fills the boost pass counter from two properties, the current step and the total points. A
 * change of points is stored at once but drawn a frame later, and only if no icons fly. Otherwise
 * the base class calls `UpdateValues` when they have stopped. A new step also waits for the icons
 * before it replaces the old one.
 */
#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaBoostPassDisplay.h"

#include "Application/Scripts/BoostPass/BoostPassConfig.h"
#include "Application/Scripts/BoostPass/IBoostPassStep.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"

namespace Corvalenta::Shared
{
REGISTER(UniversalMetaBoostPassDisplay)

void UniversalMetaBoostPassDisplay::Setup(const ReadOnlyProperty<Step>& currentStep,
                                          const ReadOnlyProperty<int>& currentPoints, Inputs inputs)
{
    SetupBadge(std::move(inputs));
    // Waits for one frame, because the points are added before their icons begin to fly.
    Delayed(SkipCurrent(currentStep), 0)
        .Subscribe(this, [this](const Step& step) { OnCurrentStepChanged(step).Forget(); });
    currentPoints.Subscribe(this, &UniversalMetaBoostPassDisplay::OnPointsChanged);
    Where(Delayed(SkipCurrent(currentPoints), 0), [this](int) { return !AreIconsFlying(); })
        .Subscribe(this, &UniversalMetaBoostPassDisplay::UpdateValues);
    SetupInteraction();
    _currentStep = currentStep;
    UpdateValues();
}

void UniversalMetaBoostPassDisplay::UpdateValues()
{
    if (_currentStep)
    {
        ShowValues(_currentStep->Index(), _currentStep->GetStepBasedPointsAt(_points),
                   _currentStep->Config().RequiredPoints());
    }
}

Task<> UniversalMetaBoostPassDisplay::OnCurrentStepChanged(Step step)
{
    co_await WaitForIcons();
    if (_currentStep)
    {
        // Without an earlier step no level has been finished, so the first step appears without a
        // flash.
        PlayFlash();
    }
    _currentStep = std::move(step);
    UpdateValues();
}

void UniversalMetaBoostPassDisplay::OnPointsChanged(int points)
{
    _points = points;
    if (_currentStep)
    {
        // While a new step waits for the icons, this is still the old one, so they fill the bar of
        // the level on screen.
        HoldAmount(_currentStep->GetStepBasedPointsAt(points));
    }
}
}
