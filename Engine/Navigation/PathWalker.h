#pragma once

#include "Engine/Navigation/NavigationMesh.h"

class dtPathCorridor;

namespace Corvalenta
{
// Somebody who walks on a surface. Walkers step aside for each other and slow down a little behind each other. They may
// overlap in narrow places, so nobody can block anybody. Walkers that have stopped at the same spot drift apart.
class PathWalker
{
public:
    float Speed = 3.5f;
    float Radius = 0.3f;
    float StoppingDistance = 0;

    PathWalker();
    ~PathWalker();

    // Puts the walker onto the floor within `NavigationMesh::Reach` of the point, and plans its path again. Returns
    // false if there is no floor.
    bool Place(const NavigationMesh& mesh, Vector3 point);
    // Must be called before the surface is destroyed. The walker keeps its destination for the next surface.
    void Leave();
    const NavigationMesh* Surface() const { return _mesh; }

    // Plans the path again after a build, which makes all plans invalid. This happens in the next step anyway; call it
    // only if you need the new path before that.
    void PlanAnew();

    // Plans the path at once. If the destination is off the surface, the nearest point of the surface is used instead.
    void GoTo(Vector3 destination);
    void Stop();

    Vector3 Position() const { return _position; }
    Vector3 Velocity() const { return _velocity; }
    // The direction of the path, without side-steps. It has the length 1, or 0 while the walker stands.
    Vector3 Heading() const { return _heading; }
    bool IsOnSurface() const { return _isOnSurface; }
    bool HasDestination() const { return _destination.has_value(); }

    // True from `GoTo` until the walker has arrived. Waiting at the end of a partial path does not count as arrived.
    bool HasPath() const { return _isOnSurface && _destination; }
    bool IsPathPartial() const { return _isPartial; }
    float RemainingDistance() const { return _remaining; } // along the path

    // The next points at which the path bends, the nearest one first, and then its end. Of a very long path, these are
    // only the first ones.
    std::span<const Vector3> Corners() const { return _corners; }

    // Moves all walkers at once: each decides by where the others were before the step.
    static void Step(std::span<PathWalker* const> walkers, float seconds);

private:
    struct Free
    {
        void operator()(dtPathCorridor* corridor) const;
    };

    struct Courtesy
    {
        float Side = 0; // how far it steps aside, from -1 to 1, positive to the right
        float Pace = 1; // fraction of the walker's speed
    };
    struct Move
    {
        Vector3 To;
        float Side = 0;
    };

    // Like `Place`, but a walker that has arrived still makes room for others.
    void Correct(Vector3 position);
    void Plan();
    void LookAhead();
    Vector3 PointAhead(float distance) const;
    // `NextMove`, `GiveWay` and `Crowding` calculate for the walker `walkers[own]`: its next movement, how it steps
    // aside for others, and how it drifts away from those who stand too close.
    Move NextMove(std::span<PathWalker* const> walkers, std::size_t own, float seconds) const;
    Courtesy GiveWay(std::span<PathWalker* const> walkers, std::size_t own) const;
    Vector3 Crowding(std::span<PathWalker* const> walkers, std::size_t own) const;
    bool IsWalking() const { return !_corners.empty() && Speed > 0; }
    bool SharesFloorWith(const PathWalker& other) const;
    void CutCorner();
    void WatchProgress(float seconds);
    void StopIfArrived();
    void Make(const Move& move, float seconds);
    void StepTo(Vector3 point, float seconds);

    const NavigationMesh* _mesh = nullptr;
    std::unique_ptr<dtPathCorridor, Free> _corridor;
    int _meshVersion = 0; // the version of the mesh to which the corridor's polygons belong
    std::optional<Vector3> _destination;
    std::vector<Vector3> _corners; // of the way ahead
    Vector3 _position{0};
    Vector3 _velocity{0};
    Vector3 _heading{0};
    float _side = 0; // of the last step
    float _remaining = 0;
    float _leastRemaining = 0; // the shortest remaining distance since the path was planned
    float _stalledSeconds = 0;
    float _insistingSeconds = 0;  // for this long, the walker steps aside for nobody, because it was stuck
    bool _hasComeToStand = false; // whether it has walked its path to the end, and has got no new one since
    bool _hopsRight = false;      // the last time when it was stuck
    bool _isPartial = false;
    bool _isOnSurface = false;
};
}
