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

// Places that icons fly from and to. Two keys are the same only if they are the same object.
class TweenedIconsSourceKey
{
public:
    // A key that ends before the application does says when: its flights end then, those held back too.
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

// Lets icons of what was gained fly across the screen, from the newest source of a key to its newest target.
class ITweenedIconsController
{
public:
    virtual Utils::Scope RegisterTarget(const TweenedIconsTargetKey& key, ITweenedIconsTarget& target) = 0;
    virtual Utils::Scope RegisterSource(const TweenedIconsSourceKey& key, ITweenedIconsSource& source) = 0;
    virtual ITweenedIconsTarget* GetTarget(const TweenedIconsTargetKey& key) const = 0;

    // Done when the last icon has arrived; `onAppear` is called when the first ones show.
    virtual Task<> PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target, int amount,
                                 CancellationToken ct) = 0;
    virtual Task<> PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target, int amount,
                                 std::function<void()> onAppear, CancellationToken ct) = 0;

    // Counts as a flight to the target until the scope ends: its counters keep their number for icons that start later.
    virtual Utils::Scope AnnounceAnimationFor(const TweenedIconsTargetKey& key) = 0;

    // Holds back the flights of a key until `Resume` of the lock, which waits for them, or until the lock is dropped.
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

class ITweenedIconsLock
{
public:
    virtual ~ITweenedIconsLock() = default;
    virtual Task<> Resume() = 0;
};
}
