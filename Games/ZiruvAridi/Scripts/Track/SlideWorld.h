#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Environment;
class Spline;
}

namespace Corvalenta::ZiruvAridi
{
// Objects of one kind that are placed on both sides of any track.
struct SceneryBand
{
    std::vector<Template<Node>> Things; // used one after the other
    float Spacing = 100;                // distance between two objects along the track
    // Smallest and largest distance to the side; no part of the track is nearer than the smallest.
    Vector2 Distance{50, 200};
    Vector2 Height{0}; // lowest and highest
    bool IsHeightFromTrack = false;
    Vector2 Scale{1}; // smallest and largest

    void Fields(FieldVisitor& visit);
};

// Belongs on the root of a world's template. Creates the scenery and controls the fog.
class SlideWorld final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Node& StartArea() const { return *_startArea; }
    // Creates the scenery. The result is always the same for the same track.
    void Surround(const Spline& track) const;

    void ApplyStartFog() const { SetFog(_startAreaFogStartDistace, _startAreaFogEndDistance); }
    // Changes from the dense fog of the start area to that of the race, within one or two seconds.
    Task<> OpenFog(CancellationToken ct = {}) const;

private:
    void Scatter(const SceneryBand& band, const Spline& track) const;
    void SetFog(float start, float end) const;

    Ref<Node> _startArea;
    Ref<Environment> _environment;
    bool _useFog = true;
    float _startAreaFogStartDistace = 7.5f;
    float _startAreaFogEndDistance = 52.7f;
    float _raceFogStartDistance = 100;
    float _raceFogEndDistance = 3000;
    std::vector<SceneryBand> _scenery;
};
}
