/*
 * Sweeps a cross-section along the curve of the node's spline and keeps the result as one mesh per
 * stripe. `Draw` and `ShownMesh` both get their meshes from `Stripes`, which builds them when
 * first asked and again after `SetSection` or a new version of the spline. The points stay in the
 * node's space, and `Draw` adds the node's matrix.
 */
#include "Engine/Splines/SplineMesh.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <span>

namespace Corvalenta
{
namespace
{
// Lower limit for the stripe length and the step, so that a field of 0 or below neither divides by
// zero nor gives endless rows.
constexpr float ShortestStep = 0.05f;

// Adds the directions of the two edges at a point and turns the sum a quarter to the left: from
// (-0.5, 0) to (0.5, 0) the normal is (0, 1). At an end or a doubled point one difference is zero
// and the other edge alone counts, which needs `Normalized` to accept a zero vector.
Vector2 NormalAt(std::span<const Vector2> section, std::size_t index)
{
    const Vector2 here = section[index];
    const Vector2 before = section[index > 0 ? index - 1 : index];
    const Vector2 after = section[std::min(index + 1, section.size() - 1)];
    const Vector2 along = Normalized(Normalized(here - before) + Normalized(after - here));
    return {-along.y, along.x};
}

// The surface between two shares of the curve.
MeshData Sweep(std::span<const Vector2> section, const SplineCurve& curve, float from, float to, int steps)
{
    MeshData mesh;
    const int row = static_cast<int>(section.size());
    for (int step = 0; step <= steps; ++step)
    {
        const SplineSample sample = curve.Evaluate(glm::mix(from, to, static_cast<float>(step) / steps));
        for (int i = 0; i < row; ++i)
        {
            mesh.Points.push_back(sample.Position + sample.Rotation * Vector3(section[i] * sample.Size, 0));
            mesh.Normals.push_back(sample.Rotation * Vector3(NormalAt(section, i), 0));
            // The first row and the first point have nothing behind them to join, and a doubled
            // point has no edge to its twin.
            if (step > 0 && i > 0 && section[i] != section[i - 1])
            {
                // With two points per row, step 1 and i 1 give here 3 and behind 1, so the
                // triangles are 0, 2, 3 and 0, 3, 1.
                const int here = step * row + i;
                const int behind = here - row;
                mesh.Triangles.insert(mesh.Triangles.end(), {behind - 1, here - 1, here, behind - 1, here, behind});
            }
        }
    }
    return mesh;
}
}

COMPONENT(SplineMesh, Renderer, _section, _colors, _stripeLength, _step, _isUnlit)

void SplineMesh::SetSection(std::vector<Vector2> section)
{
    _section = std::move(section);
    _builtFor.reset();
}

const std::vector<std::shared_ptr<const MeshData>>& SplineMesh::Stripes() const
{
    const Spline* spline = Get<Spline>();
    if (!spline || _builtFor == spline->Version())
    {
        return _stripes;
    }
    // Set before the build, so that a curve without length is not tried again on each call.
    _builtFor = spline->Version();
    _stripes.clear();
    const SplineCurve curve(spline->Points()); // in the node's space, so that it may move
    if (curve.Length() > 0 && _section.size() > 1)
    {
        // A length of 11 with stripes of 4 gives 3 stripes of about 3.67, and a step of 1 then
        // gives 4 steps in each.
        const int count = std::max(RoundToInt(curve.Length() / std::max(_stripeLength, ShortestStep)), 1);
        const int steps = std::max(CeilToInt(curve.Length() / count / std::max(_step, ShortestStep)), 1);
        // One stripe's end and the next one's start come from the same division, so they meet
        // without a gap.
        const auto shareAt = [count](int stripe) { return static_cast<float>(stripe) / count; };
        for (int i = 0; i < count; ++i)
        {
            _stripes.push_back(
                std::make_shared<const MeshData>(Sweep(_section, curve, shareAt(i), shareAt(i + 1), steps)));
        }
    }
    return _stripes;
}

std::shared_ptr<const MeshData> SplineMesh::ShownMesh() const
{
    const auto whole = std::make_shared<MeshData>();
    for (const auto& stripe : Stripes())
    {
        whole->Add(*stripe, Matrix4(1));
    }
    return whole;
}

Bounds SplineMesh::LocalBounds() const
{
    return ShownMesh()->GetBounds();
}

void SplineMesh::Draw(DrawList& frame) const
{
    const Matrix4 place = GetNode().ShownMatrix();
    const auto& stripes = Stripes();
    for (std::size_t i = 0; i < stripes.size(); ++i)
    {
        // With two colors, stripes 0, 2 and 4 take the first. The check for an empty list also
        // prevents a modulo by zero.
        const Color color = _colors.empty() ? Color::White : _colors[i % _colors.size()];
        AddSolid(frame, place, color, _isUnlit).Mesh = stripes[i];
    }
}
}
