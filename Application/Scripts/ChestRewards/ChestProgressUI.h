#pragma once

#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Animator;
class Image;
class Text;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;

// Shows the progress towards the next chest moving by one step, and closes by itself. Once it is open, the small sign
// catches only the touches that land on it, but a joystick below it is dead.
class ChestProgressUIHandle final : public UIHandle
{
public:
    ChestProgressUIHandle(ChestProgressionStep step, float openingDelay)
        : Step(std::move(step)), OpeningDelay(openingDelay)
    {
    }

    std::string_view AddressableKey() const override { return "Application/ChestProgressUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ChestProgressionStep Step;
    // Seconds until the bar starts to move.
    const float OpeningDelay;
};

class ChestProgressUIRoot final : public UIRoot<ChestProgressUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override { ShowProgress(0); }
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;

    Task<> PlayTicks(CancellationToken ct);
    // `share` tells how much of the step is shown, from 0 to 1.
    void ShowProgress(double share);

    Ref<Text> _levelRewardAmountText;
    Ref<Animator> _animator;
    Ref<Node> _interactionBlocker;
    Ref<Image> _chestBar;
    Ref<SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _chestProgressIncreaseClip;
    Asset<AudioClip> _chestProgressFinishedClip;
};
}
