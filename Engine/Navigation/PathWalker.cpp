#include "Engine/Navigation/PathWalker.h"

#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <new>
#include <recastnavigation/DetourPathCorridor.h>

namespace Corvalenta
{
namespace
{
constexpr int MostCorners = 256;
constexpr float LookAheadSeconds = 0.6f;
constexpr float SideSpeed = 0.7f;    // share of the walking speed
constexpr float SameLine = 0.02f;    // units aside: whoever comes that straight at the walker is passed on the right
constexpr float Arrived = 1e-3f;     // units: shorter distances count as none
constexpr float SideChange = 8;      // per second: a side-step begins and ends gently
constexpr float SlowestPace = 0.6f;  // share of the speed, behind somebody who goes the same way
constexpr float HeadingReach = 0.5f; // units: a walker turns to the point of its path that is this far ahead
constexpr float DriftSpeed = 1.2f;   // the highest speed at which walkers that overlap drift apart
constexpr float Patience = 0.15f;    // seconds without getting nearer
constexpr float HopLength = 0.05f;   // units forwards and aside, for a walker that is stuck
constexpr float Elbowroom = 0.9f;    // walkers drift apart while they are nearer than this share of both radii

Vector3 ToVector(const float* point)
{
    return {point[0], point[1], point[2]};
}

Vector3 RightOf(Vector3 direction)
{
    return {direction.z, 0, -direction.x};
}

Vector3 Flat(Vector3 vector)
{
    return WithY(vector, 0);
}
}

void PathWalker::Free::operator()(dtPathCorridor* corridor) const
{
    delete corridor;
}

PathWalker::PathWalker() : _corridor(new dtPathCorridor)
{
    if (!_corridor->init(NavigationMesh::LongestRoute + 1)) // the library wants one to spare
    {
        throw std::bad_alloc();
    }
}

PathWalker::~PathWalker() = default;

bool PathWalker::Place(const NavigationMesh& mesh, Vector3 point)
{
    _mesh = &mesh;
    _meshVersion = mesh.Version();
    const NavigationMesh::Place place = mesh.FindPlace(point, NavigationMesh::Reach);
    _isOnSurface = place.Polygon != 0;
    _position = _isOnSurface ? mesh.OnGround(place.Position) : point;
    _velocity = Vector3(0);
    _corridor->reset(place.Polygon, &place.Position.x);
    Plan();
    return _isOnSurface;
}

void PathWalker::Leave()
{
    _mesh = nullptr;
    _isOnSurface = false;
    _velocity = Vector3(0);
    Plan();
}

void PathWalker::PlanAnew()
{
    if (_mesh && _meshVersion != _mesh->Version())
    {
        Correct(_position);
    }
}

void PathWalker::Correct(Vector3 position)
{
    const bool hasArrived = _hasComeToStand && !_destination;
    Place(*_mesh, position);
    _hasComeToStand = hasArrived && _isOnSurface;
}

void PathWalker::GoTo(Vector3 destination)
{
    PlanAnew();
    _destination = destination;
    Plan();
    StopIfArrived();
}

void PathWalker::Stop()
{
    _destination.reset();
    _side = 0;
    _velocity = Vector3(0);
    Plan();
}

void PathWalker::Plan()
{
    _isPartial = false;
    _hasComeToStand = false;
    _remaining = 0;
    _corners.clear();
    if (!_isOnSurface || !_destination)
    {
        return;
    }
    const NavigationMesh::Route route = _mesh->FindRoute({_corridor->getFirstPoly(), ToVector(_corridor->getPos())},
                                                         _mesh->FindPlaceAnywhere(*_destination));
    _isPartial = route.IsPartial;
    if (!route.Polygons.empty())
    {
        _corridor->setCorridor(&route.End.x, route.Polygons.data(), static_cast<int>(route.Polygons.size()));
        LookAhead();
    }
    _leastRemaining = _remaining;
    _stalledSeconds = 0;
}

void PathWalker::LookAhead()
{
    std::array<Vector3, MostCorners> corners;
    std::array<unsigned char, MostCorners> flags;
    std::array<dtPolyRef, MostCorners> polygons;
    const int count = _corridor->findCorners(&corners[0].x, flags.data(), polygons.data(), MostCorners,
                                             _mesh->_query.get(), &NavigationMesh::AnyGround());
    _corners.assign(corners.begin(), corners.begin() + count);
    if (_corners.empty()) // the library takes the last 0.01 units for nothing
    {
        _corners.push_back(ToVector(_corridor->getTarget()));
    }
    _remaining = 0;
    Vector3 from = _position;
    for (const Vector3& corner : _corners)
    {
        _remaining += glm::length(Flat(corner - from));
        from = corner;
    }
    _remaining = _remaining > Arrived ? _remaining : 0;
}

void PathWalker::Step(std::span<PathWalker* const> walkers, float seconds)
{
    for (PathWalker* walker : walkers)
    {
        walker->PlanAnew();
        walker->StopIfArrived();
        walker->_heading =
            walker->IsWalking() ? Normalized(walker->PointAhead(HeadingReach) - walker->_position) : Vector3(0);
    }
    std::vector<Move> moves;
    moves.reserve(walkers.size());
    for (std::size_t i = 0; i < walkers.size(); ++i)
    {
        moves.push_back(walkers[i]->NextMove(walkers, i, seconds));
    }
    for (std::size_t i = 0; i < walkers.size(); ++i)
    {
        walkers[i]->Make(moves[i], seconds);
    }
}

// The point of the path that is `distance` ahead, at the height of the walker's feet.
Vector3 PathWalker::PointAhead(float distance) const
{
    Vector3 point = _position;
    for (const Vector3& corner : _corners)
    {
        const float toCorner = glm::length(Flat(corner - point));
        point = MoveTowards(point, WithY(corner, point.y), distance);
        distance = std::max(0.0f, distance - toCorner);
    }
    return point;
}

PathWalker::Move PathWalker::NextMove(std::span<PathWalker* const> walkers, std::size_t own, float seconds) const
{
    if (!IsWalking())
    {
        const bool drifts = _hasComeToStand && Speed > 0;
        return {drifts ? _position + Crowding(walkers, own) * (DriftSpeed * seconds) : _position};
    }
    const float distance = Speed * seconds;
    if (distance >= _remaining)
    {
        return {PointAhead(distance)};
    }
    const Courtesy courtesy = _insistingSeconds > 0 ? Courtesy() : GiveWay(walkers, own);
    const float side = MoveTowards(_side, courtesy.Side, SideChange * seconds);
    // Side-steps shrink near the goal and end shortly before it, or the walker would circle round it.
    const float width = side * SideSpeed * Clamp01(_remaining / (2 * Radius + Arrived) - 0.5f);
    const float way = distance * courtesy.Pace;
    const Vector3 point = PointAhead(way);
    return {point + RightOf(point - _position) * width, side};
}

bool PathWalker::SharesFloorWith(const PathWalker& other) const
{
    return &other != this && other._isOnSurface && std::abs(other._position.y - _position.y) < 1;
}

PathWalker::Courtesy PathWalker::GiveWay(std::span<PathWalker* const> walkers, std::size_t own) const
{
    Courtesy courtesy;
    for (std::size_t i = 0; i < walkers.size(); ++i)
    {
        const PathWalker& other = *walkers[i];
        const Vector3 offset = other._position - _position;
        const float room = Radius + other.Radius;
        const float ahead = glm::dot(offset, _heading);
        const float aside = glm::dot(offset, RightOf(_heading));
        const float approach = glm::dot(_velocity - other._velocity, _heading);
        const bool isInTheWay = SharesFloorWith(other) && std::abs(aside) < room && ahead > -room &&
                                ahead < room + std::max(0.0f, approach) * LookAheadSeconds;
        if (!isInTheWay)
        {
            continue;
        }
        // Two walkers on one line that both stepped to the right would stay together.
        const bool isCompanion = glm::dot(other._heading, _heading) > 0.5f; // their ways differ by less than 60 degrees
        const bool stepsLeft = aside > SameLine || (isCompanion && aside > -SameLine && i < own);
        courtesy.Side += (stepsLeft ? -1 : 1) * (1 - std::abs(aside) / room);
        if (isCompanion && (ahead > SameLine || (ahead > -SameLine && i < own)))
        {
            courtesy.Pace = std::min(courtesy.Pace, Lerp(SlowestPace, 1, 2 * glm::length(offset) / room - 1));
        }
    }
    courtesy.Side = std::clamp(courtesy.Side, -1.0f, 1.0f);
    return courtesy;
}

// The direction away from walkers that overlap this one, with a length of up to 1. Only walkers that stand count:
// somebody who passes by pushes nobody away.
Vector3 PathWalker::Crowding(std::span<PathWalker* const> walkers, std::size_t own) const
{
    constexpr float goldenAngle = 137.5f;
    constexpr float stiffness = 4;    // the push is full when a quarter of the room is missing
    constexpr float faintest = 0.05f; // a weaker push moves nobody, so that all come to rest
    Vector3 push(0);
    for (std::size_t i = 0; i < walkers.size(); ++i)
    {
        const PathWalker& other = *walkers[i];
        const Vector3 away = Flat(_position - other._position);
        const float room = (Radius + other.Radius) * Elbowroom;
        const float distance = glm::length(away);
        if (distance < room && !other.IsWalking() && SharesFloorWith(other))
        {
            // Each walker leans in a direction of its own, or all that come along one line would stay on it.
            const Vector3 leaning = DirectionOfYaw(goldenAngle * static_cast<float>(own)) * (0.1f * room);
            push += Normalized(away + leaning) * (stiffness * (1 - distance / room));
        }
    }
    return glm::length(push) > faintest ? ClampLength(push, 1) : Vector3(0);
}

void PathWalker::Make(const Move& move, float seconds)
{
    const Vector3 before = _position;
    if (move.To != before)
    {
        StepTo(move.To, seconds);
    }
    _side = move.Side;
    _velocity = IsWalking() ? (_position - before) / seconds : Vector3(0);
    if (IsWalking())
    {
        CutCorner();
        LookAhead();
        WatchProgress(seconds);
        StopIfArrived();
        _hasComeToStand = !IsWalking();
    }
}

// If a step ends on the border of two polygons, the library may find that point in neither, and throws the walker to
// some far wall. The last step of a path therefore needs no search, and a thrown walker is put right.
void PathWalker::StepTo(Vector3 point, float seconds)
{
    const float length = glm::length(Flat(point - _position));
    if (IsWalking() && Speed * seconds >= _remaining)
    {
        _corridor->reset(_corridor->getLastPoly(), _corridor->getTarget());
    }
    else
    {
        _corridor->movePosition(&point.x, _mesh->_query.get(), &NavigationMesh::AnyGround());
    }
    _position = _mesh->OnGround(ToVector(_corridor->getPos()));
    if (glm::length(Flat(point - _position)) > length + Arrived)
    {
        // The walker must not become patient again with the new plan, or it would stay for good where every other step
        // throws it.
        const float leastRemaining = _leastRemaining;
        const float stalledSeconds = _stalledSeconds;
        Correct(point);
        _leastRemaining = leastRemaining;
        _stalledSeconds = stalledSeconds;
    }
}

// Leaves out a corner of the path if the next one can be reached directly. After a side-step, the path might otherwise
// lead back round a corner where nothing stands.
void PathWalker::CutCorner()
{
    if (_corners.size() > 1)
    {
        const float distance = glm::length(Flat(_corners[1] - _position));
        _corridor->optimizePathVisibility(&_corners[1].x, distance, _mesh->_query.get(), &NavigationMesh::AnyGround());
    }
}

// Notices a walker that is stuck, and lets it go on from a little further along the path and beside it, on either side
// in turn. Side-steps, or a path exactly along the border of two polygons, can make it go back and forth without end,
// and right before a corner each step may lead into the wall behind it.
void PathWalker::WatchProgress(float seconds)
{
    constexpr float leastProgress = 0.1f; // share of a whole step
    if (_remaining == 0 || _remaining < _leastRemaining - leastProgress * Speed * seconds)
    {
        _leastRemaining = _remaining;
        _stalledSeconds = 0;
    }
    else if ((_stalledSeconds += seconds) > Patience)
    {
        _hopsRight = !_hopsRight;
        Place(*_mesh, PointAhead(HopLength) + RightOf(_heading) * (_hopsRight ? HopLength : -HopLength));
        _insistingSeconds = 2 * Patience;
    }
    _insistingSeconds = std::max(_insistingSeconds - seconds, 0.0f);
}

void PathWalker::StopIfArrived()
{
    if (HasPath() && !_isPartial && _remaining <= StoppingDistance)
    {
        Stop();
    }
    else if (_isPartial && _remaining == 0)
    {
        _corners.clear(); // the walker waits for the next plan
    }
}
}
