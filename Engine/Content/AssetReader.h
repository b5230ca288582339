#pragma once

#include "Engine/Json/JsonReader.h"

namespace Corvalenta
{
class AssetLoader;
class Component;
class Node;
namespace Detail
{
class AssetEntry;
}

// Reads fields as designers write them. Every fault is noted with its file and place, and reading goes on, so that one
// load finds them all.
class AssetReader final : public JsonReader
{
public:
    AssetReader(AssetLoader& loader, Detail::AssetEntry& asset) : _loader(loader), _asset(asset) {}

    void ReadData(Polymorphic& data, const Json& fields);
    // `isNew` is false for a component that comes from a base template. There, fields that the JSON leaves out keep
    // their values. In a new component, a reference that is left out is set to the node below that has the field's
    // name.
    void ReadComponent(Component& component, const Json& fields, bool isNew);

private:
    void ReadMember(std::string_view name, Field field, FieldMark marks, const Json* json) override;
    void OnUnknown(std::string_view key) override;
    void ReadReference(const FieldType& type, void* reference, const Json& json) override;
    bool IsNullSkipped() const override { return false; }
    bool IsKeyOf(std::string_view key, std::string_view name) const override;
    std::span<const std::string> TypeFloors() const override;

    void FindOmitted(std::string_view name, const ReferenceType& type, void* reference, bool isOptional);
    bool ReferToAsset(const ReferenceType& type, void* reference, const std::string& key);
    void ReferToNode(const ReferenceType& type, void* reference, Node& node);
    Node* FindNode(std::string_view path) const;
    void AddError(std::string_view message);

    AssetLoader& _loader;
    Detail::AssetEntry& _asset;
    Component* _component = nullptr;
    bool _isNew = true;
};
}
