#pragma once

#include "Engine/Navigation/NavigationMesh.h"

class dtPathCorridor;

namespace Corvalenta
{
// Somebody who walks on a surface. Walkers give way to each other sideways only and may overlap in narrow places:
// nobody can stop anybody.
class PathWalker
{
public:
    float Speed = 3.5f;
    float Radius = 0.3f;
    float StoppingDistance = 0;

    PathWalker();
    ~PathWalker();

    // Puts it on the floor next to the point, if there is some within `NavigationMesh::Reach`, and plans its way anew.
    bool Place(const NavigationMesh& mesh, Vector3 point);
    // Before the surface ends. The destination waits for the next one.
    void Leave();
    const NavigationMesh* Surface() const { return _mesh; }

    // After a build, which does away with all plans. Called by whoever needs the new way before the next step.
    void PlanAnew();

    // Planned when the call returns. A destination off the surface stands for the point of the surface next to it.
    void GoTo(Vector3 destination);
    void Stop();

    Vector3 Position() const { return _position; }
    Vector3 Velocity() const { return _velocity; }
    bool IsOnSurface() const { return _isOnSurface; }
    bool HasDestination() const { return _destination.has_value(); }

    // From `GoTo` until it has arrived. Who waits at the end of a partial path has not.
    bool HasPath() const { return _isOnSurface && _destination; }
    bool IsPathPartial() const { return _isPartial; }
    float RemainingDistance() const { return _remaining; } // along the path

    // Where the way ahead bends, the nearest first; of a long way only the first few.
    std::span<const Vector3> Corners() const { return _corners; }

    // All walkers of a surface together, so that their order does not matter.
    static void Step(std::span<PathWalker* const> walkers, float seconds);

private:
    struct Free
    {
        void operator()(dtPathCorridor* corridor) const;
    };

    void Plan();
    void LookAhead();
    Vector3 NextPoint(std::span<PathWalker* const> walkers, float seconds) const;
    float SideStep(Vector3 direction, std::span<PathWalker* const> walkers) const;
    void StopIfArrived();
    void MoveTo(Vector3 point, float seconds);

    const NavigationMesh* _mesh = nullptr;
    std::unique_ptr<dtPathCorridor, Free> _corridor;
    int _meshVersion = 0; // the corridor's polygons belong to it
    std::optional<Vector3> _destination;
    std::vector<Vector3> _corners; // of the way ahead
    Vector3 _position{0};
    Vector3 _velocity{0};
    float _remaining = 0;
    bool _isPartial = false;
    bool _isOnSurface = false;
};
}
