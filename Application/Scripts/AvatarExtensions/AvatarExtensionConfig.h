#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Avatars/WearableConfig.h"

namespace Corvalenta::Application
{
// Describes one hat, outfit, face or back attachment. The asset's key is its id, and its label names the kind.
class AvatarExtensionConfig : public WearableConfig<IAvatarExtensionConfig, AvatarExtensionId>
{
public:
    void Fields(FieldVisitor& visit);

    const std::string& Name() const override { return _hatName.empty() ? WearableConfig::Name() : _hatName; }
    const std::string& Description() const override
    {
        return _hatDescription.empty() ? WearableConfig::Description() : _hatDescription;
    }

private:
    // Configurations from when there were only hats had these fields for the name and the description. None of them is
    // left among the assets.
    std::string _hatName;
    std::string _hatDescription;
};
}
