/*
 * Builds a tree of sleeping nodes from JSON in two passes. `AddNode` copies the base, applies the
 * members and adds children recursively, but only notes in `_readings` which JSON belongs to which
 * component. `ReadFields` must run after that, when the whole tree stands, so that references can
 * find nodes that were added late. `_filled` holds the components that already have their values,
 * and `_mentioned` those that the JSON names. A `JsonError` goes to the asset's errors, and
 * building goes on.
 */
#include "Engine/Content/TemplateBuilder.h"

#include "Engine/Content/AssetReader.h"
#include "Engine/Content/TreeCopier.h"
#include "Engine/Json/Records.h"
#include "Engine/Scene/Component.h"

#include <algorithm>
#include <cctype>
#include <fmt/format.h>

namespace Corvalenta
{
Node& TemplateBuilder::AddNode(const Json& json, Node& parent, std::string_view defaultName)
{
    Node& node = NodeBuilder::CreateAsleep(std::string{defaultName}, &parent);
    // The first node to be added is the outermost one. `slot` members refer to it.
    if (!_root)
    {
        _root = &node;
    }
    // If the base cannot be copied, the members are not applied either. The node stays in the tree
    // in both cases.
    try
    {
        if (const Json* const base = json.Find("base"))
        {
            CopyBase(base->AsText(), node);
        }
        Change(node, json);
    }
    catch (const JsonError& error)
    {
        AddError(node, error.what());
    }
    return node;
}

void TemplateBuilder::CopyBase(const std::string& key, Node& node)
{
    const Detail::AssetEntry& base = _loader.LoadBase(key);
    // The name may still be empty here. A `name` in the JSON replaces it later, in `Change`.
    if (node.Name().empty())
    {
        node.SetName(base.Root->Name());
    }
    TreeCopier copier;
    copier.CopyNode(*base.Root, node);
    copier.CopyFields();
    for (const auto& [original, component] : copier.Components())
    {
        // These components have the values of the base, so `ReadFields` must not treat them as
        // new.
        _filled.insert(component);
    }
    // The slots of the base are pairs of its own nodes, so both ends are translated to their
    // copies.
    for (const auto& [owner, slot] : base.Slots)
    {
        auto* const copy = static_cast<Node*>(copier.CopyOf(const_cast<Node*>(owner)));
        _asset.Slots[copy] = static_cast<Node*>(copier.CopyOf(slot));
    }
}

void TemplateBuilder::Change(Node& node, const Json& json)
{
    // The name is read first, because messages need it, and `override` last, because it may change the new children.
    const auto rank = [](const Json::Member& member)
    {
        return member.Key == "name" ? 0 : member.Key == "children" ? 2 : member.Key == "override" ? 3 : 1;
    };
    // One pass for each rank. Members of the same rank keep the order they have in the JSON.
    for (int turn = 0; turn < 4; ++turn)
    {
        for (const Json::Member& member : json.AsObject())
        {
            if (rank(member) != turn)
            {
                continue;
            }
            try
            {
                // A capital letter marks the name of a component class. The cast is needed because
                // `isupper` is undefined for negative values. An empty key yields the terminating
                // zero here and ends as an unknown member.
                const bool isComponent = std::isupper(static_cast<unsigned char>(member.Key[0])) != 0;
                isComponent ? ChangeComponents(node, member.Key, member.Value)
                            : ChangeMember(node, member.Key, member.Value);
            }
            catch (const JsonError& error)
            {
                // Caught for each member, so that one fault does not keep the others from being
                // applied.
                AddError(node, fmt::format("{}: {}", member.Key, error.what()));
            }
        }
    }
}

void TemplateBuilder::ChangeMember(Node& node, const std::string& key, const Json& value)
{
    if (key == "name")
    {
        node.SetName(value.AsText());
    }
    else if (key == "active")
    {
        node.SetActive(value.AsFlag());
    }
    else if (key == "tag")
    {
        node.SetTag(value.AsText());
    }
    else if (key == "layer")
    {
        node.SetLayerOfSubtree(value.AsInt());
    }
    else if (key == "position")
    {
        node.SetLocalPosition(FromJson<Vector3>(value));
    }
    else if (key == "rotation")
    {
        node.SetLocalRotation(FromJson<Quaternion>(value));
    }
    else if (key == "scale")
    {
        node.SetLocalScale(value.IsNumber() ? Vector3(value.AsFloat()) : FromJson<Vector3>(value));
    }
    else if (key == "slot")
    {
        // Children that a derived template adds to its outermost node go below the slot. False
        // makes the outermost node its own slot again, which undoes a slot taken over from the
        // base.
        _asset.Slots[_root] = value.AsFlag() ? &node : _root;
    }
    else if (key == "children")
    {
        AddChildren(node, value);
    }
    else if (key == "override")
    {
        for (const auto& [path, changes] : value.AsObject())
        {
            Node* const target = node.FindBelow(path);
            if (!target)
            {
                throw JsonError{fmt::format("there is no node '{}'", path)};
            }
            Change(*target, changes);
        }
    }
    else if (key != "base")
    {
        // `AddNode` reads `base` itself, so that key is let through.
        throw JsonError{"a node has no such member"};
    }
}

void TemplateBuilder::AddChildren(Node& node, const Json& children)
{
    // The slot is looked up once for all children, because one of them may be marked as the new slot.
    const auto slot = _asset.Slots.find(&node);
    // A node without a slot takes the children itself.
    Node& parent = slot == _asset.Slots.end() ? node : *slot->second;
    for (const Json& child : children.AsList())
    {
        AddNode(child, parent);
    }
}

// `value` describes one component of the class, or is a list if there are several. Components that the node already has
// are changed, and missing ones are added. Null removes them all.
void TemplateBuilder::ChangeComponents(Node& node, const std::string& typeName, const Json& value)
{
    const ComponentType* const type = RegisteredType::Find(typeName, _asset.File->Floors()).AsComponent();
    if (!type)
    {
        throw JsonError{"it is no component"};
    }
    // Only components of exactly this class count, not those of derived classes.
    std::vector<Component*> present;
    std::ranges::copy_if(node.Components(), std::back_inserter(present),
                         [&](const Component* component) { return &component->Type() == type; });
    if (value.IsNull())
    {
        std::ranges::for_each(present, [](Component* component) { Destroy(*component); });
        return;
    }

    const std::span<const Json> all = value.IsList() ? std::span{value.AsList()} : std::span{&value, 1};
    for (size_t i = 0; i < all.size(); ++i)
    {
        // Called only for its check, so that a value that is no object is refused before a
        // component is added for it.
        all[i].AsObject();
        // With two components present, a list of three changes both and adds one. A list of one
        // changes the first and leaves the second alone.
        Component* const component = i < present.size() ? present[i] : &NodeBuilder::AddAsleep(node, *type);
        // This keeps a pointer into the JSON, which must therefore live until `ReadFields` is
        // done.
        _readings.push_back({component, &all[i]});
        _mentioned.insert(component);
    }
}

void TemplateBuilder::ReadFields(const Node& root)
{
    // This appends to `_readings`, so it has to be finished before the loop below iterates over
    // it.
    ReadNewComponents(root);
    for (const auto& [component, fields] : _readings)
    {
        // A later member, such as an override with null, may have removed the component since it
        // was noted.
        if (!component->IsDestroyed())
        {
            // The insertion succeeds only the first time. If a child adds a component and
            // `override` changes it, the first reading is new, and the second keeps the fields
            // that it leaves out.
            const bool isNew = _filled.insert(component).second;
            AssetReader{_loader, _asset}.ReadComponent(*component, *fields, isNew);
        }
    }
}

// Components that the JSON does not mention, such as companions, still have references that must find their nodes.
void TemplateBuilder::ReadNewComponents(const Node& node)
{
    // Static because `_readings` still points to it after this call.
    static const Json nothing{Json::Object{}};
    for (Component* component : node.Components())
    {
        if (!_filled.contains(component) && !_mentioned.contains(component))
        {
            _readings.push_back({component, &nothing});
        }
    }
    for (const Node* child : node.Children())
    {
        ReadNewComponents(*child);
    }
}

void TemplateBuilder::AddError(const Node& node, std::string_view message)
{
    _asset.Errors.push_back(fmt::format("{}: {}: {}", _asset.File->Name(), node.Path(), message));
}
}
