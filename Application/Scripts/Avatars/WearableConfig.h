#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Fields/Fields.h"

#include <string>

namespace Corvalenta::Application
{
// The fields that the configurations of avatars have in common with those of the things that avatars wear.
template <class Interface, class IdType>
class WearableConfig : public Interface
{
public:
    void Fields(FieldVisitor& visit) { LIST_FIELDS(WearableConfig, _id, _order, _prefab, _name, _description); }

    IdType Id() const final { return IdType{_id}; }
    int SortingOrder() const final { return _order; }
    const AssetKey<Node>& Prefab() const final { return _prefab; }
    const std::string& Name() const override { return _name; }
    const std::string& Description() const override { return _description; }

private:
    std::string _id;
    int _order = 100;
    AssetKey<Node> _prefab;
    std::string _name;
    std::string _description;
};
}
