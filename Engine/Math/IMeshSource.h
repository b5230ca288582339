#pragma once

#include <memory>

namespace Corvalenta
{
struct MeshData;

// A component that shows a mesh: colliders without a mesh of their own take that of their node.
class IMeshSource
{
public:
    virtual std::shared_ptr<const MeshData> GetMesh() const = 0;

protected:
    ~IMeshSource() = default;
};
}
