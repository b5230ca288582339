#include "Engine/Navigation/NavigationBuilder.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Bounds.h"

#include <algorithm>
#include <cmath>
#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

namespace Corvalenta
{
FIELDS(NavigationSettings, Radius, Height, Step, Slope, CellSize, CellHeight, SmallestIsland)

namespace
{
// A floor of many thousand units must not take the machine's memory: its cells grow instead.
constexpr float MaxCells = 4'000'000;
constexpr float MaxHeightCells = RC_SPAN_MAX_HEIGHT - 4;

// Beyond the surface's rim, so that the rim is a ledge like any other.
constexpr int BorderCells = 2;

constexpr float Rounding = 0.01f;                  // cells: 0.3 / 0.15 are two, not three
constexpr float ContourError = 1.3f;               // cells
constexpr float LongestWallPiece = 12;             // units; long edges make long-way-round paths
constexpr int SmallestRegionToKeepAlone = 20 * 20; // cells; smaller ones join their neighbours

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
    void doLog(const rcLogCategory category, const char* text, const int length) override
    {
        if (category == RC_LOG_ERROR)
        {
            LogError("Navigation surface: {}", std::string_view(text, static_cast<std::size_t>(length)));
        }
    }
};

struct Column
{
    int Cell;
    unsigned short Bottom;
    unsigned short Top;
    unsigned char Area;
};

class Builder
{
public:
    Builder(std::span<const NavigationShape> shapes, const NavigationSettings& settings)
        : _shapes(shapes), _settings(settings), _cell(settings.CellSize), _cellHeight(settings.CellHeight)
    {
    }

    NavigationTile Build();

private:
    bool MeasureGrid();
    Heightfield MakeField(Vector3 min, int width, int depth);
    Heightfield Draw(const NavigationShape& shape, Vector3 corner, int width, int depth);
    bool AddColumns(const NavigationShape& shape);
    bool FillField(rcHeightfield& field);
    CompactField FindRegions(rcHeightfield& field);
    PolyMesh MakePolygons(rcCompactHeightfield& field);
    NavigationTile MakeTile(rcPolyMesh& mesh) const;

    std::span<const NavigationShape> _shapes;
    const NavigationSettings& _settings;
    LoggingContext _context;
    float _cell;
    float _cellHeight;
    Vector3 _min{0};
    Vector3 _max{0};
    int _width = 0;
    int _depth = 0;
    std::vector<Column> _columns;
};

NavigationTile Builder::Build()
{
    if (!MeasureGrid())
    {
        return {};
    }
    for (const NavigationShape& shape : _shapes)
    {
        if (!AddColumns(shape))
        {
            return {};
        }
    }
    const Heightfield field = MakeField(_min, _width, _depth);
    if (!field || !FillField(*field))
    {
        return {};
    }
    const CompactField regions = FindRegions(*field);
    const PolyMesh mesh = regions ? MakePolygons(*regions) : nullptr;
    return mesh && mesh->npolys > 0 ? MakeTile(*mesh) : NavigationTile{};
}

bool Builder::MeasureGrid()
{
    bool isEmpty = true;
    for (const NavigationShape& shape : _shapes)
    {
        for (const Vector3& point : shape.Points)
        {
            _min = isEmpty ? point : glm::min(_min, point);
            _max = isEmpty ? point : glm::max(_max, point);
            isEmpty = false;
        }
    }
    if (isEmpty)
    {
        return false;
    }
    const float area = (_max.x - _min.x) * (_max.z - _min.z);
    if (!std::isfinite(area))
    {
        LogError("Navigation surface: a collider has no finite size");
        return false;
    }
    if (area > MaxCells * _cell * _cell)
    {
        _cell = std::sqrt(area / MaxCells);
        LogWarning("Navigation surface: {:.0f} x {:.0f} units are too much for cells of {}; they are {:.2f} now",
                   _max.x - _min.x, _max.z - _min.z, _settings.CellSize, _cell);
    }
    _cellHeight = std::max(_cellHeight, (_max.y - _min.y) / MaxHeightCells);

    // Whole cells from the world's origin, so that the same floor gives the same cells whatever else stands on it.
    const auto align = [this](float value) { return std::floor(value / _cell) * _cell; };
    _min = {align(_min.x) - BorderCells * _cell, _min.y - _cellHeight, align(_min.z) - BorderCells * _cell};
    _max.y += _cellHeight;
    _width = static_cast<int>((_max.x - _min.x) / _cell) + 1 + BorderCells;
    _depth = static_cast<int>((_max.z - _min.z) / _cell) + 1 + BorderCells;
    return true;
}

Heightfield Builder::MakeField(Vector3 min, int width, int depth)
{
    const Vector3 max{min.x + static_cast<float>(width) * _cell, _max.y, min.z + static_cast<float>(depth) * _cell};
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
    std::vector<unsigned char> areas(triangleCount, RC_NULL_AREA);
    if (shape.IsWalkable)
    {
        rcMarkWalkableTriangles(&_context, _settings.Slope, points, pointCount, shape.Triangles.data(), triangleCount,
                                areas.data());
    }
    Heightfield field = MakeField(corner, width, depth);
    const bool isDrawn = field && rcRasterizeTriangles(&_context, points, pointCount, shape.Triangles.data(),
                                                       areas.data(), triangleCount, *field, 1);
    return isDrawn ? std::move(field) : nullptr;
}

// The library takes solids for hollow, with floor inside. Each shape is therefore drawn into a field of its own, where
// a solid fills the column between its lowest and its highest cell.
bool Builder::AddColumns(const NavigationShape& shape)
{
    if (shape.Triangles.empty())
    {
        return true;
    }
    const Bounds bounds = Bounds::Of(shape.Points);
    const int left = static_cast<int>((bounds.Min().x - _min.x) / _cell) - 1;
    const int back = static_cast<int>((bounds.Min().z - _min.z) / _cell) - 1;
    const int width = std::min(_width, static_cast<int>((bounds.Max().x - _min.x) / _cell) + 2) - left;
    const int depth = std::min(_depth, static_cast<int>((bounds.Max().z - _min.z) / _cell) + 2) - back;
    const Vector3 corner = _min + Vector3(static_cast<float>(left), 0, static_cast<float>(back)) * _cell;
    const Heightfield field = Draw(shape, corner, width, depth);
    if (!field)
    {
        return false;
    }
    for (int index = 0; index < width * depth; ++index)
    {
        const int cell = left + index % width + (back + index / width) * _width;
        const rcSpan* first = field->spans[index];
        for (const rcSpan* span = first; span; span = span->next)
        {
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
    return std::ranges::all_of(_columns,
                               [&](const Column& column)
                               {
                                   return rcAddSpan(&_context, field, column.Cell % _width, column.Cell / _width,
                                                    column.Bottom, column.Top, column.Area, 0);
                               });
}

CompactField Builder::FindRegions(rcHeightfield& field)
{
    const int climb = static_cast<int>(_settings.Step / _cellHeight + Rounding);
    const int height = std::max(3, static_cast<int>(std::ceil(_settings.Height / _cellHeight - Rounding)));
    rcFilterLedgeSpans(&_context, height, climb, field);
    rcFilterWalkableLowHeightSpans(&_context, height, field);

    CompactField compact{rcAllocCompactHeightfield()};
    const int radius = std::clamp(static_cast<int>(std::ceil(_settings.Radius / _cell - Rounding)), 0, 254);
    const int smallestIsland = static_cast<int>(_settings.SmallestIsland / (_cell * _cell));
    const bool isDone = compact && rcBuildCompactHeightfield(&_context, height, climb, field, *compact) &&
                        (radius == 0 || rcErodeWalkableArea(&_context, radius, *compact)) &&
                        rcBuildDistanceField(&_context, *compact) &&
                        rcBuildRegions(&_context, *compact, 0, smallestIsland, SmallestRegionToKeepAlone);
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
    std::fill_n(mesh.areas, mesh.npolys, static_cast<unsigned char>(0));
    std::fill_n(mesh.flags, mesh.npolys, static_cast<unsigned short>(1));

    dtNavMeshCreateParams params{};
    params.verts = mesh.verts;
    params.vertCount = mesh.nverts;
    params.polys = mesh.polys;
    params.polyAreas = mesh.areas;
    params.polyFlags = mesh.flags;
    params.polyCount = mesh.npolys;
    params.nvp = mesh.nvp;
    params.walkableHeight = _settings.Height;
    params.walkableRadius = _settings.Radius;
    params.walkableClimb = _settings.Step;
    std::copy_n(mesh.bmin, 3, params.bmin);
    std::copy_n(mesh.bmax, 3, params.bmax);
    params.cs = mesh.cs;
    params.ch = mesh.ch;
    params.buildBvTree = true;

    unsigned char* data = nullptr;
    NavigationTile tile;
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
    dtFree(data);
}

NavigationTile BuildNavigationTile(std::span<const NavigationShape> shapes, const NavigationSettings& settings)
{
    return Builder(shapes, settings).Build();
}
}
