#include "Games/ZazerOrivuv/Scripts/Scene/Scenery.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Clock.h"

#include <cmath>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// The space in which things float: what the camera sees and a margin, in shares of a thing's distance from the camera.
constexpr float Top = 0.25f;
constexpr float Height = 2.5f;
constexpr float NearestToAxis = 0.2f;
constexpr float FarthestFromAxis = 1.5f;
// Steps of this share of the height spread any number of things evenly over it.
constexpr float GoldenShare = 0.618f;
}

COMPONENT(FloatingThings, Component, _things, _count, _riseSpeed, _tilt, _camera)

void FloatingThings::OnStart()
{
    Random random = GetRandom().Fork();
    const Vector3 eye = _camera->Position();
    for (int i = 0; i < _count; ++i)
    {
        // Put most things near the tower, because an upright screen shows nothing else.
        const float outward = std::pow(static_cast<float>(i) / static_cast<float>(_count), 2.2f);
        const float x = std::lerp(NearestToAxis + random.Float(0, 0.14f), FarthestFromAxis, outward);
        const float y = Top - Height * std::fmod(static_cast<float>(i) * GoldenShare, 1.0f);
        const float depth = random.Float(17, 32); // from the camera; behind the tower
        const Vector3 place = eye + Vector3{i % 2 == 0 ? x : -x, y, 1} * depth;
        constexpr float pitch = 25; // degrees; turns the thing's front up to the camera
        const Quaternion tilt = FromEuler(pitch, 0, random.Float(-_tilt, _tilt));
        _things[i % _things.size()].Instantiate(GetNode(), {place, tilt});
    }
}

void FloatingThings::OnLateUpdate()
{
    const Vector3 eye = _camera->Position();
    for (Node* thing : GetNode().Children())
    {
        Vector3 place = thing->Position() + Axis::Up * (_riseSpeed * DeltaTime());
        if (const float distance = place.z - eye.z; place.y > eye.y + Top * distance)
        {
            place.y -= Height * distance;
        }
        thing->SetPosition(place);
    }
}

COMPONENT(PoleStripes, Component, _stripe, _count, _spacing)

void PoleStripes::OnStart()
{
    for (int i = 0; i < _count; ++i)
    {
        _stripe.Instantiate(GetNode()).SetLocalPosition({0, -_spacing * static_cast<float>(i), 0});
    }
}
}
