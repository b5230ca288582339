#include "Engine/Physics/PlainPair.h"

#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <btBulletCollisionCommon.h>

#include <optional>

namespace Corvalenta::Detail
{
namespace
{
const btCollisionObject& ObjectOf(const btBroadphaseProxy& proxy)
{
    return *static_cast<const btCollisionObject*>(proxy.m_clientObject);
}

const btCompoundShape* CompoundOf(const btCollisionObject& object)
{
    const btCollisionShape* shape = object.getCollisionShape();
    return shape->isCompound() ? static_cast<const btCompoundShape*>(shape) : nullptr;
}

// The object's only piece. Null if there are several, or if the piece is not convex.
const btCollisionShape* OnlyPiece(const btCollisionObject& object)
{
    const btCollisionShape* shape = object.getCollisionShape();
    if (const btCompoundShape* compound = CompoundOf(object); compound && compound->getNumChildShapes() == 1)
    {
        shape = compound->getChildShape(0);
    }
    return shape->isConvex() ? shape : nullptr;
}

btTransform PlaceOfOnlyPiece(const btCollisionObject& object)
{
    const btCompoundShape* compound = CompoundOf(object);
    return compound ? object.getWorldTransform() * compound->getChildTransform(0) : object.getWorldTransform();
}

struct Gap
{
    btVector3 Normal; // out of the box
    btVector3 OnBox;
    btScalar Width; // negative where they overlap
};

// A capsule whose axis lies wholly before one face of a box, as on a floor or at a wall, needs no search.
std::optional<Gap> GapToFace(const btCollisionObjectWrapper& capsule, const btCollisionObjectWrapper& box)
{
    if (capsule.getCollisionShape()->getShapeType() != CAPSULE_SHAPE_PROXYTYPE ||
        box.getCollisionShape()->getShapeType() != BOX_SHAPE_PROXYTYPE)
    {
        return std::nullopt;
    }
    const auto& round = static_cast<const btCapsuleShape&>(*capsule.getCollisionShape());
    const btVector3 half = static_cast<const btBoxShape&>(*box.getCollisionShape()).getHalfExtentsWithMargin();
    const btTransform& place = box.getWorldTransform();
    // In the box's space: the middle of the capsule, and the way from there to one end of its axis.
    const btVector3 middle = place.invXform(capsule.getWorldTransform().getOrigin());
    const btVector3 toEnd =
        capsule.getWorldTransform().getBasis().getColumn(round.getUpAxis()) * place.getBasis() * round.getHalfHeight();

    const int face = (middle.absolute() - half).maxAxis();
    const btScalar side = middle[face] > 0 ? 1 : -1;
    btVector3 end = toEnd[face] * side > 0 ? middle - toEnd : middle + toEnd;
    const btScalar height = end[face] * side - half[face];
    const btVector3 beyond = middle.absolute() + toEnd.absolute() - half;
    if (height <= 0 || beyond[(face + 1) % 3] > 0 || beyond[(face + 2) % 3] > 0)
    {
        return std::nullopt;
    }
    end[face] = half[face] * side;
    return Gap{place.getBasis().getColumn(face) * side, place * end, height - round.getRadius()};
}

// Returns false if the library has to search. It always has to the first time, because only its search makes the list
// in which the points are kept.
bool MeetAtFace(const btCollisionObjectWrapper& a, const btCollisionObjectWrapper& b, btCollisionAlgorithm& algorithm,
                btManifoldResult& result)
{
    std::optional<Gap> gap = GapToFace(a, b);
    if (!gap && (gap = GapToFace(b, a)))
    {
        gap = Gap{-gap->Normal, gap->OnBox + gap->Normal * gap->Width, gap->Width}; // points lie on the second
    }
    if (!gap)
    {
        return false;
    }
    btPersistentManifold* points = nullptr;
    btManifoldArray lists;
    lists.initializeFromBuffer(&points, 0, 1); // empty, with room for one
    algorithm.getAllContactManifolds(lists);
    if (!points)
    {
        return false;
    }
    result.setPersistentManifold(points);
    result.addContactPoint(gap->Normal, gap->OnBox, gap->Width);
    result.refreshContactPoints();
    return true;
}
}

bool DoBoundsOverlap(const btBroadphasePair& pair)
{
    const btBroadphaseProxy& a = *pair.m_pProxy0;
    const btBroadphaseProxy& b = *pair.m_pProxy1;
    return TestAabbAgainstAabb2(a.m_aabbMin, a.m_aabbMax, b.m_aabbMin, b.m_aabbMax);
}

bool MeetAsPlainPair(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info)
{
    const btCollisionObject& a = ObjectOf(*pair.m_pProxy0);
    const btCollisionObject& b = ObjectOf(*pair.m_pProxy1);
    const btCollisionShape* pieceA = OnlyPiece(a);
    const btCollisionShape* pieceB = OnlyPiece(b);
    if (!pieceA || !pieceB || (!CompoundOf(a) && !CompoundOf(b)))
    {
        return false;
    }
    if (!dispatcher.needsCollision(&a, &b))
    {
        return true; // both rest, or they are linked
    }
    // Objects that have come apart give up their list of points.
    if (!DoBoundsOverlap(pair))
    {
        if (pair.m_algorithm)
        {
            pair.m_algorithm->~btCollisionAlgorithm();
            dispatcher.freeCollisionAlgorithm(pair.m_algorithm);
            pair.m_algorithm = nullptr;
        }
        return true;
    }

    const btTransform placeA = PlaceOfOnlyPiece(a);
    const btTransform placeB = PlaceOfOnlyPiece(b);
    constexpr int noPart = -1; // only meshes have parts
    constexpr int firstPiece = 0;
    const btCollisionObjectWrapper wrapperA{nullptr, pieceA, &a, placeA, noPart, firstPiece};
    const btCollisionObjectWrapper wrapperB{nullptr, pieceB, &b, placeB, noPart, firstPiece};
    if (!pair.m_algorithm)
    {
        pair.m_algorithm = dispatcher.findAlgorithm(&wrapperA, &wrapperB, nullptr, BT_CONTACT_POINT_ALGORITHMS);
    }
    btManifoldResult result{&wrapperA, &wrapperB};
    result.setShapeIdentifiersA(noPart, firstPiece);
    result.setShapeIdentifiersB(noPart, firstPiece);
    if (!MeetAtFace(wrapperA, wrapperB, *pair.m_algorithm, result))
    {
        pair.m_algorithm->processCollision(&wrapperA, &wrapperB, info, &result);
    }
    return true;
}
}
