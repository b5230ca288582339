#pragma once

#include "Engine/Completion.h"
#include "Engine/Content/AssetFile.h"
#include "Engine/Fields/Polymorphic.h"
#include "Engine/Node.h"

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

    // Shares that live in other assets do not count as somebody's: else it would depend on what has been loaded before
    // whether an asset is there at once.
    int HandleCount() const { return _handleCount; }
    bool IsDone() const;
    void CountHandle(int change);
    // An object that holds this asset has just been made.
    void ArriveWithOwner();

    bool HasArrived = false;
    std::unique_ptr<Completion<>> Arrival; // while a load is under way
    const int* LoadsUnderWay = nullptr;    // null once the asset belongs to its handles alone

private:
    bool IsLoading() const { return LoadsUnderWay && *LoadsUnderWay > 0; }

    int _handleCount = 0;
    int _innerHandleCount = 0;
};
}
