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
    // Shows the trees and the logs on the ground as they were saved. `strengthAtLevelStart` is the strength for which
    // the health of the trees is computed. It stays the same for several levels.
    virtual void SetupAfterLevelLoad(float strengthAtLevelStart) = 0;
    // One blow of the axe, which hits all trees in range.
    virtual void ChopTreesInRange(Vector3 position, float strength, float strengthAtLevelStart) = 0;
    virtual bool HasTreesInRange() const = 0;
    // The coins that a log brings in the first season. Also plays the sound of its sale.
    virtual int GetCoinRewardForTreeTypeLog(TreeType type) = 0;
    virtual const ReadOnlyProperty<int>& TotalPossibleLogCount() const = 0;

protected:
    ~ITreeController() = default;
};
}
