#pragma once

#include "Engine/Drawing/Primitive.h"
#include "Engine/Engine.h"
#include "Engine/Math/Bounds.h"

#include <array>
#include <memory>

namespace Corvalenta
{
// Keeps one shared mesh of each primitive for code that needs its triangles, such as colliders.
class Primitives final : public EngineSystem
{
public:
    static Primitives& Current() { return Engine::Current().Get<Primitives>(); }

    const std::shared_ptr<const MeshData>& MeshOf(Primitive shape);

    static Bounds BoundsOf(Primitive shape);

private:
    std::array<std::shared_ptr<const MeshData>, static_cast<std::size_t>(Primitive::Count)> _meshes;
};
}
