#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// Brings the player into a level and takes him out of it. Input is blocked meanwhile.
class ILevelTransitionController
{
public:
    virtual void SetUpAfterSceneLoad() = 0;
    // Afterwards he stands at the origin.
    virtual Task<> StartLevelTransition(CancellationToken ct) = 0;
    // He stays hidden.
    virtual Task<> ExitLevelTransition(CancellationToken ct) = 0;

protected:
    ~ILevelTransitionController() = default;
};
}
