/*
 * Holds back interstitials by alternating between two waits: one under an ad block until a good
 * moment comes, and one without it until that moment has passed. Both ask `IsNow`, which relies on
 * the window time that the subscription in `Keep` records.
 */
#include "Games/RovivOvoduze/Scripts/Restaurant/BreaksController.h"

#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Waits.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Utils/Scope.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

BreaksController::BreaksController(PlayerController& player, IInterstitialAdsController& interstitials,
                                   IUIController& ui, ITimeController& time)
    : _interstitials(interstitials), _ui(ui), _time(time), _player(player)
{
}

Task<> BreaksController::Keep(CancellationToken run)
{
    // Opening and closing are not told apart, so the last change, normally a closing, starts the
    // minute.
    _ui.HasBlockingUIRoots().Subscribe(run, [this] { _lastWindow = _time.UtcNow(); });
    while (true)
    {
        {
            // The inner braces end the block as soon as the wait is over. The next round adds a
            // new one.
            const auto noAds = _interstitials.AddInterstitialAdBlock(InterstitialAdBlockType::Blocked);
            co_await WaitUntil([this] { return IsNow(); });
        }
        co_await WaitUntil([this] { return !IsNow(); });
    }
}

bool BreaksController::IsNow() const
{
    constexpr double secondsBetweenWindows = 60;
    return _player.HasStopped() && !_ui.HasBlockingUIRoots() &&
           (_time.UtcNow() - _lastWindow).TotalSeconds() >= secondsBetweenWindows;
}
}
