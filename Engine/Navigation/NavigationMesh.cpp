/*
 * Keeps the walkable surface as a Detour mesh of tiles and answers questions about places and
 * routes on it. `Build` compares the fingerprints of the new shapes with those of the last build,
 * removes tiles that have changed or gone, and builds the ones that are then lacking. Queries
 * first bring a point onto a polygon with `FindPlace`; only places that have a polygon can go into
 * `FindRoute`. Heights come from `_ground`, since the polygons follow the shapes only roughly.
 */
#include "Engine/Navigation/NavigationMesh.h"

#include "Engine/Core/Log.h"
#include "Engine/Navigation/NavigationBuilder.h"
#include "Engine/Navigation/NavigationPolygons.h"

#include <algorithm>
#include <cmath>
#include <new>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

namespace Corvalenta
{
namespace
{
// The library's ids have 32 bits: more would not fit in beside `NavigationGrid::MostTiles`.
constexpr int MostPolygonsInTile = 1 << 11;
// A search that needs more ends early, and `FindRoute` then reports a partial route.
constexpr int MostSearched = 1 << 13; // polygons that one search for a path looks at

constexpr float Outskirts = 100;      // units: a search for a place begins no farther outside the surface
constexpr float EndOfTheWorld = 1e6f; // units from the origin: no shape may lie farther away

bool IsFinite(Vector3 point)
{
    return std::isfinite(point.x) && std::isfinite(point.y) && std::isfinite(point.z);
}

// Empty if a point lies beyond `EndOfTheWorld`.
std::optional<Bounds> BoundsOf(std::span<const NavigationShape> shapes)
{
    std::optional<Bounds> all;
    for (const NavigationShape& shape : shapes)
    {
        // The comparison is also false for NaN, so such points are refused too.
        if (!std::ranges::all_of(shape.Points, [](Vector3 point) { return glm::length(point) < EndOfTheWorld; }))
        {
            return std::nullopt;
        }
        if (!shape.Points.empty())
        {
            const Bounds bounds = Bounds::Of(shape.Points);
            all = all ? all->Joined(bounds) : bounds;
        }
    }
    // No points at all is no error: the bounds are then the default ones, not missing.
    return all.value_or(Bounds());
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

NavigationMesh::NavigationMesh()
{
    // Queries need a mesh even before the first build. This one has no tiles, so they find
    // nothing.
    Reset({});
}

NavigationMesh::~NavigationMesh() = default;

void NavigationMesh::Reset(const NavigationGrid& grid)
{
    _grid = grid;
    // The new mesh has no tiles. Fingerprints left over would make `Build` take them for built.
    _fingerprints.clear();
    _mesh.reset(dtAllocNavMesh());
    _query.reset(dtAllocNavMeshQuery());
    dtNavMeshParams params{};
    // The library works out tile numbers from this origin and the tile size, so both must match
    // the grid.
    params.orig[0] = grid.CornerOf({0, 0}).x;
    params.orig[2] = grid.CornerOf({0, 0}).z;
    params.tileWidth = params.tileHeight = grid.TileSize();
    // 2048 tiles and 2048 polygons take 11 bits each of a 32-bit id. The 10 left over for its salt
    // are the fewest that `init` accepts.
    params.maxTiles = NavigationGrid::MostTiles;
    params.maxPolys = MostPolygonsInTile;
    if (!_mesh || !_query || dtStatusFailed(_mesh->init(&params)) ||
        dtStatusFailed(_query->init(_mesh.get(), MostSearched)))
    {
        throw std::bad_alloc();
    }
}

void NavigationMesh::Build(std::span<const NavigationShape> shapes, const NavigationSettings& settings)
{
    const std::optional<Bounds> bounds = BoundsOf(shapes);
    if (!bounds)
    {
        LogError("Navigation surface: a collider has no finite size");
        // One such collider leaves the whole surface empty, and the tiles of earlier builds are
        // removed below.
        shapes = {};
    }
    _bounds = bounds.value_or(Bounds());
    // The bounds matter only through the cell size. A floor that grows but keeps its cells also
    // keeps its tiles.
    if (const NavigationGrid grid(settings, _bounds); grid != _grid)
    {
        Reset(grid);
        if (grid.Settings() != settings)
        {
            LogWarning("Navigation surface: {:.0f} x {:.0f} units are too much for cells of {}; they are {:.2f} now",
                       _bounds.Size().x, _bounds.Size().z, settings.CellSize, grid.Settings().CellSize);
        }
    }

    const auto contents = _grid.Distribute(shapes);
    // Loops over a copy, because `RemoveTile` erases from the map.
    for (const auto& [tile, fingerprint] : std::map(_fingerprints))
    {
        if (const auto now = contents.find(tile); now == contents.end() || now->second.Fingerprint != fingerprint)
        {
            RemoveTile(tile);
        }
    }
    _builtTileCount = 0;
    for (const auto& [tile, content] : contents)
    {
        // Lacks a fingerprint if the tile is new or was just removed as changed. All others stay
        // as they are.
        if (!_fingerprints.contains(tile))
        {
            BuildTile(tile, content);
        }
    }
    // Comes after all tiles are in place, because an island can reach across several of them.
    CloseSmallIslands(*_mesh, settings.SmallestIsland);
    _ground = GroundHeights(shapes, settings);
    // Grows even if no tile has changed.
    ++_version;
}

void NavigationMesh::RemoveTile(NavigationGrid::Tile tile)
{
    constexpr int onlyLayer = 0;
    // A tile without floor was never added. Its reference is 0, which the library turns down, and
    // only the fingerprint goes.
    _mesh->removeTile(_mesh->getTileRefAt(tile.first, tile.second, onlyLayer), nullptr, nullptr); // frees the data
    _fingerprints.erase(tile);
}

void NavigationMesh::BuildTile(NavigationGrid::Tile tile, const NavigationGrid::Content& content)
{
    NavigationTile built = BuildNavigationTile(_grid, tile, content.Shapes);
    constexpr int anyId = 0;
    // The mesh takes over the data only if adding succeeds. Otherwise `built` still owns and frees
    // it.
    if (built.Data && dtStatusSucceed(_mesh->addTile(built.Data.get(), built.Size, DT_TILE_FREE_DATA, anyId, nullptr)))
    {
        built.Data.release();
    }
    // Also noted for a tile without floor, so that it is not built again until its shapes change.
    _fingerprints[tile] = content.Fingerprint;
    ++_builtTileCount;
}

std::optional<Vector3> NavigationMesh::NearestPoint(Vector3 point, float radius) const
{
    const Place place = FindPlace(point, radius);
    const Vector3 onGround = OnGround(place.Position);
    // The library searches a box, and the height may change on the ground, so the distance is
    // checked again. For a radius of 1, a point 0.9 off along both x and z is about 1.27 away and
    // does not count.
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
    // The default filter lets through polygons that have a flag set, as the builder gives them.
    static const dtQueryFilter filter;
    return filter;
}

NavigationMesh::Place NavigationMesh::FindPlace(Vector3 point, float radius) const
{
    Place place;
    if (IsFinite(point))
    {
        // The library looks at every tile within the radius, also where there are none.
        const Vector3 center = Bounds{_bounds.Center, _bounds.Extents + Outskirts}.ClosestPoint(point);
        // No larger than it takes to cover the surface. With extents of 50 and a center 80 away,
        // 80 + 50 + 1 = 131 is enough, even for a radius of 900.
        const Vector3 extents = glm::min(Vector3(radius), glm::abs(center - _bounds.Center) + _bounds.Extents + Reach);
        _query->findNearestPoly(&center.x, &extents.x, &AnyGround(), &place.Polygon, &place.Position.x);
    }
    return place;
}

NavigationMesh::Place NavigationMesh::FindPlaceAnywhere(Vector3 point) const
{
    Place place;
    // Tries 1, 30, 900, 27000 and 810000 units. Most of the cost of a wide search is spared when
    // floor is near.
    for (float radius = Reach; !place.Polygon && radius < EndOfTheWorld; radius *= 30)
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
    // If the destination cannot be reached, the library's path leads to the polygon nearest to it.
    // A path cut off at `LongestRoute` counts as partial too.
    route.IsPartial = count == 0 || route.Polygons.back() != to.Polygon;
    if (route.IsPartial && count > 0)
    {
        // Moves the end from the destination onto the last polygon that the route reaches.
        _query->closestPointOnPoly(route.Polygons.back(), &to.Position.x, &route.End.x, nullptr);
    }
    Straighten(*_query, AnyGround(), from.Position, route.End, route.Polygons);
    route.Polygons.resize(std::min<std::size_t>(route.Polygons.size(), LongestRoute));
    return route;
}

Vector3 NavigationMesh::OnGround(Vector3 position) const
{
    // Only the height changes. Where no ground is known, the given height stays.
    return WithY(position, _ground.At(position).value_or(position.y));
}
}
