#pragma once

#include "Engine/Animation/AnimationClip.h"

namespace Corvalenta
{
// The current time within a clip, in seconds of the clip. The cursor meets every event exactly once per pass, forwards
// and backwards, however far one step goes.
class ClipCursor
{
public:
    void Restart(double time);

    // Moves by a time that may be negative, and returns the events on the way in the order in which they were met.
    // `endsPass` says that the step comes to the end of a pass and no other pass follows.
    std::vector<const ClipEvent*> Advance(const AnimationClip& clip, double seconds, bool endsPass = false);

    // The current time, from 0 to the clip's length.
    float TimeIn(const AnimationClip& clip) const;

    // How far it is to the end of this pass, in the direction of play. 0 where a clip that does not loop has ended.
    double LeftOfPass(const AnimationClip& clip, bool isForward) const;

private:
    double _time = 0;   // counts on through all loops
    double _heard = 0;  // events up to here have been met
    int _direction = 0; // of the last step; 0 before the first one
};
}
