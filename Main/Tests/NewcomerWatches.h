#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IUIBlockerController;
class UIRootBase;
}

namespace Corvalenta::Main
{
// These classes find what would drive a new player away. Each object watches one run of the program; `Look` must be
// called after every frame.

// Finds piles of the shell's screens: one that comes over another which he has not touched yet, and too many in a row
// that he has not asked for. Advertisements count among those.
class PopupWatch
{
public:
    void Look();
    const std::vector<std::string>& Faults() const { return _faults; }
    // The keys of all that have come.
    const std::set<std::string>& Seen() const { return _seen; }

private:
    struct Popup
    {
        Ref<const Application::UIRootBase> Screen;
        std::string Key;
        bool IsTouched = false;
    };

    void NoteTouches();
    void Greet(const Application::UIRootBase& screen);
    void CountUnasked(std::string name);

    std::vector<Popup> _open; // the newest last
    std::set<std::string> _seen;
    std::vector<std::string> _row; // what has come unasked since he was last left in peace
    bool _hasAsked = false;        // whether his last touch or key was to open a screen
    bool _isAdShown = false;
    double _lastCovered = 0; // when a screen or an advertisement was last shown, in seconds
    std::vector<std::string> _faults;
};

// Finds the times in which no touch counts, and those in which he cannot leave the game.
class LockWatch
{
public:
    void Look();
    const std::vector<std::string>& Faults() const { return _faults; }

private:
    // Reports a lock that lasts for more than `seconds`.
    void Limit(bool isLocked, double& lastFree, double seconds, const char* what);

    const Application::IUIBlockerController* _blocker = nullptr;
    double _lastTouchable = 0;
    double _lastWayOut = 0;
    std::vector<std::string> _faults;
};

// Hears the warnings of the running engine; its errors fail every test.
class WarningWatch
{
public:
    WarningWatch();
    // Must be called before the session ends, or the subscription counts as something left behind.
    void Stop() { _listening.reset(); }
    const std::vector<std::string>& Faults() const { return _faults; }

private:
    std::vector<std::string> _faults;
    std::optional<Subscription> _listening;
};
}
