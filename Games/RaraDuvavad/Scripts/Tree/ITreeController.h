#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

namespace Corvalenta::RaraDuvavad
{
// The trees' health, and what they drop when they are chopped.
class ITreeController
{
public:
    virtual void SetupAfterSceneLoad() = 0;
    // Shows the trees and the logs on the ground as they were saved.
    virtual void SetupAfterLevelLoad(float strengthAtLevelStart) = 0;
    // One blow of the axe, which hits all trees in range.
    virtual void ChopTreesInRange(Vector3 position, float strength, float strengthAtLevelStart) = 0;
    virtual bool HasTreesInRange() const = 0;
    // The coins for a log that is being sold. Also plays the sound of the sale.
    virtual int GetCoinRewardForTreeTypeLog(TreeType type) = 0;
    virtual const ReadOnlyProperty<int>& TotalPossibleLogCount() const = 0;

protected:
    ~ITreeController() = default;
};
}
