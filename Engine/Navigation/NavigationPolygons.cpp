#include "Engine/Navigation/NavigationPolygons.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <span>
#include <unordered_set>
#include <utility>

namespace Corvalenta
{
namespace
{
constexpr int MostCorners = 256;
constexpr int LongestSight = 256; // polygons

float AreaOf(const dtMeshTile& tile, const dtPoly& polygon)
{
    float twice = 0;
    for (int i = 0; i < polygon.vertCount; ++i)
    {
        const auto corner = [&](int index)
        {
            const float* point = &tile.verts[3 * polygon.verts[index % polygon.vertCount]];
            return Vector2(point[0], point[2]);
        };
        const Vector2 a = corner(i) - corner(0);
        const Vector2 b = corner(i + 1) - corner(0);
        twice += a.x * b.y - a.y * b.x;
    }
    return std::abs(twice) / 2;
}

struct Island
{
    std::vector<dtPolyRef> Polygons;
    float Area = 0;
};

Island FindIsland(const dtNavMesh& mesh, dtPolyRef start, std::unordered_set<dtPolyRef>& met)
{
    Island island{{start}};
    for (std::size_t i = 0; i < island.Polygons.size(); ++i)
    {
        const dtMeshTile* tile = nullptr;
        const dtPoly* polygon = nullptr;
        mesh.getTileAndPolyByRefUnsafe(island.Polygons[i], &tile, &polygon);
        island.Area += AreaOf(*tile, *polygon);
        for (unsigned int link = polygon->firstLink; link != DT_NULL_LINK; link = tile->links[link].next)
        {
            if (met.insert(tile->links[link].ref).second)
            {
                island.Polygons.push_back(tile->links[link].ref);
            }
        }
    }
    return island;
}

// A point on a way, and the polygon that it lies in.
struct Waypoint
{
    Vector3 Position;
    std::size_t Index; // among the way's polygons
};

// Points along the shortest line through the polygons: its beginning, the middle of each later piece, and its end.
std::vector<Waypoint> WaypointsOf(const dtNavMeshQuery& query, Vector3 from, Vector3 to,
                                  std::span<const dtPolyRef> polygons)
{
    std::array<Vector3, MostCorners> points;
    std::array<dtPolyRef, MostCorners> entered;
    int count = 0;
    query.findStraightPath(&from.x, &to.x, polygons.data(), static_cast<int>(polygons.size()), &points[0].x, nullptr,
                           entered.data(), &count, MostCorners, DT_STRAIGHTPATH_ALL_CROSSINGS);
    std::vector<Waypoint> waypoints;
    for (int i = 0; i + 1 < count; ++i)
    {
        // Well inside: a line of sight that begins or ends on a corner may take any side of it.
        const auto found = std::ranges::find(polygons, entered[i]);
        if (found != polygons.end())
        {
            waypoints.push_back({glm::mix(points[i], points[i + 1], i == 0 ? 0 : 0.5f),
                                 static_cast<std::size_t>(found - polygons.begin())});
        }
    }
    waypoints.push_back({to, polygons.size() - 1});
    return waypoints;
}

// The polygons along the straight line. Empty unless the line is free and ends in `last`.
std::vector<dtPolyRef> PolygonsInSight(const dtNavMeshQuery& query, const dtQueryFilter& filter, Vector3 from,
                                       dtPolyRef first, Vector3 to, dtPolyRef last)
{
    std::array<dtPolyRef, LongestSight> polygons;
    int count = 0;
    float share = 0;
    Vector3 normal;
    query.raycast(first, &from.x, &to.x, &filter, &share, &normal.x, polygons.data(), &count, LongestSight);
    const bool isFree = share > 0.999f && count > 0 && polygons[count - 1] == last;
    return {polygons.begin(), polygons.begin() + (isFree ? count : 0)};
}

// Cuts out what lies between two visits of one polygon.
void Append(std::vector<dtPolyRef>& way, std::span<const dtPolyRef> more)
{
    for (const dtPolyRef polygon : more)
    {
        way.erase(std::ranges::find(way, polygon), way.end());
        way.push_back(polygon);
    }
}

// The polygons of a way that leads from each waypoint straight on to the last one that can be seen from it.
std::vector<dtPolyRef> CutShort(const dtNavMeshQuery& query, const dtQueryFilter& filter,
                                std::span<const Waypoint> waypoints, std::span<const dtPolyRef> polygons)
{
    std::vector<dtPolyRef> way;
    Append(way, polygons.first(waypoints[0].Index + 1));
    for (std::size_t here = 0; here + 1 < waypoints.size();)
    {
        const Waypoint& from = waypoints[here];
        std::vector<dtPolyRef> line;
        std::size_t next = waypoints.size();
        while (line.empty() && --next > here + 1)
        {
            const Waypoint& to = waypoints[next];
            line = PolygonsInSight(query, filter, from.Position, polygons[from.Index], to.Position, polygons[to.Index]);
        }
        Append(way, line.empty() ? polygons.subspan(from.Index, waypoints[next].Index - from.Index + 1) : line);
        here = next;
    }
    return way;
}
}

void CloseSmallIslands(dtNavMesh& mesh, float smallestArea)
{
    std::unordered_set<dtPolyRef> met;
    for (int index = 0; index < mesh.getMaxTiles(); ++index)
    {
        const dtMeshTile* tile = std::as_const(mesh).getTile(index);
        for (int i = 0; tile->header && i < tile->header->polyCount; ++i)
        {
            const dtPolyRef start = mesh.getPolyRefBase(tile) | static_cast<dtPolyRef>(i);
            if (met.insert(start).second)
            {
                const Island island = FindIsland(mesh, start, met);
                const unsigned short flags = island.Area >= smallestArea ? 1 : 0; // queries skip polygons with 0
                std::ranges::for_each(island.Polygons, [&](dtPolyRef polygon) { mesh.setPolyFlags(polygon, flags); });
            }
        }
    }
}

void Straighten(const dtNavMeshQuery& query, const dtQueryFilter& filter, Vector3 from, Vector3 to,
                std::vector<unsigned int>& polygons)
{
    // Each round finds the corners that the one before has laid bare.
    constexpr int rounds = 3;
    for (int round = 0; round < rounds && polygons.size() > 2; ++round)
    {
        std::vector<dtPolyRef> way = CutShort(query, filter, WaypointsOf(query, from, to, polygons), polygons);
        if (std::exchange(polygons, way) == way)
        {
            return;
        }
    }
}
}
