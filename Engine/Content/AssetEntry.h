#pragma once

#include "Engine/Content/AssetFile.h"
#include "Engine/Fields/Polymorphic.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Completion.h"

#include <map>
#include <memory>

namespace Corvalenta::Detail
{
// One asset: where it is written, and what it became when it was loaded. The content stays until the engine ends,
// because whoever read it may still refer to it. Once the last handle is gone, the next one has to wait a frame for it
// again.
class AssetEntry
{
public:
    enum class LoadState : uint8_t
    {
        Unloaded,
        Loading, // its objects are being made, and then their fields read
        Loaded,
        Failed,
    };

    AssetSource Source;
    std::shared_ptr<const AssetFile> File; // null: there is no such asset

    LoadState State = LoadState::Unloaded;
    std::vector<std::string> Errors;
    std::unique_ptr<Polymorphic> Data;
    Node* Root = nullptr; // of a scene: a node that holds its roots
    bool IsScene = false;
    // For nodes that do not take the children of derived templates themselves: the node below them that does ("slot").
    std::map<const Node*, Node*> Slots;

    // Handles that are held by other assets are counted apart. Otherwise it would depend on what has been loaded before
    // whether an asset is there at once.
    int HandleCount = 0;
    int InnerHandleCount = 0;
    bool HasArrived = false;               // whether the current handles give the content
    std::unique_ptr<Completion<>> Arrival; // while a load is under way

    bool IsLoading() const { return LoadsUnderWay && *LoadsUnderWay > 0; }
    bool IsAbandoned() const { return !LoadsUnderWay && HandleCount + InnerHandleCount == 0; }
    // The number of loads under way, of all assets together. Null if `Assets` does not own this entry, or no longer
    // does: then the last handle deletes it.
    const int* LoadsUnderWay = nullptr;
};
}
