/*
 * Plays an advertisement as a panel with a countdown that the player can cut short. `Play` lets
 * the countdown race against a click on the close button, while `CountDown` refreshes the text and
 * the bar once per frame.
 */
#include "Application/Scripts/Ads/SDK/LocalAdPanel.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

#include <cmath>

namespace Corvalenta::Application
{
namespace
{
constexpr double LengthInSeconds = 3;
}

COMPONENT(LocalAdPanel, Component, _countdownText, _bar, _closeButton)

Task<bool> LocalAdPanel::Play(AdKind kind, CancellationToken ct)
{
    // `Race` tells which one ended first: 0 is the countdown, so a click gives false.
    co_return co_await Race([this, kind](CancellationToken run) { return CountDown(kind, std::move(run)); },
                            NextClick(_closeButton)) == 0;
}

Task<> LocalAdPanel::CountDown(AdKind kind, CancellationToken ct)
{
    const Clock& clock = GetClock();
    // Unscaled, because the panel plays while the game's time stands still.
    const double start = clock.Now(TimeBase::Unscaled);
    const char* const format = kind == AdKind::Rewarded ? "Your reward comes in {}" : "The game goes on in {}";
    for (double passed = 0; passed < LengthInSeconds; passed = clock.Now(TimeBase::Unscaled) - start)
    {
        // Rounded up, so the text never shows 0: after 2.4 seconds, 0.6 are left and it reads 1.
        _countdownText->Set(fmt::format(fmt::runtime(format), std::ceil(LengthInSeconds - passed)));
        _bar->SetFill(static_cast<float>(passed / LengthInSeconds));
        co_await NextFrame();
    }
}
}
