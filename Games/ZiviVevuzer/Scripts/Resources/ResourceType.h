#pragma once

#include "Engine/Content/Asset.h"

#include <string>
#include <vector>

namespace Corvalenta::ZiviVevuzer
{
// A kind of resource, such as wood or stone. Objects with the same identifier mean the same resource.
class ResourceType
{
public:
    explicit ResourceType(int identifier = 0) : _identifier(identifier) {}
    void Fields(FieldVisitor& visit);

    // The key of the resource in the saved state.
    int Identifier() const { return _identifier; }
    const std::string& Name() const { return _name; }
    // The name of the picture that shows it.
    const std::string& Icon() const { return _icon; }

    bool operator==(const ResourceType& other) const { return _identifier == other._identifier; }

private:
    int _identifier;
    std::string _name = "[resource name]";
    std::string _icon;
};

struct ResourceAmount
{
    Asset<ZiviVevuzer::ResourceType> ResourceType;
    int Amount = 0;

    void Fields(FieldVisitor& visit);
};

using ResourceList = std::vector<ResourceAmount>;
}
