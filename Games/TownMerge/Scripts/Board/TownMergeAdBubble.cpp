/*
 * Runs the offer of an item in a bubble as a race between two tasks: one waits for taps and shows
 * the advertisement, the other counts down. They share two flags. `TryPop` raises
 * `_isTryingToPop`, and the first task lowers it when the advertisement returns, after storing the
 * result in `_hasPopped`. The colors cycle for as long as the race lasts.
 */
#include "Games/TownMerge/Scripts/Board/TownMergeAdBubble.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Sequence.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>

namespace Corvalenta::TownMerge
{
FIELDS(AdBubbleAllowedLevelConfig, Level, Probability)
COMPONENT(TownMergeAdBubble, Component, _skin, _bubbleColors, _timer, _allowedLevels)

bool TownMergeAdBubble::IsAllowedForLevel(int level, float probabilityCheckValue) const
{
    // The comparison is strict, so a probability of 0 doesn't pass even when the check value is 0.
    // If a level has several rows, the highest probability decides.
    return std::ranges::any_of(_allowedLevels, [&](const AdBubbleAllowedLevelConfig& row)
                               { return row.Level == level && row.Probability > probabilityCheckValue; });
}

Task<bool> TownMergeAdBubble::PopOrDecayAsync(Application::IAdsController& adsController,
                                              Application::ITimeController& timeController, CancellationToken ct)
{
    StartColorSequence();
    const int first =
        co_await Race([&](CancellationToken run) { return WaitForTryToPop(adsController, std::move(run)); },
                      [&](CancellationToken run) { return WaitForDecay(timeController, std::move(run)); });
    _colorSequence.Kill();
    co_return first == 0;
}

void TownMergeAdBubble::StartColorSequence()
{
    if (_bubbleColors.empty())
    {
        return;
    }
    Renderer& skin = *_skin;
    // Start with the last color, so that each round, the first included, leads from the last color
    // to the first without a jump.
    skin.SetTint(_bubbleColors.back());
    Sequence colors(*this);
    for (const Color& color : _bubbleColors)
    {
        colors.Append(TweenValue<Color>(
            skin, [&skin] { return skin.GetTint(); }, [&skin](const Color& tint) { skin.SetTint(tint); }, color, 1));
    }
    _colorSequence = colors.Repeated();
}

Task<> TownMergeAdBubble::WaitForTryToPop(Application::IAdsController& adsController, CancellationToken ct)
{
    while (!_hasPopped)
    {
        co_await WaitUntil([this] { return _isTryingToPop; });
        // If this gives false, the loop goes on and the player can tap again while time is left.
        _hasPopped = co_await adsController.ShowPreloadedRewardedAd("tm_ad_bubble", ct);
        _isTryingToPop = false;
    }
}

Task<> TownMergeAdBubble::WaitForDecay(Application::ITimeController& timeController, CancellationToken ct)
{
    // The end is a point in time, not a count of delays, so slow frames don't stretch the minute.
    const DateTime end = timeController.UtcNow() + TimeSpan::FromMinutes(1);
    for (DateTime now = timeController.UtcNow(); now <= end; now = timeController.UtcNow())
    {
        _timer->SetText(Utils::ToShortenedTimerString(end - now));
        co_await Delay(1);
    }
    // An advertisement that began before the time ran out still counts, so wait for its end.
    co_await WaitUntil([this] { return !_isTryingToPop && !_hasPopped; });
}
}
