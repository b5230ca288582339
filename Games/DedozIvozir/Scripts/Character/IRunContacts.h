#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Tasks/Cancellation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <memory>

namespace Corvalenta::DedozIvozir
{
// Called when the giant touches something on the road. The implementation decides what that does to him.
class IRunContacts
{
public:
    virtual void CollectableCollected(CollectableType type, PlayColor color) = 0;
    virtual void ColorGatePass(PlayColor color) = 0;
    // True if the gate had the giant's color. `sizeScore` is the size that it gives to him, or takes from a giant of
    // another color.
    virtual bool SizeColorGatePass(PlayColor color, int sizeScore) = 0;
    // If the wall stops the giant, he dies after a moment. Cancelling the returned source before that saves him.
    // `wallLevel` is the size that he needs to break a wall without a color.
    virtual std::shared_ptr<CancellationSource> WallCollision(PlayColor color, int wallLevel) = 0;
    virtual void TrapCollision(VirtualCamera& camera, DeathSource source) = 0;
    virtual void RunSegmentCompleted() = 0;

protected:
    ~IRunContacts() = default;
};
}
