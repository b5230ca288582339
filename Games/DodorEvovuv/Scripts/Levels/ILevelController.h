#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::DodorEvovuv
{
class ILevelController
{
public:
    virtual int CurrentLevelIndex() const = 0;
    // Builds it into the scene that is loaded. Where there is no layout for it, the error names what is missing.
    virtual Task<> LoadCurrentLevel(CancellationToken ct) = 0;

protected:
    ~ILevelController() = default;
};
}
