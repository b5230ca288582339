#pragma once

#include "Engine/Navigation/NavigationMesh.h"

class dtPathCorridor;

namespace Corvalenta
{
// Somebody who walks on a surface. Walkers step aside for each other and slow down a little behind each other, and
// may overlap in narrow places: nobody can stop anybody. Those who have come to stand on one spot drift apart.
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
    // Where its way leads, whatever side-steps it makes; of length 1, or 0 while it stands.
    Vector3 Heading() const { return _heading; }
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

    struct Courtesy
    {
        float Side = 0; // -1..1, positive to the right
        float Pace = 1; // share of its speed
    };
    struct Move
    {
        Vector3 To;
        float Side = 0;
    };

    void Plan();
    void LookAhead();
    Vector3 PointAhead(float distance) const;
    // Of the walker at that place among all, as are the next two.
    Move NextMove(std::span<PathWalker* const> walkers, std::size_t own, float seconds) const;
    Courtesy GiveWay(std::span<PathWalker* const> walkers, std::size_t own) const;
    Vector3 Crowding(std::span<PathWalker* const> walkers, std::size_t own) const;
    bool IsWalking() const { return !_corners.empty() && Speed > 0; }
    bool SharesFloorWith(const PathWalker& other) const;
    void CutCorner();
    void WatchProgress(float seconds);
    void StopIfArrived();
    void Make(const Move& move, float seconds);

    const NavigationMesh* _mesh = nullptr;
    std::unique_ptr<dtPathCorridor, Free> _corridor;
    int _meshVersion = 0; // the corridor's polygons belong to it
    std::optional<Vector3> _destination;
    std::vector<Vector3> _corners; // of the way ahead
    Vector3 _position{0};
    Vector3 _velocity{0};
    Vector3 _heading{0};
    float _side = 0; // of the last step
    float _remaining = 0;
    float _leastRemaining = 0; // since it has planned
    float _stalledSeconds = 0;
    float _insistingSeconds = 0;  // for which it gives way to nobody
    bool _hasComeToStand = false; // by walking, and has had no order since
    bool _isPartial = false;
    bool _isOnSurface = false;
};
}
