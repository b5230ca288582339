/*
 * Reads JSON into the fields of a data object or a component and resolves references to assets or
 * nodes. The object's `Fields` presents its members, and `ReadMember` reads what is written for
 * one or decides what its omission means. A `JsonError` in one member is noted in the asset's
 * `Errors` and does not stop the others, so one load can report several faults. Nodes are searched
 * from the component that is being read; data has no node to start from.
 */
#include "Engine/Content/AssetReader.h"

#include "Engine/Content/AssetEntry.h"
#include "Engine/Content/AssetLoader.h"
#include "Engine/Scene/Component.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta
{
void AssetReader::ReadData(Polymorphic& data, const Json& fields)
{
    ReadFields(fields, [&](FieldVisitor& visit) { data.Fields(visit); });
}

void AssetReader::ReadComponent(Component& component, const Json& fields, bool isNew)
{
    _component = &component;
    _isNew = isNew;
    ReadFields(fields, [&](FieldVisitor& visit) { component.Fields(visit); }, "enabled");
    // Applied after the fields. A component for which it is not written keeps the state it has.
    if (const Json* const isEnabled = fields.Find("enabled"))
    {
        component.SetEnabled(isEnabled->AsFlag());
    }
}

void AssetReader::ReadMember(std::string_view name, Field field, FieldMark marks, const Json* json)
{
    const size_t depth = Depth();
    try
    {
        if (json && json->IsNull() && Has(marks, FieldMark::Required))
        {
            throw JsonError{"it must not be null"};
        }
        if (json)
        {
            return Read(field.Type(), field.Address(), *json);
        }
        // Unless the component is new, an omitted field keeps the value it has. An element of a
        // list is treated as new even then.
        if (!_isNew && !IsInList())
        {
            return;
        }
        if (field.Type().GetShape() == FieldType::Shape::Reference)
        {
            const auto& type = static_cast<const ReferenceType&>(field.Type());
            return FindOmitted(name, type, field.Address(), Has(marks, FieldMark::Optional));
        }
        if (Has(marks, FieldMark::Required))
        {
            throw JsonError{"it is missing"};
        }
    }
    catch (const JsonError& error)
    {
        // The message needs the place where the fault happened, which may lie deep inside the
        // value. Only then is the depth of this member restored, for the members after it.
        AddError(error.what());
        ReturnTo(depth);
    }
}

void AssetReader::OnUnknown(std::string_view key)
{
    AddError(fmt::format("there is no field '{}'", key));
}

// In assets, the name of a private member may be written without its underscore.
bool AssetReader::IsKeyOf(std::string_view key, std::string_view name) const
{
    return key == name || (name.starts_with('_') && key == name.substr(1));
}

std::span<const std::string> AssetReader::TypeFloors() const
{
    return _asset.File->Floors();
}

void AssetReader::ReadReference(const FieldType& type, void* reference, const Json& json)
{
    const auto& referenceType = static_cast<const ReferenceType&>(type);
    if (json.IsNull())
    {
        referenceType.SetTarget(reference, nullptr);
        return;
    }
    const std::string& text = json.AsText();
    // Assets come first: for a type that takes both, an asset's key hides a node of the same name.
    if (referenceType.AssetUse() != ReferenceType::Asset::None && ReferToAsset(referenceType, reference, text))
    {
        return;
    }
    if (!referenceType.TakesObjects())
    {
        throw JsonError{fmt::format("there is no asset '{}'", text)};
    }
    Node* const node = FindNode(text);
    if (!node)
    {
        throw JsonError{fmt::format("there is no node '{}'", text)};
    }
    ReferToNode(referenceType, reference, *node);
}

// A field that takes objects is filled with the node below that has its name, even if it is
// optional. Being optional excuses the lack of such a node, but not one that does not fit.
void AssetReader::FindOmitted(std::string_view name, const ReferenceType& type, void* reference, bool isOptional)
{
    Node* const node = type.TakesObjects() && _component ? _component->GetNode().FindBelow(name) : nullptr;
    if (!node && isOptional)
    {
        return;
    }
    if (!node)
    {
        throw JsonError{type.TakesObjects() ? "it is missing, and no node below has its name; null would mean none"
                                            : "it is missing; null would mean none"};
    }
    ReferToNode(type, reference, *node);
}

// Returns false if there is no such asset.
bool AssetReader::ReferToAsset(const ReferenceType& type, void* reference, const std::string& key)
{
    const AssetHandle asset = _loader.LoadReferred(key, type.AssetUse());
    if (!asset.IsValid())
    {
        return false;
    }
    if (asset.HasFailed())
    {
        throw JsonError{fmt::format("the asset '{}' is broken", key)};
    }
    if (!type.SetAsset(reference, asset))
    {
        throw JsonError{fmt::format("the asset '{}' is no {}", key, ShortName(type.TargetDescription()))};
    }
    return true;
}

void AssetReader::ReferToNode(const ReferenceType& type, void* reference, Node& node)
{
    // `SetTarget` both tests and sets. The node itself is tried first, then its components in
    // order, and `none_of` stops at the first that is accepted.
    const auto fits = [&](Object* object) { return type.SetTarget(reference, object); };
    if (!fits(&node) && std::ranges::none_of(node.Components(), fits))
    {
        throw JsonError{fmt::format("the node '{}' has no {}", node.Name(), ShortName(type.TargetDescription()))};
    }
}

// Looks below the component's own node first, then at each of its ancestors and below it.
Node* AssetReader::FindNode(std::string_view path) const
{
    if (!_component || path == ".")
    {
        return _component ? &_component->GetNode() : nullptr;
    }
    Node* found = _component->GetNode().FindBelow(path);
    // The nearest ancestor with a match wins. An ancestor may itself be the first part of the
    // path: for `Car/Wheel`, one named `Car` is searched for `Wheel`, and for `Car` alone it is
    // the result. If that finds nothing, the whole path is tried below the same ancestor.
    for (Node* scope = _component->GetNode().Parent(); scope && !found; scope = scope->Parent())
    {
        const size_t slash = path.find('/');
        if (scope->Name() == path.substr(0, slash))
        {
            found = slash == path.npos ? scope : scope->FindBelow(path.substr(slash + 1));
        }
        if (!found)
        {
            found = scope->FindBelow(path);
        }
    }
    return found;
}

void AssetReader::AddError(std::string_view message)
{
    std::string place = Place();
    if (_component)
    {
        // The type's name is cut after its last colon: `Corvalenta::VirtualCamera` with the place
        // `_damping` gives `VirtualCamera._damping`.
        const std::string_view type = _component->Type().Name;
        place = fmt::format("{}{}{}", type.substr(type.rfind(':') + 1), place.empty() ? "" : ".", place);
    }
    _asset.Errors.push_back(fmt::format("{}: {}: {}{}{}", _asset.File->Name(),
                                        _component ? _component->GetNode().Path() : _asset.Source.Key, place,
                                        place.empty() ? "" : ": ", message));
}
}
