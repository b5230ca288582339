#pragma once

#include "Engine/Math/Vector.h"

#include <vector>

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

// Corrections that are necessary because a surface is built in separate tiles.
namespace Corvalenta
{
// Excludes connected pieces of floor with a smaller area, in square units, from all queries, and includes all others.
// This needs the whole surface, because a single tile does not know how its floor goes on in the next one.
void CloseSmallIslands(dtNavMesh& mesh, float smallestArea);

// Straightens a path. A path found from polygon to polygon bends at the corners of tiles, even if nothing stands there.
// This replaces its polygons by those along straight lines wherever these are free.
void Straighten(const dtNavMeshQuery& query, const dtQueryFilter& filter, Vector3 from, Vector3 to,
                std::vector<unsigned int>& polygons);
}
