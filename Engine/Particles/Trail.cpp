/*
 * Records where the node has been and draws these places as ribbons that narrow and fade with age.
 * Late updates drop old places and add new ones.
 */
#include "Engine/Particles/Trail.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta
{
COMPONENT(Trail, Renderer, _seconds, _width, _color, _isGrowing)

void Trail::SetGrowing(bool isGrowing)
{
    _isGrowing = isGrowing;
    if (!isGrowing && !_places.empty())
    {
        // Without this mark, the next place would be joined to the old band across the gap.
        _places.back().IsLast = true;
    }
}

void Trail::OnDisabled()
{
    Renderer::OnDisabled();
    Clear();
}

void Trail::OnLateUpdate()
{
    const double now = Engine::Current().GetClock().Now();
    while (!_places.empty() && _places.front().Time < now - _seconds)
    {
        _places.pop_front();
    }
    const Vector3 position = GetNode().ShownPosition();
    // A resting node adds no place, so its band shortens and vanishes.
    if (_isGrowing && (_places.empty() || _places.back().Position != position))
    {
        _places.push_back({now, position});
    }
}

void Trail::Draw(DrawList& frame) const
{
    const double now = Engine::Current().GetClock().Now();
    const Color tint = _color * GetTint();
    DrawnRibbon ribbon{.Layer = GetNode().Layer()};
    for (const auto& [time, position, isLast] : _places)
    {
        // With 0.5 seconds of visibility, a place 0.1 seconds old keeps 0.8 of its width and
        // alpha.
        const float rest = 1 - static_cast<float>(now - time) / _seconds;
        ribbon.Points.push_back({position, _width * rest, tint.WithAlpha(tint.A * rest)});
        if (isLast)
        {
            frame.Ribbons.push_back(ribbon);
            ribbon.Points.clear();
        }
    }
    frame.Ribbons.push_back(std::move(ribbon));
}
}
