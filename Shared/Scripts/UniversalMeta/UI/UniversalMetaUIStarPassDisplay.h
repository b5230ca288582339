#pragma once

#include "Shared/Scripts/UniversalMeta/UI/UniversalMetaPassDisplay.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IMissionRoadStep;
}

namespace Corvalenta::Shared
{
// The counter of the star pass. It appears when something changes, and hides a moment later unless rewards can be
// claimed. In focus mode only its bar can be seen, if the counter was in view or has gained stars since.
class UniversalMetaUIStarPassDisplay final : public UniversalMetaPassDisplay
{
public:
    using Step = std::shared_ptr<const Application::IMissionRoadStep>;

    void Setup(const ReadOnlyProperty<Step>& currentStep, Inputs inputs);

private:
    void OnClaimableRewardsCountChanged(int count) override;
    void OnBarReleased() override { Settle(); }
    void UpdateValues() override;

    Task<> OnCurrentStepChanged(Step step);
    void UpdateStep(Step step);
    void OnCurrentStepProgressChanged(int points);
    void Settle();

    Step _step; // the step whose values are shown
    Subscription _progress;
    Subscription _delayedProgress;
};
}
