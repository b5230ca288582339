#pragma once

#include "Engine/Navigation/GroundHeights.h"
#include "Engine/Navigation/NavigationGrid.h"

#include <map>
#include <memory>

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

namespace Corvalenta
{
// What can be walked on, and the ways across it.
class NavigationMesh
{
public:
    NavigationMesh();
    ~NavigationMesh();

    // The surface is usable when the call returns; walkers on it plan anew by themselves. It takes time only
    // where the shapes differ from the last ones.
    void Build(std::span<const NavigationShape> shapes, const NavigationSettings& settings = {});

    // Grows with every build.
    int Version() const { return _version; }

    // How many tiles the last build had to make.
    int BuiltTileCount() const { return _builtTileCount; }

    // The point of the floor next to a point, if one lies within the radius.
    std::optional<Vector3> NearestPoint(Vector3 point, float radius) const;

    // Whether there is a way all along the floor. Both ends may lie up to `Reach` beside it.
    bool HasCompletePath(Vector3 from, Vector3 to) const;

    static constexpr float Reach = 1;

private:
    friend class PathWalker;

    static constexpr int LongestRoute = 1000; // polygons

    struct Place
    {
        unsigned int Polygon = 0; // 0: nowhere
        Vector3 Position{0};      // on the polygon
    };
    struct Route
    {
        std::vector<unsigned int> Polygons;
        Vector3 End{0};
        bool IsPartial = false; // ends at the reachable point next to its destination
    };
    struct Free
    {
        void operator()(dtNavMesh* mesh) const;
        void operator()(dtNavMeshQuery* query) const;
    };

    void Reset(const NavigationGrid& grid);
    void RemoveTile(NavigationGrid::Tile tile);
    void BuildTile(NavigationGrid::Tile tile, const NavigationGrid::Content& content);

    static const dtQueryFilter& AnyGround();
    Place FindPlace(Vector3 point, float radius) const;
    Place FindPlaceAnywhere(Vector3 point) const;
    Route FindRoute(const Place& from, const Place& to) const;
    Vector3 OnGround(Vector3 position) const;

    std::unique_ptr<dtNavMesh, Free> _mesh;
    std::unique_ptr<dtNavMeshQuery, Free> _query;
    NavigationGrid _grid;
    std::map<NavigationGrid::Tile, std::uint64_t> _fingerprints; // of what each tile was built from
    Bounds _bounds;
    GroundHeights _ground;
    int _builtTileCount = 0;
    int _version = 0;
};
}
