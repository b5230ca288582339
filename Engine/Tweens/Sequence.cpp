/*
 * Builds a time line on top of a `SequenceMotion`. The constructor starts that motion at once, and
 * parts are added to it afterwards. The append and join functions only work out a time and pass it
 * on to `Insert` or `InsertCall`.
 */
#include "Engine/Tweens/Sequence.h"

#include "Engine/Tweens/SequenceMotion.h"

namespace Corvalenta
{
namespace
{
// A callback as a part of the time line. It has no length.
class CallMotion final : public Detail::Motion
{
public:
    explicit CallMotion(std::move_only_function<void()> callback) : Motion(nullptr, Ease::Linear)
    {
        AddCallback(std::move(callback));
    }

private:
    double PassLength() const override { return 0; }
    void Play(double) override {}
};
}

Sequence::Sequence(const Object& owner) : Tween(Detail::MotionPtr(new Detail::SequenceMotion(&owner)))
{
    Detail::StartMotion(Motion());
}

Detail::SequenceMotion& Sequence::Parts() const
{
    // The cast holds because the constructor makes the motion a `SequenceMotion`.
    return static_cast<Detail::SequenceMotion&>(*Motion());
}

Sequence& Sequence::Append(const Tween& tween)
{
    return Insert(Parts().End(), tween);
}

Sequence& Sequence::AppendInterval(double seconds)
{
    Parts().Extend(seconds);
    return *this;
}

Sequence& Sequence::AppendCall(std::move_only_function<void()> callback)
{
    return InsertCall(Parts().End(), std::move(callback));
}

Sequence& Sequence::Join(const Tween& tween)
{
    // An interval does not count as the last part: after a tween at 0 and an interval, the joined
    // tween still begins at 0.
    return Insert(Parts().StartOfLast(), tween);
}

Sequence& Sequence::Insert(double time, const Tween& tween)
{
    Parts().Insert(time, tween.Motion());
    return *this;
}

Sequence& Sequence::InsertCall(double time, std::move_only_function<void()> callback)
{
    Parts().Insert(time, Detail::MotionPtr(new CallMotion(std::move(callback))));
    return *this;
}
}
