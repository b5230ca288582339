#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// Brings the player into a level and out of it, by truck. Input is blocked meanwhile.
class ILevelTransitionController
{
public:
    virtual void SetUpAfterSceneLoad() = 0;
    // Afterwards the player stands at the origin, and is visible.
    virtual Task<> StartLevelTransition(CancellationToken ct) = 0;
    // The player is hidden, and stays so.
    virtual Task<> ExitLevelTransition(CancellationToken ct) = 0;

protected:
    ~ILevelTransitionController() = default;
};
}
