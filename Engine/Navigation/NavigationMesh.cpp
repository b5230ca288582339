#include "Engine/Navigation/NavigationMesh.h"

#include "Engine/Navigation/NavigationBuilder.h"

#include <cmath>
#include <new>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

namespace Corvalenta
{
namespace
{
constexpr int MostPolygons = 1 << 16;
constexpr int MostSearched = 1 << 13;

// One tile holds the whole surface, wherever it lies, so that a build only exchanges it.
constexpr float TileSize = 2e6f;

bool IsFinite(Vector3 point)
{
    return std::isfinite(point.x) && std::isfinite(point.y) && std::isfinite(point.z);
}
}

void NavigationMesh::Free::operator()(dtNavMesh* mesh) const
{
    dtFreeNavMesh(mesh);
}

void NavigationMesh::Free::operator()(dtNavMeshQuery* query) const
{
    dtFreeNavMeshQuery(query);
}

NavigationMesh::NavigationMesh() : _mesh(dtAllocNavMesh()), _query(dtAllocNavMeshQuery())
{
    dtNavMeshParams params{};
    params.orig[0] = params.orig[2] = -TileSize / 2;
    params.tileWidth = params.tileHeight = TileSize;
    params.maxTiles = 1;
    params.maxPolys = MostPolygons;
    if (!_mesh || !_query || dtStatusFailed(_mesh->init(&params)) ||
        dtStatusFailed(_query->init(_mesh.get(), MostSearched)))
    {
        throw std::bad_alloc();
    }
}

NavigationMesh::~NavigationMesh() = default;

void NavigationMesh::Build(std::span<const NavigationShape> shapes, const NavigationSettings& settings)
{
    NavigationTile tile = BuildNavigationTile(shapes, settings);
    _mesh->removeTile(_mesh->getTileRefAt(0, 0, 0), nullptr, nullptr);
    if (tile.Data && dtStatusSucceed(_mesh->addTile(tile.Data.get(), tile.Size, DT_TILE_FREE_DATA, 0, nullptr)))
    {
        tile.Data.release();
    }
    _ground = GroundHeights(shapes, settings);
    ++_version;
}

std::optional<Vector3> NavigationMesh::NearestPoint(Vector3 point, float radius) const
{
    const Place place = FindPlace(point, radius);
    const Vector3 onGround = OnGround(place.Position);
    return place.Polygon && glm::distance(point, onGround) <= radius ? std::optional(onGround) : std::nullopt;
}

bool NavigationMesh::HasCompletePath(Vector3 from, Vector3 to) const
{
    const Place start = FindPlace(from, Reach);
    const Place end = FindPlace(to, Reach);
    return start.Polygon && end.Polygon && !FindRoute(start, end).IsPartial;
}

const dtQueryFilter& NavigationMesh::AnyGround()
{
    static const dtQueryFilter filter;
    return filter;
}

NavigationMesh::Place NavigationMesh::FindPlace(Vector3 point, float radius) const
{
    Place place;
    if (IsFinite(point))
    {
        const Vector3 extents{radius};
        _query->findNearestPoly(&point.x, &extents.x, &AnyGround(), &place.Polygon, &place.Position.x);
    }
    return place;
}

NavigationMesh::Place NavigationMesh::FindPlaceAnywhere(Vector3 point) const
{
    Place place;
    for (float radius = Reach; !place.Polygon && radius < TileSize / 2; radius *= 30)
    {
        place = FindPlace(point, radius);
    }
    return place;
}

NavigationMesh::Route NavigationMesh::FindRoute(const Place& from, const Place& to) const
{
    Route route{std::vector<unsigned int>(LongestRoute), to.Position};
    int count = 0;
    _query->findPath(from.Polygon, to.Polygon, &from.Position.x, &to.Position.x, &AnyGround(), route.Polygons.data(),
                     &count, LongestRoute);
    route.Polygons.resize(count);
    route.IsPartial = count == 0 || route.Polygons.back() != to.Polygon;
    if (route.IsPartial && count > 0)
    {
        _query->closestPointOnPoly(route.Polygons.back(), &to.Position.x, &route.End.x, nullptr);
    }
    return route;
}

Vector3 NavigationMesh::OnGround(Vector3 position) const
{
    return WithY(position, _ground.At(position).value_or(position.y));
}
}
