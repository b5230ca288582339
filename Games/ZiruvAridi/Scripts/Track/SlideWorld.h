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
// Things of one sort that stand or hover on both sides of whatever track is raced.
struct SceneryBand
{
    std::vector<Template<Node>> Things; // in turn
    float Spacing = 100;                // along the track
    Vector2 Distance{50, 200};          // to the side; no stretch of the track comes nearer than the first
    Vector2 Height{0};
    bool IsHeightFromTrack = false;
    Vector2 Scale{1};

    void Fields(FieldVisitor& visit);
};

// The root of a world's template: its scenery and its fog.
class SlideWorld final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Node& StartArea() const { return *_startArea; }
    // The same track always gets the same scenery.
    void Surround(const Spline& track) const;

    void ApplyStartFog() const { SetFog(_startAreaFogStartDistace, _startAreaFogEndDistance); }
    // From the mist of the start area to the view of the race, in one or two seconds.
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
