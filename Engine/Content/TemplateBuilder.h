#pragma once

#include "Engine/Content/AssetEntry.h"
#include "Engine/Content/AssetLoader.h"

#include <unordered_set>

namespace Corvalenta
{
// Builds the node tree of a template or scene: first all nodes and components, then their fields, so that these can
// refer to any of them.
class TemplateBuilder
{
public:
    TemplateBuilder(AssetLoader& loader, Detail::AssetEntry& asset) : _loader(loader), _asset(asset) {}

    // Adds a node with all that is below it. If the JSON gives no name, the node is called `defaultName`, or like its
    // base template if that is empty.
    Node& AddNode(const Json& json, Node& parent, std::string_view defaultName = {});
    void ReadFields(const Node& root);

private:
    struct Reading
    {
        Component* Target;
        const Json* Fields;
    };

    void CopyBase(const std::string& key, Node& node);
    void Change(Node& node, const Json& json);
    void ChangeMember(Node& node, const std::string& key, const Json& value);
    void ChangeComponents(Node& node, const std::string& typeName, const Json& value);
    void AddChildren(Node& node, const Json& children);
    void ReadNewComponents(const Node& node);
    void AddError(const Node& node, std::string_view message);

    AssetLoader& _loader;
    Detail::AssetEntry& _asset;
    Node* _root = nullptr;
    std::vector<Reading> _readings;                  // done by `ReadFields`, when all nodes exist
    std::unordered_set<const Component*> _mentioned; // components that the JSON changes or adds
    // Components whose fields have their values: those from base templates, and those that have been read.
    std::unordered_set<const Component*> _filled;
};
}
