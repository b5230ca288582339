/*
 * Declares a row that shows one step and passes presses on its rewards to the screen. The row has
 * no field for its step: the subscriptions made in Setup hold it, together with the tier that each
 * reward stands for.
 */
#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadStep.h"
#include "Engine/Scene/Component.h"

#include <memory>

namespace Corvalenta
{
class Image;
class Text;
class UIElement;
}

namespace Corvalenta::Application
{
class MissionRoadUIStepRewardElement;
struct MissionRoadUIData;

// One row of the road: the step's number on the filling line, and its three rewards.
class MissionRoadUIStepElement final : public Component
{
public:
    class ICallbacks
    {
    public:
        virtual void OnRewardClaim(std::shared_ptr<const IMissionRoadStep> step, MissionRoadTier tier) = 0;
        virtual void OnLockedItemSelect() = 0;

    protected:
        // The row only borrows its callbacks, and cannot delete them through this type.
        ~ICallbacks() = default;
    };

    void Fields(FieldVisitor& visit) override;

    Task<> Setup(std::shared_ptr<const IMissionRoadStep> step, const MissionRoadUIData& road, ICallbacks& callbacks,
                 CancellationToken ct);
    // Refers to the reward element's own field. The screen copies it when it stores a highlight
    // for later.
    const Ref<UIElement>& HighlightArea(MissionRoadTier tier) const;

private:
    MissionRoadUIStepRewardElement& Reward(MissionRoadTier tier) const;

    Ref<Image> _progressFill;
    Ref<Text> _levelNumberText;
    Ref<Node> _completedLook;
    Ref<Text> _levelNumberTextUnlocked;
    Ref<MissionRoadUIStepRewardElement> _lowTierReward;
    Ref<MissionRoadUIStepRewardElement> _midTierReward;
    Ref<MissionRoadUIStepRewardElement> _highTierReward;
};
}
