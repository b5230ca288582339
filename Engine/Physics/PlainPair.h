#pragma once

class btCollisionDispatcher;
struct btBroadphasePair;
struct btDispatcherInfo;

namespace Corvalenta::Detail
{
// The objects' own bounding boxes, and not the wider ones by which they were paired.
bool DoBoundsOverlap(const btBroadphasePair& pair);

// Finds the contacts of two solids that are one convex piece each, of which at least one lies off the middle of its
// body, as that of every figure does. The library needs a compound for such a piece, and spends several times as long
// on two compounds as on what is in them. False, and nothing is done, for any other pair.
//
// The pair's contacts must be forgotten whenever one of both gets or loses its only piece.
bool MeetAsPlainPair(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info);
}
