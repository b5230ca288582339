#pragma once

#include "Engine/Content/Asset.h"

#include <string>
#include <vector>

namespace Corvalenta::ZiviVevuzer
{
// Wood, stone and the like. Two with the same identifier are the same resource.
class ResourceType
{
public:
    explicit ResourceType(int identifier = 0) : _identifier(identifier) {}
    void Fields(FieldVisitor& visit);

    // Its key in the record.
    int Identifier() const { return _identifier; }
    const std::string& Name() const { return _name; }
    // The name of a picture.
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
