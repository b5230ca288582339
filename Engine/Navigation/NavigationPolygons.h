#pragma once

#include "Engine/Math/Vector.h"

#include <vector>

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

// What has to be mended because a surface is made of tiles.
namespace Corvalenta
{
// Islands with less floor than that many square units are found by no query, all others are. No single tile can tell:
// it does not know how its floor goes on.
void CloseSmallIslands(dtNavMesh& mesh, float smallestArea);

// A way that was searched from polygon to polygon bends at the corners of tiles, where nothing stands. This exchanges
// its polygons for those along straight lines, wherever these are free.
void Straighten(const dtNavMeshQuery& query, const dtQueryFilter& filter, Vector3 from, Vector3 to,
                std::vector<unsigned int>& polygons);
}
