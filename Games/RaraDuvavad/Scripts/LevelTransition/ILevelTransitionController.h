#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::RaraDuvavad
{
// Brings the player into a level and out of it, by truck. Input is blocked meanwhile.
class ILevelTransitionController
{
public:
    virtual void SetUpAfterSceneLoad() = 0;
    // Brings the player into the level, who then stands at the origin and is visible.
    virtual Task<> StartLevelTransition(CancellationToken ct) = 0;
    // Takes the player out of the level, and leaves the character hidden.
    virtual Task<> ExitLevelTransition(CancellationToken ct) = 0;

protected:
    ~ILevelTransitionController() = default;
};
}
