/*
 * Declares the service through which icons fly from sources to targets. Its state consists of
 * lists: the registered places, the keys in flight, the suspended keys and the requests that wait
 * for them. Keys are identified by address throughout, so a key must stay where it is while it is
 * in use. The lists of keys allow duplicates and thereby work as counters: a key is free again
 * when its last entry is gone.
 */
#pragma once

#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::Application
{
class IUIController;

class TweenedIconsController final : public Service, public ITweenedIconsController
{
public:
    explicit TweenedIconsController(IUIController& uiController) : _uiController(uiController) {}

    Utils::Scope RegisterTarget(const TweenedIconsTargetKey& key, ITweenedIconsTarget& target) override;
    Utils::Scope RegisterSource(const TweenedIconsSourceKey& key, ITweenedIconsSource& source) override;
    ITweenedIconsTarget* GetTarget(const TweenedIconsTargetKey& key) const override;

    Task<> PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target, int amount,
                         CancellationToken ct) override;
    Task<> PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target, int amount,
                         std::function<void()> onAppear, CancellationToken ct) override;
    // Marks the target as if a flight were under way, without creating a request or looking up a
    // place.
    Utils::Scope AnnounceAnimationFor(const TweenedIconsTargetKey& key) override { return MarkAnimating({&key}); }

    std::unique_ptr<ITweenedIconsLock> SuspendAnimationsFor(const TweenedIconsSourceKey& key,
                                                            CancellationToken ct) override;
    std::unique_ptr<ITweenedIconsLock> SuspendAnimationsFor(const TweenedIconsTargetKey& key,
                                                            CancellationToken ct) override;

    Stream<bool> ObserveIsPlayingAnimationFor(const TweenedIconsSourceKey& key) const override;
    Stream<bool> ObserveIsPlayingAnimationFor(const TweenedIconsTargetKey& key) const override;
    bool IsPlayingAnimationFor(const TweenedIconsSourceKey& key) const override { return IsIn(_animating, key); }
    bool IsPlayingAnimationFor(const TweenedIconsTargetKey& key) const override { return IsIn(_animating, key); }

private:
    class SuspensionLock;

    // The addresses of source and target keys. A key is listed as many times as it is in use.
    using Keys = std::vector<const void*>;

    // A flight that was asked for, kept in `_suspendedAnimations` while one of its keys is
    // suspended.
    struct Request
    {
        // Not owned. Once `SourceEnd` is cancelled, this pointer may dangle and must not be
        // followed.
        const TweenedIconsSourceKey* Source;
        const TweenedIconsTargetKey* Target;
        int Amount;
        CancellationToken SourceEnd;
    };

    // Compares as `const void*`, which lets source and target keys share one list.
    template <class Key>
    static bool IsIn(const Keys& keys, const Key& key)
    {
        return std::ranges::find(keys, static_cast<const void*>(&key)) != keys.end();
    }
    static void RemoveOne(Keys& keys, const void* key);
    // One suspended end is enough to hold a flight back. When just one of two locks is released,
    // the flight goes on waiting.
    bool IsSuspended(const Request& request) const
    {
        return IsIn(_suspended, *request.Source) || IsIn(_suspended, *request.Target);
    }

    Utils::Scope MarkAnimating(Keys keys);
    // Releases one lock's hold on the key and ends when the flights started by this have ended.
    Task<> ResumeAnimationsFor(const void* key, CancellationToken ct);

    IUIController& _uiController;
    // All targets and sources in the order of their registration. If a key occurs several times, the last one counts.
    std::vector<std::pair<const TweenedIconsTargetKey*, ITweenedIconsTarget*>> _targets;
    std::vector<std::pair<const TweenedIconsSourceKey*, ITweenedIconsSource*>> _sources;
    Keys _animating;
    // Raised after keys were added to `_animating` or removed from it. Code that changes the list
    // elsewhere must raise it too, or observers miss the change.
    Event<> _animatingChanged;
    // One entry for each lock that has not been resumed.
    Keys _suspended;
    // In the order of the requests. Resuming removes those that may start and those whose source
    // has ended.
    std::vector<Request> _suspendedAnimations;
};
}
