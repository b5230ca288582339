#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::DodorEvovuv
{
class ILevelController
{
public:
    virtual int CurrentLevelIndex() const = 0;
    // Builds the level into the loaded scene. Throws an error that names the missing layout if there is none for this
    // level.
    virtual Task<> LoadCurrentLevel(CancellationToken ct) = 0;

protected:
    ~ILevelController() = default;
};
}
