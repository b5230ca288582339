#include "Application/Scripts/ChestRewards/ChestProgressUI.h"

#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

#include <cmath>

namespace Corvalenta::Application
{
namespace
{
constexpr double FillSeconds = 1;
constexpr double SecondsBetweenTicks = 0.05;
constexpr int TickCount = 20;
// The time to read a bar that is not full. After a full one, the chest's screen follows at once.
constexpr double RestSeconds = 0.7;
constexpr double CloseSeconds = 0.4;
}

COMPONENT(ChestProgressUIRoot, UIRoot, _levelRewardAmountText, _animator, _interactionBlocker, _chestBar,
          _soundGenerator, _chestProgressIncreaseClip, _chestProgressFinishedClip)

Task<> ChestProgressUIRoot::Show(CancellationToken ct)
{
    _animator->SetTrigger("Open");
    return {};
}

Task<> ChestProgressUIRoot::Idle(CancellationToken ct)
{
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    _interactionBlocker->SetActive(true);
    PlayTicks(ct).Forget();
    co_await Delay(Handle().OpeningDelay, TimeBase::Unscaled);

    // Changes nothing at present: the sign is open since `Show`.
    _animator->SetTrigger("Open");
    for (double seconds = 0; seconds < FillSeconds; seconds += GetClock().Delta(TimeBase::Unscaled))
    {
        ShowProgress(seconds / FillSeconds);
        co_await NextFrame();
    }
    // Without an opening delay the last tick plays at about the same time, and its source would leave this sound out.
    Services().Sounds.Play(_chestProgressFinishedClip, /*pitch=*/1, /*volumeScale=*/1, ISoundsController::Source::FX2);
    ShowProgress(1);
    if (Handle().Step.IncreasedValue != Utils::Permille::Whole)
    {
        co_await Delay(RestSeconds, TimeBase::Unscaled);
    }
}

Task<> ChestProgressUIRoot::Hide(CancellationToken ct)
{
    _animator->SetTrigger("Close");
    co_await Delay(CloseSeconds, TimeBase::Unscaled);
    _interactionBlocker->SetActive(false);
}

Task<> ChestProgressUIRoot::PlayTicks(CancellationToken ct)
{
    for (int tick = 0; tick < TickCount; ++tick)
    {
        co_await Delay(SecondsBetweenTicks, TimeBase::Unscaled);
        _soundGenerator->Play(_chestProgressIncreaseClip);
    }
}

void ChestProgressUIRoot::ShowProgress(double share)
{
    const ChestProgressionStep& step = Handle().Step;
    const double permilles = std::lerp(step.CurrentValue.Permilles, step.IncreasedValue.Permilles, share);
    const Utils::Permille progress{static_cast<int>(permilles)};
    _levelRewardAmountText->Set(progress.AsFullPercentageString());
    _chestBar->SetFill(progress.AsFloat());
}
}
