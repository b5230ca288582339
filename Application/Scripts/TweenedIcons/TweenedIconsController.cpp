/*
 * Starts flights of icons between registered places and tracks which keys take part in them.
 * `PlayAnimation` either stores a request, if one of its keys is suspended, or finds the newest
 * source and target and shows a `TweenedIconsUIHandle` for them. A `SuspensionLock` keeps a key in
 * `_suspended`, and resuming it merges and starts the stored requests that no other lock holds
 * back. `_animating` lists the keys in use, and each change to it raises `_animatingChanged` for
 * the observers.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"

#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
// Appends an entry to the list and returns a scope that removes it again. `parts` must be a member
// of `owner`: the scope keeps a reference to the list and uses it only while `owner` still exists.
template <class Key, class Part>
Utils::Scope Register(const Object& owner, std::vector<std::pair<const Key*, Part*>>& parts, const Key& key, Part& part)
{
    parts.emplace_back(&key, &part);
    // Sources and targets may be destroyed later than the application's services.
    return Utils::Scope{[owner = Ref{owner}, &parts, entry = parts.back()]
                        {
                            if (!owner)
                            {
                                return;
                            }
                            // The entry is searched by its value, since its index shifts when
                            // earlier entries are removed.
                            if (const auto place = std::ranges::find(parts, entry); place != parts.end())
                            {
                                parts.erase(place);
                            }
                        }};
}

// Searches from the end, so the latest registration of a key wins. With (A, x), (B, y), (A, z),
// key A yields z, and once z is removed it yields x again. Returns null for a key without entries.
template <class Key, class Part>
Part* FindNewest(const std::vector<std::pair<const Key*, Part*>>& parts, const Key& key)
{
    const auto newestFirst = parts | std::views::reverse;
    const auto found = std::ranges::find(newestFirst, &key, [](const auto& entry) { return entry.first; });
    return found != newestFirst.end() ? found->second : nullptr;
}
}

// Holds the flights of a key back.
class TweenedIconsController::SuspensionLock final : public ITweenedIconsLock
{
public:
    // Suspends the key at once. Several locks may hold the same key, and each adds an entry of its
    // own.
    SuspensionLock(TweenedIconsController& controller, const void* key, CancellationToken ct)
        : _controller(controller), _key(key), _ct(std::move(ct))
    {
        controller._suspended.push_back(key);
    }
    // Releases the key without waiting for the flights. After an earlier `Resume`, this does
    // nothing.
    ~SuspensionLock() override { Resume().Forget(); }

    Task<> Resume() override
    {
        // Clearing `_key` first makes a second call harmless. Otherwise it would remove the entry
        // of another lock on the same key.
        const void* const key = std::exchange(_key, nullptr);
        return key && _controller ? _controller->ResumeAnimationsFor(key, _ct) : Task<>{};
    }

private:
    Ref<TweenedIconsController> _controller;
    const void* _key; // null once it has been resumed
    CancellationToken _ct;
};

Utils::Scope TweenedIconsController::RegisterTarget(const TweenedIconsTargetKey& key, ITweenedIconsTarget& target)
{
    return Register(*this, _targets, key, target);
}

Utils::Scope TweenedIconsController::RegisterSource(const TweenedIconsSourceKey& key, ITweenedIconsSource& source)
{
    return Register(*this, _sources, key, source);
}

ITweenedIconsTarget* TweenedIconsController::GetTarget(const TweenedIconsTargetKey& key) const
{
    return FindNewest(_targets, key);
}

Task<> TweenedIconsController::PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target,
                                             int amount, CancellationToken ct)
{
    return PlayAnimation(source, target, amount, {}, std::move(ct));
}

Task<> TweenedIconsController::PlayAnimation(const TweenedIconsSourceKey& source, const TweenedIconsTargetKey& target,
                                             int amount, std::function<void()> onAppear, CancellationToken ct)
{
    // Holds a copy of the source's token, because the key itself may be destroyed once that token
    // is cancelled.
    const Request request{&source, &target, amount, source.End};
    if (IsSuspended(request))
    {
        // Neither `ct` nor `onAppear` is stored. When the flight starts later, it uses the token
        // of the lock that released it.
        _suspendedAnimations.push_back(request);
        co_return;
    }
    // Both keys count as animating until this coroutine ends, whether it returns or throws.
    const Utils::Scope animating = MarkAnimating({&source, &target});
    ITweenedIconsSource* const from = FindNewest(_sources, source);
    ITweenedIconsTarget* const to = FindNewest(_targets, target);
    if (!from || !to)
    {
        LogWarning("TweenedIconsController: Source({}) or Target({}) not found.", source.Name, target.Name);
        co_return;
    }
    const auto handle = std::make_shared<TweenedIconsUIHandle>(*from, *to, amount);
    handle->SetLayer(UILayer::Passing);
    // The UI closes when either the caller cancels or the source ends. Its task is not awaited, as
    // the handle reports below when the icons are shown and hidden.
    _uiController.ShowUI(handle, CancellationSource{ct, source.End}.Token()).Forget();
    try
    {
        co_await handle->WaitUntilShown(ct);
        if (onAppear)
        {
            onAppear();
        }
        co_await handle->WaitUntilHidden(ct);
    }
    catch (const Cancelled&)
    {
        // A flight that ends only because its source has ended does not cancel the code that waits for it.
        if (ct.IsCancelled() || !request.SourceEnd.IsCancelled())
        {
            throw;
        }
    }
}

// Adds the keys to `_animating` and returns a scope that takes them out. The scope compares
// addresses and never reads the keys, so they may be gone by then.
Utils::Scope TweenedIconsController::MarkAnimating(Keys keys)
{
    _animating.insert(_animating.end(), keys.begin(), keys.end());
    _animatingChanged.Raise();
    // An announcement may end later than the application's services.
    return Utils::Scope{[self = Ref{*this}, keys = std::move(keys)]
                        {
                            if (self)
                            {
                                for (const void* const key : keys)
                                {
                                    // Removes a single entry for each key. With two flights to one
                                    // target, the target is listed twice and still counts as
                                    // animating after the first has ended.
                                    RemoveOne(self->_animating, key);
                                }
                                // Raised after the loop, so that observers see the state without
                                // any of these keys.
                                self->_animatingChanged.Raise();
                            }
                        }};
}

// Removes the first match and leaves further entries of the same key in place. A key that is not
// listed changes nothing.
void TweenedIconsController::RemoveOne(Keys& keys, const void* key)
{
    const auto place = std::ranges::find(keys, key);
    if (place != keys.end())
    {
        keys.erase(place);
    }
}

std::unique_ptr<ITweenedIconsLock> TweenedIconsController::SuspendAnimationsFor(const TweenedIconsSourceKey& key,
                                                                                CancellationToken ct)
{
    return std::make_unique<SuspensionLock>(*this, &key, std::move(ct));
}

std::unique_ptr<ITweenedIconsLock> TweenedIconsController::SuspendAnimationsFor(const TweenedIconsTargetKey& key,
                                                                                CancellationToken ct)
{
    return std::make_unique<SuspensionLock>(*this, &key, std::move(ct));
}

// Flights that were held back start now. All that have the same source and target are combined into one.
Task<> TweenedIconsController::ResumeAnimationsFor(const void* key, CancellationToken ct)
{
    // Removes the entry of this lock only. If another lock holds the same key, `IsSuspended` stays
    // true below and its flights keep waiting.
    RemoveOne(_suspended, key);
    // Has to come before the flights start, because the source key of such a request may already
    // be destroyed and `PlayAnimation` would read it.
    std::erase_if(_suspendedAnimations, [](const Request& request) { return request.SourceEnd.IsCancelled(); });
    std::vector<Request> sums;
    // The predicate also collects: what it removes from the waiting list goes into `sums`. The
    // list is complete again before any flight starts, which matters as `PlayAnimation` may add to
    // it.
    std::erase_if(_suspendedAnimations,
                  [&](const Request& request)
                  {
                      if (IsSuspended(request))
                      {
                          return false;
                      }
                      const auto sum = std::ranges::find_if(
                          sums, [&](const Request& one)
                          { return one.Source == request.Source && one.Target == request.Target; });
                      if (sum != sums.end())
                      {
                          // Waiting amounts of 3 and 5 between the same two places become one
                          // flight of 8.
                          sum->Amount = Utils::AddSaturated(sum->Amount, request.Amount);
                      }
                      else
                      {
                          sums.push_back(request);
                      }
                      return true;
                  });
    std::vector<Task<>> flights;
    for (const Request& sum : sums)
    {
        // The flights are collected first and awaited together, so that one does not wait for the
        // landing of another.
        flights.push_back(PlayAnimation(*sum.Source, *sum.Target, sum.Amount, ct));
    }
    co_await WhenAll(std::move(flights));
}

Stream<bool> TweenedIconsController::ObserveIsPlayingAnimationFor(const TweenedIconsSourceKey& key) const
{
    // Runs on changes of any key and looks up the state of this one. The stream refers to the key
    // and the controller, so both must outlive its use.
    return Map(ToStream(_animatingChanged), [this, &key](const auto&) { return IsPlayingAnimationFor(key); });
}

Stream<bool> TweenedIconsController::ObserveIsPlayingAnimationFor(const TweenedIconsTargetKey& key) const
{
    return Map(ToStream(_animatingChanged), [this, &key](const auto&) { return IsPlayingAnimationFor(key); });
}
}
