#pragma once

#include <memory>

namespace Corvalenta
{
struct MeshData;

// A component that shows a mesh: colliders without a mesh of their own take that of their node.
class IMeshSource
{
public:
    // In the space of its node.
    virtual std::shared_ptr<const MeshData> ShownMesh() const = 0;

protected:
    ~IMeshSource() = default;
};
}
