#pragma once

#include "Engine/Tweens/Tween.h"

namespace Corvalenta
{
// Holds the running tween of one purpose. Assigning a new tween kills the old one, and destroying the slot kills the
// running one. A tween of a plain member is made with `Change`, so that it cannot outlive the member.
class TweenSlot
{
public:
    TweenSlot() = default;
    TweenSlot(const TweenSlot&) = delete;
    TweenSlot& operator=(const TweenSlot&) = delete;
    ~TweenSlot() { Kill(); }

    TweenSlot& operator=(Tween tween)
    {
        std::exchange(_tween, std::move(tween)).Kill();
        return *this;
    }

    // Tweens `member`. `owner` is the object that it belongs to, directly or through others: once that is destroyed,
    // nothing is written any more.
    template <class T>
    ValueTween<T> Change(const Object& owner, T& member, std::type_identity_t<T> to, double seconds)
    {
        auto tween = Detail::StartTween<T>(
            &owner, {[&member] { return member; }, [&member](const T& value) { member = value; }}, to, seconds);
        *this = tween;
        return tween;
    }

    bool IsActive() const { return _tween.IsActive(); }
    void Complete() { _tween.Complete(); }
    void Kill() { _tween.Kill(); }
    // For whatever else can be done with the tween: pausing it, awaiting it.
    const Tween& Get() const { return _tween; }

private:
    Tween _tween;
};
}
