#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Tasks/Cancellation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <memory>

namespace Corvalenta::DedozIvozir
{
// The rules of what the giant meets on the road.
class IRunContacts
{
public:
    virtual void CollectableCollected(CollectableType type, PlayColor color) = 0;
    virtual void ColorGatePass(PlayColor color) = 0;
    // True if the gate had the giant's color.
    virtual bool SizeColorGatePass(PlayColor color, int sizeScore) = 0;
    // Cancelling the result calls off the death that may follow.
    virtual std::shared_ptr<CancellationSource> WallCollision(PlayColor color, int wallLevel) = 0;
    virtual void TrapCollision(VirtualCamera& camera, DeathSource source) = 0;
    virtual void RunSegmentCompleted() = 0;

protected:
    ~IRunContacts() = default;
};
}
