/*
 * Holds the parts of a sequence and plays them pass by pass, in either direction. `Insert` files
 * each part by its start and stretches the length where needed, and the position within a pass
 * follows from the pass number and that length.
 */
#pragma once

#include "Engine/Tweens/Motion.h"

namespace Corvalenta::Detail
{
// Motions on a common time line.
class SequenceMotion final : public Motion
{
public:
    explicit SequenceMotion(const Object* target) : Motion(target, Ease::Linear) {}

    void Insert(double at, MotionPtr part);
    void Extend(double seconds) { _length += seconds; }

    double End() const { return _length; }
    double StartOfLast() const { return _startOfLast; }

    void DropCallbacks() override;

private:
    struct Part
    {
        // Counted in a forward pass. On the way back `StartOf` mirrors it: in a length of 3, a
        // part of length 1 at 0 begins at 2.
        double Start;
        MotionPtr Motion;
    };

    double PassLength() const override { return _length; }
    void Play(double position) override;
    double NextInnerEvent() const override;
    void PrepareAgain(bool restoresValue) override;
    void KillParts() override;

    bool IsWayBack() const;
    bool IsEased() const { return GetEasing() != Easing(Ease::Linear); }
    // When a part begins, seen in the direction in which this pass is played.
    double StartOf(const Part& part) const;
    double NextPartEvent() const;
    void PlayPartsTo(double time);
    void RewindParts(bool restoresValue);

    std::vector<Part> _parts; // by start
    double _length = 0;
    double _startOfLast = 0;
    // Counts from 0, so the current pass begins at `_pass * _length`.
    int _pass = 0;
};
}
