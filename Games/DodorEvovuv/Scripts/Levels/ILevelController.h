#pragma once

#include "Engine/Tasks/Task.h"

namespace Corvalenta::DodorEvovuv
{
class ILevelController
{
public:
    virtual int CurrentLevelIndex() const = 0;
    // Builds the level into the loaded scene. Throws an `AssetError` if the level has no layout, or one that cannot be
    // loaded.
    virtual Task<> LoadCurrentLevel(CancellationToken ct) = 0;

protected:
    ~ILevelController() = default;
};
}
