#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

#include <functional>
#include <memory>
#include <string>

namespace Corvalenta::Application
{
class ITweenedIconsLock;
class ITweenedIconsSource;
class ITweenedIconsTarget;

// Keys name the places that icons fly from and to. They are compared by address: two keys with the same name are
// different.
class TweenedIconsSourceKey
{
public:
    // If the key is destroyed before the application ends, `end` must be cancelled first. It ends all flights of the
    // key, also those that are held back.
    explicit TweenedIconsSourceKey(std::string name, CancellationToken end = {})
        : Name(std::move(name)), End(std::move(end))
    {
    }
    TweenedIconsSourceKey(const TweenedIconsSourceKey&) = delete;

    const std::string Name;
    const CancellationToken End;
};
class TweenedIconsTargetKey
{
public:
    explicit TweenedIconsTargetKey(std::string name) : Name(std::move(name)) {}
    TweenedIconsTargetKey(const TweenedIconsTargetKey&) = delete;

    const std::string Name;
};

// Lets icons of what the player has gained fly across the screen. If several sources or targets are registered for a
// key, the newest one is used.
class ITweenedIconsController
{
public:
    virtual Utils::Scope RegisterTarget(const TweenedIconsTargetKey& key, ITweenedIconsTarget& target) = 0;
    virtual Utils::Scope RegisterSource(const TweenedIconsSourceKey& key, ITweenedIconsSource& source) = 0;
    virtual ITweenedIconsTarget* GetTarget(const TweenedIconsTargetKey& key) const = 0;

    // Returns when the last icon has arrived. `onAppear` is called when the first icons appear. If the flight is held
    // back, returns at once, and the flight starts later without `onAppear`.
    virtual Task<> PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target, int amount,
                                 CancellationToken ct) = 0;
    virtual Task<> PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target, int amount,
                                 std::function<void()> onAppear, CancellationToken ct) = 0;

    // Announces icons that will start later. Until the returned scope ends, this counts as a flight to the target,
    // whose counters keep their old number for that time.
    virtual Utils::Scope AnnounceAnimationFor(const TweenedIconsTargetKey& key) = 0;

    // Holds back all flights from or to a key, until the lock is resumed or destroyed. `Resume` ends when these flights
    // have landed. `ct` cancels them.
    virtual std::unique_ptr<ITweenedIconsLock> SuspendAnimationsFor(const TweenedIconsSourceKey& key,
                                                                    CancellationToken ct) = 0;
    virtual std::unique_ptr<ITweenedIconsLock> SuspendAnimationsFor(const TweenedIconsTargetKey& key,
                                                                    CancellationToken ct) = 0;

    virtual Stream<bool> ObserveIsPlayingAnimationFor(const TweenedIconsSourceKey& key) const = 0;
    virtual Stream<bool> ObserveIsPlayingAnimationFor(const TweenedIconsTargetKey& key) const = 0;
    virtual bool IsPlayingAnimationFor(const TweenedIconsSourceKey& key) const = 0;
    virtual bool IsPlayingAnimationFor(const TweenedIconsTargetKey& key) const = 0;

protected:
    ~ITweenedIconsController() = default;
};

// Holds back flights of icons until it is resumed or destroyed.
class ITweenedIconsLock
{
public:
    virtual ~ITweenedIconsLock() = default;
    virtual Task<> Resume() = 0;
};
}
