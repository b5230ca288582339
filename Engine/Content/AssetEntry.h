#pragma once

#include "Engine/Content/AssetFile.h"
#include "Engine/Fields/Polymorphic.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Completion.h"

#include <map>
#include <memory>
#include <optional>

namespace Corvalenta::Detail
{
// One asset: where it is written, and what it became when it was loaded. Content stays until the engine ends, because
// whoever read it may still refer to it; what ends with the last handle is only the right to find it at once.
class AssetEntry
{
public:
    enum class LoadState : uint8_t
    {
        Unloaded,
        Loading, // its objects exist, but their fields are still being read
        Loaded,
        Failed,
    };

    AssetSource Source;
    std::shared_ptr<const AssetFile> File; // null: there is no such asset

    LoadState State = LoadState::Unloaded;
    std::vector<std::string> Errors;
    std::unique_ptr<Polymorphic> Data;
    std::optional<std::string> Text;
    Node* Root = nullptr; // of a scene: a node that holds its roots
    bool IsScene = false;
    // Which node takes the children that are added to a node of the tree, where it is not that node itself.
    std::map<const Node*, Node*> Slots;

    // Handles that are part of other assets do not count as somebody's: else it would depend on what has been loaded
    // before whether an asset is there at once.
    int HandleCount = 0;
    int InnerHandleCount = 0;
    bool HasArrived = false;               // for those who have a handle now
    std::unique_ptr<Completion<>> Arrival; // while a load is under way

    bool IsLoading() const { return LoadsUnderWay && *LoadsUnderWay > 0; }
    bool IsAbandoned() const { return !LoadsUnderWay && HandleCount + InnerHandleCount == 0; }
    // Of all assets. Null once this one belongs to its handles alone.
    const int* LoadsUnderWay = nullptr;
};
}
