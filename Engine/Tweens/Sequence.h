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
// It is built before its first frame. A part whose target vanishes does nothing more; the rest goes on.
class Sequence : public Tween
{
public:
    // Ends with `owner`, to whom its callbacks belong.
    explicit Sequence(const Object& owner);

    // After everything so far.
    Sequence& Append(const Tween& tween);
    Sequence& AppendInterval(double seconds);
    Sequence& AppendCall(std::move_only_function<void()> callback);
    // Together with the tween or callback added last.
    Sequence& Join(const Tween& tween);
    // At a time counted from the beginning.
    Sequence& Insert(double time, const Tween& tween);
    Sequence& InsertCall(double time, std::move_only_function<void()> callback);

private:
    Detail::SequenceMotion& Parts() const;
};
}
