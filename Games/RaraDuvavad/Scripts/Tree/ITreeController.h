#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

namespace Corvalenta::RaraDuvavad
{
// The trees' health, and what they drop.
class ITreeController
{
public:
    virtual void SetupAfterSceneLoad() = 0;
    // Shows trees and their logs as they were saved.
    virtual void SetupAfterLevelLoad(float strengthAtLevelStart) = 0;
    // One blow, which hits all of them.
    virtual void ChopTreesInRange(Vector3 position, float strength, float strengthAtLevelStart) = 0;
    virtual bool HasTreesInRange() const = 0;
    // For a log that is being sold: it also rings.
    virtual int GetCoinRewardForTreeTypeLog(TreeType type) = 0;
    virtual const ReadOnlyProperty<int>& TotalPossibleLogCount() const = 0;

protected:
    ~ITreeController() = default;
};
}
