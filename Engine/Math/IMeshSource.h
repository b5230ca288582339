#pragma once

#include <memory>

namespace Corvalenta
{
struct MeshData;

// Implemented by components that show a mesh. Colliders without a mesh of their own take that of their node.
class IMeshSource
{
public:
    // The mesh, in the space of the component's node.
    virtual std::shared_ptr<const MeshData> ShownMesh() const = 0;

protected:
    ~IMeshSource() = default;
};
}
