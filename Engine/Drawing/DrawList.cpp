#include "Engine/Drawing/DrawList.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
// Differences below these come from rounding: stages stand thousands of units away from the origin, where positions are
// only exact to a two-thousandth.
constexpr float PositionNoise = 2e-3f;
constexpr float AxisNoise = 1e-4f;

bool IsSmall(Vector3 difference, float noise)
{
    return glm::dot(difference, difference) <= noise * noise;
}

// `shift` is the way from the stage of `a` to the stage of `b`.
template <class Drawn>
bool AreAlike(Drawn a, const Drawn& b, Vector3 shift)
{
    const Matrix4 change = b.Matrix - a.Matrix;
    a.Matrix = b.Matrix;
    return IsSmall(change[0], AxisNoise) && IsSmall(change[1], AxisNoise) && IsSmall(change[2], AxisNoise) &&
           IsSmall(Vector3(change[3]) - shift, PositionNoise) && a == b;
}

bool AreAlike(DrawnCamera a, const DrawnCamera& b)
{
    const bool looksTheSameWay =
        IsSmall(a.View.Forward() - b.View.Forward(), AxisNoise) && IsSmall(a.View.Up() - b.View.Up(), AxisNoise);
    a.View = b.View;
    return looksTheSameWay && a == b;
}

bool HasWhatNeverRests(const DrawList& stage)
{
    return !stage.Particles.empty() || !stage.Ribbons.empty();
}
}

bool LookAlike(const DrawList& a, const DrawList& b)
{
    if (a.Cameras.size() != 1 || b.Cameras.size() != 1 || HasWhatNeverRests(a) || HasWhatNeverRests(b))
    {
        return false;
    }
    const Vector3 shift = b.Cameras[0].View.Position - a.Cameras[0].View.Position;
    const auto areAlike = [shift](const auto& first, const auto& second) { return AreAlike(first, second, shift); };
    return AreAlike(a.Cameras[0], b.Cameras[0]) && a.Surroundings == b.Surroundings &&
           std::ranges::equal(a.Meshes, b.Meshes, areAlike) && std::ranges::equal(a.Signs, b.Signs, areAlike);
}
}
