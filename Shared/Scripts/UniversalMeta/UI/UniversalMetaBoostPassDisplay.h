#pragma once

#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaPassDisplay.h"

#include <memory>

namespace Corvalenta::Application
{
class IBoostPassStep;
}

namespace Corvalenta::Shared
{
// Not used at present.
struct UniversalMetaTweenedIconsTargetKeys
{
    const Application::TweenedIconsTargetKey& BoostPassPoints;
};

// The counter of the boost pass, which is always visible. The template is "Shared/UniversalMeta/BoostPassCounter". No
// screen uses it at present.
class UniversalMetaBoostPassDisplay final : public UniversalMetaPassDisplay
{
public:
    using Step = std::shared_ptr<const Application::IBoostPassStep>;

    // `currentPoints` counts all points of the pass, not only those of `currentStep`.
    void Setup(const ReadOnlyProperty<Step>& currentStep, const ReadOnlyProperty<int>& currentPoints, Inputs inputs);

private:
    void OnBarReleased() override { FadeBadgeInSoon(); }
    void UpdateValues() override;

    Task<> OnCurrentStepChanged(Step step);
    void OnPointsChanged(int points);

    Step _currentStep;
    int _points = 0;
};
}
