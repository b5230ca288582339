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
// The walkable surface, and the search for paths on it.
class NavigationMesh
{
public:
    NavigationMesh();
    ~NavigationMesh();

    // Builds the surface, which is complete when the call returns. Walkers on it plan their paths again by themselves.
    // With the same settings, only tiles whose shapes differ from the last build take time.
    void Build(std::span<const NavigationShape> shapes, const NavigationSettings& settings = {});

    // A number that grows with every build.
    int Version() const { return _version; }

    // For tests: how many tiles the last build really had to build again.
    int BuiltTileCount() const { return _builtTileCount; }

    // The point of the floor nearest to the given one, if there is any within the radius.
    std::optional<Vector3> NearestPoint(Vector3 point, float radius) const;

    // Whether the whole way can be walked. Both ends may lie up to `Reach` beside the floor.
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
        // Whether the destination cannot be reached. `End` is then the nearest point that can be.
        bool IsPartial = false;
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
    std::map<NavigationGrid::Tile, std::uint64_t> _fingerprints; // of the shapes from which each tile was built
    Bounds _bounds;
    GroundHeights _ground;
    int _builtTileCount = 0;
    int _version = 0;
};
}
