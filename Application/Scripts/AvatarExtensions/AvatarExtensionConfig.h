#pragma once

#include "Application/Scripts/AvatarExtensions/IAvatarExtensionConfig.h"
#include "Application/Scripts/Avatars/WearableConfig.h"

namespace Corvalenta::Application
{
// Has its id as its key, and the label of its kind.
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
    // As configurations were written while there were only hats.
    std::string _hatName;
    std::string _hatDescription;
};
}
