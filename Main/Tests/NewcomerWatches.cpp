/*
 * Turns what is on the screen into fault texts stamped with the time of play. The popup watch
 * follows the shell's top screen, the advertisements and the player's touches; the lock watch
 * measures how long touches are blocked or the other games are out of reach. Both compare the
 * present frame with what they remember from earlier calls of `Look`, so gaps between calls would
 * hide changes. The warning watch is told by the engine's log instead and needs no polling. Faults
 * pile up until the caller reads them.
 */
#include "Main/Tests/NewcomerWatches.h"

#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Spot.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <utility>

namespace Corvalenta::Main
{
using namespace Application;

namespace
{
// Three in a row are still accepted: the fourth is the first to be reported.
constexpr std::size_t MostUnaskedInARow = 3;
// After so many seconds without a popup or an advertisement, the next one begins a new row.
constexpr double SecondsOfPeace = 5;
constexpr double LongestBlock = 8;           // seconds
constexpr double LongestWithoutWayOut = 180; // seconds: a level, or a tutorial
constexpr int FramesBetweenLooksForWayOut = 10;

// Unscaled, so that a game which slows or stops its own time does not stretch the limits.
double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}

// The time is cut to whole seconds: 125.7 s becomes "At 2:05".
std::string At(std::string_view fault)
{
    return fmt::format("At {}:{:02} {}", static_cast<int>(Now()) / 60, static_cast<int>(Now()) % 60, fault);
}

bool IsOpen(const UIRootBase& screen)
{
    const UIHandle* const handle = screen.ShownHandle();
    return handle && (handle->State() == UIState::Show || handle->State() == UIState::Idle);
}

// The buttons round every game, and the bar below the shell's screens.
bool OpensScreens(const UIRootBase& screen)
{
    // The screen must have a handle here; `NoteTouches` tests for it before it asks.
    const std::string_view key = screen.ShownHandle()->AddressableKey();
    return key == "Shared/UniversalMeta/UI" || key == "Application/UniversalBottomMetaBar";
}
}

// The order matters. Touches are noted first, so that the one which has just opened a screen
// already speaks for it in `Greet`. Closed popups go next, so that a new screen is not said to
// cover one that has left.
void PopupWatch::Look()
{
    NoteTouches();
    std::erase_if(_open, [](const Popup& popup) { return !popup.Screen || !IsOpen(*popup.Screen); });
    const UIRootBase* const top = Shared::TopShellScreen();
    // A screen stays on top for many frames but is greeted once, because it is in `_open` from
    // then on. If it closes and returns, it counts anew.
    if (top && IsOpen(*top) && std::ranges::none_of(_open, [&](const Popup& popup) { return popup.Screen == top; }))
    {
        Greet(*top);
    }
    // The exchange hands back the state of the last frame, so an advertisement counts in the frame
    // in which it appears and not in those that follow.
    if (const bool wasAdShown = std::exchange(_isAdShown, Shared::IsAdShown()); _isAdShown && !wasAdShown)
    {
        CountUnasked("an advertisement");
    }
    if (_isAdShown || !_open.empty())
    {
        _lastCovered = Now();
    }
    else if (Now() > _lastCovered + SecondsOfPeace)
    {
        _row.clear();
    }
}

void PopupWatch::NoteTouches()
{
    const Input& input = Engine::Current().Get<Input>();
    // The key can only set the flag. It stays set until a screen uses it up in `Greet` or a later
    // touch overwrites it.
    _hasAsked |= input.WentDown(Key::Escape);
    for (const Finger& finger : input.Fingers())
    {
        if (!finger.HasBegun)
        {
            continue;
        }
        const UIElement* const touched = UISystem::Current().HitTest(finger.Start);
        const UIRootBase* const screen = touched ? touched->GetNode().GetAbove<UIRootBase>(Search::Active) : nullptr;
        // Assigned and not or-ed: a touch anywhere else takes back an earlier request. The
        // continue button on those bars leads back into the game, so it asks for no screen.
        _hasAsked =
            screen && screen->ShownHandle() && OpensScreens(*screen) && touched->GetNode().Name() != "_continueButton";
        for (Popup& popup : _open)
        {
            popup.IsTouched |= _hasAsked || popup.Screen == screen;
        }
    }
}

void PopupWatch::Greet(const UIRootBase& screen)
{
    const std::string key{screen.ShownHandle()->AddressableKey()};
    // A highlight is a pointing finger on the screen below it.
    const bool isPointer = key == "Application/HighlightUtilityUI";
    if (!_open.empty() && isPointer)
    {
        // The pointing finger belongs to the popup below it, so that one counts as dealt with and
        // no fault arises.
        _open.back().IsTouched = true;
    }
    else if (!_open.empty() && !_open.back().IsTouched)
    {
        _faults.push_back(At(fmt::format("{} comes over {}.", key, _open.back().Key)));
    }
    // Whoever takes a reward has asked to see it.
    const bool isReward = key.ends_with("RewardUI") || (key.ends_with("RewardsUI") && !key.contains("DailyLogin"));
    // The exchange must stand first. Behind another condition it could be skipped, and the old
    // request would then excuse a later popup. One request excuses one screen.
    if (!std::exchange(_hasAsked, false) && _open.empty() && !isPointer && !isReward)
    {
        CountUnasked(key);
    }
    _seen.insert(key);
    _open.push_back({screen, key});
}

void PopupWatch::CountUnasked(std::string name)
{
    _row.push_back(std::move(name));
    if (_row.size() > MostUnaskedInARow)
    {
        _faults.push_back(At(fmt::format("these have come in a row: {}.", fmt::join(_row, ", "))));
    }
}

void LockWatch::Look()
{
    // The services are there once they have made a screen.
    if (!_blocker && FindInScenes<UIRootBase>(Search::All))
    {
        _blocker = &ApplicationServices().Resolve<IUIBlockerController>();
    }
    // Until the blocker is found the player counts as locked out, so a start that takes longer
    // than the limit is reported too.
    Limit(!_blocker || _blocker->CurrentBlockType() != UIBlockType::None, _lastTouchable, LongestBlock,
          "no touch has counted");
    if (Engine::Current().GetClock().FrameCount() % FramesBetweenLooksForWayOut == 0)
    {
        const bool hasWayOut =
            Shared::IsSelectionReady() || Spot{"UniversalMetaUI/_gameSelectionButton"}.Look().Obstacle.empty();
        Limit(!hasWayOut, _lastWayOut, LongestWithoutWayOut, "he could not reach the other games");
    }
}

// A lock that goes on is reported again after each further span, because a report also resets
// `lastFree`. With a limit of 8 s, a lock from second 10 is told of just after 18 and again just
// after 26.
void LockWatch::Limit(bool isLocked, double& lastFree, double seconds, const char* what)
{
    if (isLocked && Now() <= lastFree + seconds)
    {
        return;
    }
    if (isLocked)
    {
        _faults.push_back(At(fmt::format("{} for {} s.", what, seconds)));
    }
    lastFree = Now();
}

// The subscription holds `this`, so the object must stay where it is for as long as it listens.
WarningWatch::WarningWatch()
    : _listening(Engine::Current().Logged.Subscribe(
          [this](const LogEntry& entry)
          {
              // A game may ask for an advertisement in the same frame as the shell does by itself: both wait for the
              // same one.
              if (entry.Severity == LogSeverity::Warning && !entry.Text.contains("while it is already showing"))
              {
                  _faults.push_back(At(entry.Text));
              }
          }))
{
}
}
