#include "Engine/Navigation/PathWalker.h"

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
constexpr float SideSpeed = 0.7f; // share of the walking speed
constexpr float SameLine = 0.02f; // who comes straight on is passed on the right
constexpr float Arrived = 1e-3f;

Vector3 ToVector(const float* point)
{
    return {point[0], point[1], point[2]};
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
    if (!_corridor->init(NavigationMesh::LongestRoute + 1))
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
        Place(*_mesh, _position);
    }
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
    _velocity = Vector3(0);
    Plan();
}

void PathWalker::Plan()
{
    _isPartial = false;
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
}

void PathWalker::LookAhead()
{
    std::array<Vector3, MostCorners> corners;
    std::array<unsigned char, MostCorners> flags;
    std::array<dtPolyRef, MostCorners> polygons;
    const int count = _corridor->findCorners(&corners[0].x, flags.data(), polygons.data(), MostCorners,
                                             _mesh->_query.get(), &NavigationMesh::AnyGround());
    _corners.assign(corners.begin(), corners.begin() + count);
    if (_corners.empty()) // the library takes the last 0.01 for nothing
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
    std::vector<Vector3> next;
    next.reserve(walkers.size());
    for (PathWalker* walker : walkers)
    {
        walker->PlanAnew();
        walker->StopIfArrived();
    }
    for (const PathWalker* walker : walkers)
    {
        next.push_back(walker->NextPoint(walkers, seconds));
    }
    for (std::size_t i = 0; i < walkers.size(); ++i)
    {
        walkers[i]->MoveTo(next[i], seconds);
    }
}

Vector3 PathWalker::NextPoint(std::span<PathWalker* const> walkers, float seconds) const
{
    const float distance = Speed * seconds;
    float left = distance;
    Vector3 point = _position;
    for (const Vector3& corner : _corners)
    {
        const float toCorner = glm::length(Flat(corner - point));
        point = MoveTowards(point, WithY(corner, point.y), left);
        left = std::max(0.0f, left - toCorner);
    }
    const bool isLastStep = distance >= _remaining;
    const Vector3 direction = Normalized(Flat(point - _position));
    const float side = isLastStep ? 0 : SideStep(direction, walkers) * SideSpeed * distance;
    return point + Vector3(direction.z, 0, -direction.x) * side;
}

// -1..1, positive to the right.
float PathWalker::SideStep(Vector3 direction, std::span<PathWalker* const> walkers) const
{
    const Vector3 right{direction.z, 0, -direction.x};
    float step = 0;
    for (const PathWalker* other : walkers)
    {
        const Vector3 offset = other->_position - _position;
        const float room = Radius + other->Radius;
        const float ahead = glm::dot(offset, direction);
        const float aside = glm::dot(offset, right);
        const float approach = glm::dot(_velocity - other->_velocity, direction);
        const bool isInTheWay = other != this && other->_isOnSurface && std::abs(offset.y) < 1 &&
                                std::abs(aside) < room && ahead > -room &&
                                ahead < room + std::max(0.0f, approach) * LookAheadSeconds;
        if (isInTheWay)
        {
            const float away = aside > SameLine ? -1.0f : 1.0f;
            step += away * (1 - std::abs(aside) / room);
        }
    }
    return std::clamp(step, -1.0f, 1.0f);
}

void PathWalker::MoveTo(Vector3 point, float seconds)
{
    if (_corners.empty() || Speed <= 0)
    {
        _velocity = Vector3(0);
        return;
    }
    const Vector3 before = _position;
    _corridor->movePosition(&point.x, _mesh->_query.get(), &NavigationMesh::AnyGround());
    _position = _mesh->OnGround(ToVector(_corridor->getPos()));
    _velocity = (_position - before) / seconds;
    LookAhead();
    StopIfArrived();
}

void PathWalker::StopIfArrived()
{
    if (HasPath() && !_isPartial && _remaining <= StoppingDistance)
    {
        Stop();
    }
}
}
