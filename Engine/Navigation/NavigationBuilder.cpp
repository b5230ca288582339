/*
 * Turns the shapes that touch one grid tile into a piece of walkable surface that Detour can load.
 * `Builder::Build` draws each shape into columns of cells, merges the columns into one height
 * field, cuts that down to the ground where an agent fits, and makes polygons from the rest. The
 * stages share the cell height, the lower corner and the top that `MeasureGrid` sets, so it must
 * run first. A stage that fails, or a tile without polygons, gives an empty result.
 */
#include "Engine/Navigation/NavigationBuilder.h"

#include "Engine/Core/Log.h"
#include "Engine/Math/Bounds.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

namespace Corvalenta
{
namespace
{
constexpr float MaxHeightCells = RC_SPAN_MAX_HEIGHT - 4; // `MeasureGrid` adds some below and above the shapes

constexpr float Rounding = 0.01f;                  // cells: 0.3 / 0.15 are two, not three
constexpr float ContourError = 1.3f;               // cells by which the floor's simplified outline may be off
constexpr float LongestWallPiece = 12;             // units; long edges make long-way-round paths
constexpr int SmallestRegionToKeepAlone = 20 * 20; // cells; smaller ones join their neighbors

// Recast's objects come from its own allocators, so each pointer type is bound to the matching
// free function. They are then released on every early return.
template <auto Free>
struct Freed
{
    void operator()(auto* data) const { Free(data); }
};
using Heightfield = std::unique_ptr<rcHeightfield, Freed<rcFreeHeightField>>;
using CompactField = std::unique_ptr<rcCompactHeightfield, Freed<rcFreeCompactHeightfield>>;
using Contours = std::unique_ptr<rcContourSet, Freed<rcFreeContourSet>>;
using PolyMesh = std::unique_ptr<rcPolyMesh, Freed<rcFreePolyMesh>>;

class LoggingContext final : public rcContext
{
    // Passes on errors only; the library's warnings and progress messages are dropped.
    void doLog(const rcLogCategory category, const char* text, const int length) override
    {
        if (category == RC_LOG_ERROR)
        {
            LogError("Navigation surface: {}", std::string_view(text, static_cast<std::size_t>(length)));
        }
    }
};

// Something solid in one cell of the ground, between two heights in cells.
struct Column
{
    // The index within the whole tile with its border: x + z * `_width`.
    int Cell;
    unsigned short Bottom;
    unsigned short Top;
    unsigned char Area; // the library's number for how its top can be walked on
};

class Builder
{
public:
    // Keeps references to the grid and its settings and a view of the shapes, so all of them must
    // outlive the builder. The members are set in the order of their declaration: `_settings` must
    // stay above the cell sizes, which are read from it.
    Builder(const NavigationGrid& grid, NavigationGrid::Tile tile, std::span<const NavigationShape* const> shapes)
        : _grid(grid),
          _tile(tile),
          _shapes(shapes),
          _settings(grid.Settings()),
          _cell(_settings.CellSize),
          _cellHeight(_settings.CellHeight),
          _width(NavigationGrid::TileCells + 2 * grid.BorderCells())
    {
    }

    NavigationTile Build();

private:
    void MeasureGrid();
    Heightfield MakeField(Vector3 min, int width, int depth);
    Heightfield Draw(const NavigationShape& shape, Vector3 corner, int width, int depth);
    bool AddColumns(const NavigationShape& shape);
    bool FillField(rcHeightfield& field);
    CompactField FindRegions(rcHeightfield& field);
    PolyMesh MakePolygons(rcCompactHeightfield& field);
    NavigationTile MakeTile(rcPolyMesh& mesh) const;

    const NavigationGrid& _grid;
    NavigationGrid::Tile _tile;
    std::span<const NavigationShape* const> _shapes;
    const NavigationSettings& _settings;
    LoggingContext _context;
    float _cell;
    // May be larger than in the settings, see `MeasureGrid`. Everything that converts heights to
    // cells must use this one.
    float _cellHeight;
    // With a radius of 2 cells the border is 5 wide, which makes 48 + 2 * 5 = 58.
    int _width; // in cells, with the border
    Vector3 _min{0};
    float _top = 0;
    std::vector<Column> _columns;
};

NavigationTile Builder::Build()
{
    MeasureGrid();
    for (const NavigationShape* shape : _shapes)
    {
        if (!AddColumns(*shape))
        {
            return {};
        }
    }
    const Heightfield field = MakeField(_min, _width, _width);
    if (!field || !FillField(*field))
    {
        return {};
    }
    // The regions are marked in a compact copy of the field, from which the polygons are then
    // traced.
    const CompactField regions = FindRegions(*field);
    const PolyMesh mesh = regions ? MakePolygons(*regions) : nullptr;
    return mesh && mesh->npolys > 0 ? MakeTile(*mesh) : NavigationTile{};
}

void Builder::MeasureGrid()
{
    // Needs at least one shape. `NavigationGrid::Distribute` lists only tiles that have one.
    Bounds bounds = Bounds::Of(_shapes.front()->Points);
    for (const NavigationShape* shape : _shapes)
    {
        bounds = bounds.Joined(Bounds::Of(shape->Points));
    }
    // Very tall surroundings get higher cells, because a span can only count up to the library's
    // limit.
    _cellHeight = std::max(_cellHeight, bounds.Size().y / MaxHeightCells);
    // The field starts outside the tile by the width of the border, so that walls and ledges next
    // to the tile still shape its floor.
    _min = _grid.CornerOf(_tile) - static_cast<float>(_grid.BorderCells()) * _cell;
    // The same heights in all tiles. A floor at a round height lies just below a cell's top, however it is rounded.
    _min.y = (std::floor(bounds.Min().y / _cellHeight) - 1 + Rounding) * _cellHeight;
    // One cell to spare, so that the highest top is not cut off.
    _top = bounds.Max().y + _cellHeight;
}

// All fields reach from `_min.y` to `_top` with the same cell height. Heights in cells from a
// shape's field therefore hold in the tile's field without conversion.
Heightfield Builder::MakeField(Vector3 min, int width, int depth)
{
    const Vector3 max{min.x + static_cast<float>(width) * _cell, _top, min.z + static_cast<float>(depth) * _cell};
    Heightfield field{rcAllocHeightfield()};
    const bool isMade =
        field && rcCreateHeightfield(&_context, *field, width, depth, &min.x, &max.x, _cell, _cellHeight);
    return isMade ? std::move(field) : nullptr;
}

Heightfield Builder::Draw(const NavigationShape& shape, Vector3 corner, int width, int depth)
{
    const float* points = &shape.Points[0].x;
    const int pointCount = static_cast<int>(shape.Points.size());
    const int triangleCount = static_cast<int>(shape.Triangles.size() / 3);
    // Triangles start as not walkable. They are drawn all the same, so steep faces and shapes that
    // nobody may walk on still stand in the way.
    std::vector<unsigned char> areas(triangleCount, RC_NULL_AREA);
    if (shape.IsWalkable)
    {
        // Marks the triangles that are less steep than the slope limit.
        rcMarkWalkableTriangles(&_context, _settings.Slope, points, pointCount, shape.Triangles.data(), triangleCount,
                                areas.data());
    }
    Heightfield field = MakeField(corner, width, depth);
    const bool isDrawn = field && rcRasterizeTriangles(&_context, points, pointCount, shape.Triangles.data(),
                                                       areas.data(), triangleCount, *field);
    return isDrawn ? std::move(field) : nullptr;
}

// The library takes solids for hollow, with floor inside. Each shape is therefore drawn into a field of its own, where
// a solid fills the column between its lowest and its highest cell.
bool Builder::AddColumns(const NavigationShape& shape)
{
    const Bounds bounds = Bounds::Of(shape.Points);
    const auto cellAt = [this](float distance, int more)
    { return std::clamp(FloorToInt(distance / _cell + static_cast<float>(more)), 0, _width); };
    // The shape's own field has a cell to spare on each side.
    const int left = cellAt(bounds.Min().x - _min.x, -1);
    // With cells of 0.5, a shape from 1 to 2 units past the corner starts at floor(2 - 1) = 1 and
    // ends before floor(4 + 2) = 6, which makes 5 cells.
    const int back = cellAt(bounds.Min().z - _min.z, -1);
    const int width = cellAt(bounds.Max().x - _min.x, 2) - left;
    const int depth = cellAt(bounds.Max().z - _min.z, 2) - back;
    // Clamping has brought both ends together: the shape lies wholly outside this field. That is
    // no failure, there is just nothing to add.
    if (width == 0 || depth == 0)
    {
        return true;
    }
    // Moves by whole cells, so that the cells of the small field coincide with those of the tile.
    const Vector3 corner = _min + Vector3(static_cast<float>(left), 0, static_cast<float>(back)) * _cell;
    const Heightfield field = Draw(shape, corner, width, depth);
    if (!field)
    {
        return false;
    }
    for (int index = 0; index < width * depth; ++index)
    {
        // From the small field to the tile's: with a width of 5, left 1, back 2 and a tile of 58
        // cells, index 7 is the cell at x = 1 + 2 and z = 2 + 1, so 3 + 3 * 58 = 177.
        const int cell = left + index % width + (back + index / width) * _width;
        const rcSpan* first = field->spans[index];
        for (const rcSpan* span = first; span; span = span->next)
        {
            // Spans are linked from low to high. A solid waits for the last one and then fills
            // everything from the first: spans 0 to 1 and 9 to 10 become one column 0 to 10, with
            // the ground of its top. Other shapes keep each span, and so the room between them.
            if (!shape.IsSolid || !span->next)
            {
                const rcSpan* bottom = shape.IsSolid ? first : span;
                _columns.push_back({cell, static_cast<unsigned short>(bottom->smin),
                                    static_cast<unsigned short>(span->smax), static_cast<unsigned char>(span->area)});
            }
        }
    }
    return true;
}

bool Builder::FillField(rcHeightfield& field)
{
    // Lowest tops first: a column added below a higher one would hand it its own kind of ground.
    std::ranges::sort(_columns, {}, &Column::Top);
    constexpr int levelTops = 0; // cells: of tops that lie no farther apart, a walkable one counts
    // Columns that overlap in a cell are merged. A walkable one from 0 to 5 and then a blocked one
    // from 3 to 9 give a blocked one from 0 to 9. The first failure ends the loop and the build.
    return std::ranges::all_of(_columns,
                               [&](const Column& column)
                               {
                                   return rcAddSpan(&_context, field, column.Cell % _width, column.Cell / _width,
                                                    column.Bottom, column.Top, column.Area, levelTops);
                               });
}

CompactField Builder::FindRegions(rcHeightfield& field)
{
    // Rounded down, while the height below is rounded up, so cells never allow a higher step or a
    // lower ceiling than the settings, apart from the small tolerance. A step of 0.45 with cells
    // of 0.2 gives 2, a height of 1.9 gives 10.
    const int climb = static_cast<int>(_settings.Step / _cellHeight + Rounding);
    constexpr int lowest = 3; // the library takes no less
    const int height = std::max(lowest, static_cast<int>(std::ceil(_settings.Height / _cellHeight - Rounding)));
    // Takes away floor beside a drop deeper than the step, then floor with too little room above
    // it.
    rcFilterLedgeSpans(&_context, height, climb, field);
    rcFilterWalkableLowHeightSpans(&_context, height, field);

    CompactField compact{rcAllocCompactHeightfield()};
    const int radius = _grid.RadiusCells();
    constexpr int smallestRegion = 0; // all are kept here: see `CloseSmallIslands`
    // Each call works on what the one before has left in the field. Eroding must come before the
    // distance field, which is measured on the ground that remains, and the regions grow along
    // those distances.
    const bool isDone =
        compact && rcBuildCompactHeightfield(&_context, height, climb, field, *compact) &&
        (radius == 0 || rcErodeWalkableArea(&_context, radius, *compact)) &&
        rcBuildDistanceField(&_context, *compact) &&
        rcBuildRegions(&_context, *compact, _grid.BorderCells(), smallestRegion, SmallestRegionToKeepAlone);
    return isDone ? std::move(compact) : nullptr;
}

PolyMesh Builder::MakePolygons(rcCompactHeightfield& field)
{
    const Contours contours{rcAllocContourSet()};
    PolyMesh mesh{rcAllocPolyMesh()};
    const bool isDone =
        contours && mesh &&
        rcBuildContours(&_context, field, ContourError, static_cast<int>(LongestWallPiece / _cell), *contours) &&
        rcBuildPolyMesh(&_context, *contours, DT_VERTS_PER_POLYGON, *mesh);
    return isDone ? std::move(mesh) : nullptr;
}

NavigationTile Builder::MakeTile(rcPolyMesh& mesh) const
{
    // One kind of ground everywhere, so that no polygon costs more to cross than another.
    std::fill_n(mesh.areas, mesh.npolys, static_cast<unsigned char>(0));
    std::fill_n(mesh.flags, mesh.npolys, static_cast<unsigned short>(1)); // open: see `CloseSmallIslands`

    dtNavMeshCreateParams params{};
    params.verts = mesh.verts;
    params.vertCount = mesh.nverts;
    params.polys = mesh.polys;
    params.polyAreas = mesh.areas;
    params.polyFlags = mesh.flags;
    params.polyCount = mesh.npolys;
    params.nvp = mesh.nvp;
    params.tileX = _tile.first;
    // The library calls the second ground axis y; here it is z.
    params.tileY = _tile.second;
    // These three are in world units, unlike the corners, which are counted in cells of `cs` and
    // `ch`.
    params.walkableHeight = _settings.Height;
    params.walkableRadius = _settings.Radius;
    params.walkableClimb = _settings.Step;
    // The contours have already left out the border, so these are the bounds of the tile itself.
    std::copy_n(mesh.bmin, 3, params.bmin);
    std::copy_n(mesh.bmax, 3, params.bmax);
    params.cs = mesh.cs;
    params.ch = mesh.ch;
    params.buildBvTree = true;

    unsigned char* data = nullptr;
    NavigationTile tile;
    // Makes one block of memory that no longer refers to the mesh, so the mesh may be freed
    // afterwards. On failure the tile stays empty.
    if (dtCreateNavMeshData(&params, &data, &tile.Size))
    {
        tile.Data.reset(data);
    }
    else
    {
        LogError("Navigation surface: {} polygons with {} corners are too many", mesh.npolys, mesh.nverts);
    }
    return tile;
}
}

void FreeNavigationTile::operator()(unsigned char* data) const
{
    // The block was allocated by Detour and must go back through its own function.
    dtFree(data);
}

// The shapes must not be empty. The result has null data both when there is no floor and when a
// stage has failed.
NavigationTile BuildNavigationTile(const NavigationGrid& grid, NavigationGrid::Tile tile,
                                   std::span<const NavigationShape* const> shapes)
{
    return Builder(grid, tile, shapes).Build();
}
}
