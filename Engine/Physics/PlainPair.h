#pragma once

class btCollisionDispatcher;
struct btBroadphasePair;
struct btDispatcherInfo;

namespace Corvalenta::Detail
{
// Whether the exact bounding boxes of the two objects overlap. They may be a pair without that, because pairs are found
// with wider boxes.
bool DoBoundsOverlap(const btBroadphasePair& pair);

// A faster way to find the contacts of two solids that consist of one convex piece each. At least one piece must lie
// off the center of its body, as with every character. The library needs a compound shape for such a piece, and takes
// several times as long for two compounds as for the pieces in them. Returns false, without doing anything, for all
// other pairs.
//
// The pair's contacts must be forgotten whenever one of the two objects gets or loses its only piece.
bool MeetAsPlainPair(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info);
}
