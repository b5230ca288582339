#pragma once

#include "Engine/Tweens/Tween.h"

namespace Corvalenta
{
namespace Detail
{
class SequenceMotion;
}

// Tweens and callbacks on one time line, which begins at once and is itself a tween:
//
//     Sequence sequence(*this);
//     sequence.Append(JumpTo(*coin, target, 1, 0.4)).Join(ScaleTo(*coin, 0.6f, 0.4)).AppendCall([this] { Count(); });
//     co_await sequence;
//
// All parts are added before the sequence plays its first frame. A part whose target vanishes does nothing more; the
// rest goes on.
class Sequence : public Tween
{
public:
    // The sequence ends with `owner`, the object that its callbacks belong to.
    explicit Sequence(const Object& owner);

    // The functions `Append...` add a tween, a pause or a callback after everything so far.
    Sequence& Append(const Tween& tween);
    Sequence& AppendInterval(double seconds);
    Sequence& AppendCall(std::move_only_function<void()> callback);
    // Adds a tween that begins together with the tween or callback added last.
    Sequence& Join(const Tween& tween);
    // `Insert` and `InsertCall` add a tween or a callback at a time counted from the beginning.
    Sequence& Insert(double time, const Tween& tween);
    Sequence& InsertCall(double time, std::move_only_function<void()> callback);

private:
    Detail::SequenceMotion& Parts() const;
};
}
