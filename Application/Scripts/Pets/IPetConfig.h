#pragma once

#include "Application/Scripts/Pets/IPetVisuals.h"
#include "Application/Scripts/Pets/PetId.h"

namespace Corvalenta::Application
{
class IPetConfig
{
public:
    virtual PetId Id() const = 0;
    virtual const std::string& PetName() const = 0;
    virtual const std::string& Description() const = 0;
    // Empty if the template is broken or does not belong to a pet. `Asset<Node>{visuals}` is the template itself.
    virtual Task<Asset<IPetVisualsPrefab>> LoadPetVisuals(CancellationToken ct) const = 0;

protected:
    ~IPetConfig() = default;
};
}
