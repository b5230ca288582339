/*
 * Answers what a ray, a moving box, a sphere or a resting box meets in the world. Bullet's
 * broadphase first finds objects by their bounds; rays and spheres are then tested against the
 * parts of each collider, while boxes are left to Bullet's own shape tests. Each object leads back
 * to its colliders through the `Participant` in its user pointer. Hits are sorted by distance, and
 * the queries for a single hit take the first of that list.
 */
#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Simulation.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>

namespace Corvalenta
{
using namespace Detail;

namespace
{
const btCollisionObject& ObjectOf(const btBroadphaseProxy& proxy)
{
    return *static_cast<const btCollisionObject*>(proxy.m_clientObject);
}

// Relies on every object in Bullet's world having a `Participant` as its user pointer, as
// `AddBody` sets it for bodies.
const Participant& ParticipantOf(const btBroadphaseProxy& proxy)
{
    return *static_cast<const Participant*>(ObjectOf(proxy).getUserPointer());
}

// One common layer is enough: a collider with the bits 0100 passes a filter of 0110. A filter
// without layers lets nothing through.
bool Passes(const ColliderRecord& collider, QueryFilter filter)
{
    return (collider.Filter.Layers & filter.Layers) && (filter.IncludesTriggers || !collider.Settings.IsTrigger);
}

// All colliders of an object of the library.
template <class Visit>
void VisitColliders(const btBroadphaseProxy& proxy, QueryFilter filter, Visit&& visit)
{
    const Participant& participant = ParticipantOf(proxy);
    // An object is either a single collider or a body that stands for several.
    if (participant.Collider)
    {
        if (Passes(*participant.Collider, filter))
        {
            visit(*participant.Collider);
        }
        return;
    }
    for (ColliderRecord* collider : participant.Body->Colliders)
    {
        // A collider with an object of its own has its own proxy too, and would be visited twice
        // if it counted here as well.
        if (!collider->Object && Passes(*collider, filter))
        {
            visit(*collider);
        }
    }
}

// At equal distance the lower number comes first, so that the order of hits does not depend on the
// order in which Bullet finds them.
void SortByDistance(std::vector<QueryHit>& hits)
{
    std::ranges::sort(hits, {}, [](const QueryHit& hit) { return std::pair{hit.Distance, hit.Id.Number}; });
}

// Collects a hit for each collider that the ray meets, not only the nearest. Keeps a reference to
// the ray, which must outlive the query.
struct RayQuery final : btBroadphaseRayCallback
{
    RayQuery(const Ray& ray, float maxDistance, QueryFilter filter)
        : Line(ray), MaxDistance(maxDistance), Filter(filter)
    {
        for (int axis = 0; axis < 3; ++axis)
        {
            const float way = ray.Direction[axis];
            // Bullet's box test multiplies with these instead of dividing, and picks the near side
            // of a box by the signs. The direction (0, -1, 0) gives -1 for y with its sign set,
            // and a very large number for x and z, where 1 / 0 is avoided.
            m_rayDirectionInverse[axis] = way == 0 ? BT_LARGE_FLOAT : 1 / way;
            m_signs[axis] = m_rayDirectionInverse[axis] < 0;
        }
        // Counts in lengths of the direction, so it is a distance for a direction of length 1.
        m_lambda_max = maxDistance;
    }

    bool process(const btBroadphaseProxy* proxy) override
    {
        VisitColliders(*proxy, Filter,
                       [this](const ColliderRecord& collider)
                       {
                           const Pose pose = collider.WorldPose();
                           // The ray is brought into the collider's space instead of the collider
                           // into the world. For a unit quaternion the conjugate is the inverse.
                           // Turning and shifting keep lengths, so the distance found inside holds
                           // in the world too, and only the normal has to be turned back.
                           const Quaternion back = glm::conjugate(pose.Rotation);
                           const Ray inside{back * (Line.Origin - pose.Position), back * Line.Direction};
                           if (const auto hit = collider.Parts.Hit(inside, MaxDistance))
                           {
                               Hits.push_back({collider.Id, collider.Settings.Owner, Line.At(hit->Distance),
                                               pose.Rotation * hit->Normal, hit->Distance});
                           }
                       });
        return true;
    }

    const Ray& Line;
    float MaxDistance;
    QueryFilter Filter;
    std::vector<QueryHit> Hits;
};

// What may touch a region: exact tests follow.
template <class Visit>
struct RegionQuery final : btBroadphaseAabbCallback
{
    explicit RegionQuery(Visit& visit) : Call(visit) {}
    bool process(const btBroadphaseProxy* proxy) override
    {
        Call(*proxy);
        return true;
    }
    Visit& Call;
};

// Finds objects whose bounds meet the region, which may still miss the shape asked about. `visit`
// is a copy that lives until the search ends, as the query only refers to it.
template <class Visit>
void VisitRegion(const Simulation& steps, const btVector3& min, const btVector3& max, Visit visit)
{
    RegionQuery<Visit> query{visit};
    steps.Library().getBroadphase()->aabbTest(min, max, query);
}

// Looks for the collider's point nearest to `center`, and finds nothing if none lies within
// `radius`. For an unturned collider at (10, 0, 0) and a center of (12, 0, 0), it asks about (2,
// 0, 0); if (1, 0, 0) is nearest there, the point is (11, 0, 0), the normal (1, 0, 0) and the
// distance 1.
std::optional<QueryHit> Overlap(const ColliderRecord& collider, Vector3 center, float radius)
{
    const Pose pose = collider.WorldPose();
    const auto nearest = collider.Parts.ClosestPoint(glm::conjugate(pose.Rotation) * (center - pose.Position), radius);
    if (!nearest)
    {
        return std::nullopt;
    }
    const Vector3 point = pose.Position + pose.Rotation * *nearest;
    return QueryHit{collider.Id, collider.Settings.Owner, point, Normalized(center - point),
                    glm::distance(center, point)};
}

// A box that belongs to nobody, for asking what it touches.
struct AskedBox
{
    // Never enters Bullet's world, so no query finds it. `Object` points to `Self` and to a shape
    // in `Parts`, so the box must stay where it was made.
    AskedBox(const Pose& pose, Vector3 size) : Parts(MakeShapeParts(BoxShape{.Size = size}, Vector3{1}, IsTrigger))
    {
        Object.setCollisionShape(Parts.Pieces[0].Shape.get());
        Object.setWorldTransform(ToBullet(pose));
        Object.setCollisionFlags(btCollisionObject::CF_NO_CONTACT_RESPONSE);
        Object.setUserPointer(&Self);
    }

    std::vector<ColliderRecord*> FindTouching(const Simulation& steps, QueryFilter filter) const
    {
        btVector3 min;
        btVector3 max;
        Object.getCollisionShape()->getAabb(Object.getWorldTransform(), min, max);
        std::vector<ColliderRecord*> found;
        VisitRegion(steps, min, max,
                    [&](const btBroadphaseProxy& proxy) { steps.FindTouching(Object, ObjectOf(proxy), found); });
        // `unique` drops only equal neighbors, so sorting comes first. A collider may have been
        // added to the list more than once.
        std::ranges::sort(found, {}, [](const ColliderRecord* collider) { return collider->Id.Number; });
        const auto repeated = std::ranges::unique(found);
        found.erase(repeated.begin(), repeated.end());
        std::erase_if(found, [filter](const ColliderRecord* collider) { return !Passes(*collider, filter); });
        return found;
    }

    static constexpr bool IsTrigger = true; // and so larger by `TriggerGrowth` on each side

    ShapeParts Parts;
    // Open to all layers, since `Passes` sorts out the unwanted ones afterwards.
    Participant Self{.Filter = {AllLayers, AllLayers}};
    btCollisionObject Object;
};

// Gathers what a box meets on its way, with one entry for each piece that is hit. `Filter`,
// `Distance` and `LeftOut` have to be set before the sweep.
struct CastQuery final : btCollisionWorld::ConvexResultCallback
{
    // Objects cannot be refused here, because one object may hold colliders of different layers.
    // The choice is made for each collider once the piece is known.
    bool needsCollision(btBroadphaseProxy*) const override { return true; }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool isNormalInWorld) override
    {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        // For an object of several pieces, the "triangle" is the number of the piece.
        const ColliderRecord& collider =
            static_cast<const Participant*>(object.getUserPointer())
                ->ColliderAt(result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : 0);
        if (Passes(collider, Filter) && std::ranges::find(LeftOut, &collider) == LeftOut.end())
        {
            const btVector3 normal = isNormalInWorld ? result.m_hitNormalLocal
                                                     : object.getWorldTransform().getBasis() * result.m_hitNormalLocal;
            // Bullet gives the share of the way: a fraction of 0.25 on a way of 8 is a distance of
            // 2.
            Hits.push_back({collider.Id, collider.Settings.Owner, FromBullet(result.m_hitPointLocal),
                            FromBullet(normal), result.m_hitFraction * Distance});
        }
        return 1; // do not stop at the first
    }

    QueryFilter Filter;
    float Distance = 0;
    std::vector<ColliderRecord*> LeftOut;
    std::vector<QueryHit> Hits;
};

// Expects hits that are sorted already.
std::optional<QueryHit> First(std::vector<QueryHit> hits)
{
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}
}

Bounds PhysicsWorld::BoundsOf(ColliderId id) const
{
    const ColliderRecord& collider = _state->Colliders.Get(id);
    return collider.Parts.BoundsAt(collider.WorldPose());
}

// Without a nearest point, the answer is `point` itself.
Vector3 PhysicsWorld::ClosestPointOf(ColliderId id, Vector3 point) const
{
    const auto hit = Overlap(_state->Colliders.Get(id), point, Endless);
    return hit ? hit->Point : point;
}

// Costs as much as `RaycastAll`, since all hits are collected before the first is taken.
std::optional<QueryHit> PhysicsWorld::Raycast(const Ray& ray, float maxDistance, QueryFilter filter) const
{
    return First(RaycastAll(ray, maxDistance, filter));
}

std::vector<QueryHit> PhysicsWorld::RaycastAll(const Ray& ray, float maxDistance, QueryFilter filter) const
{
    RayQuery query{ray, maxDistance, filter};
    // The second point would be the ray's end. The library does not read it: the query knows direction and length.
    _state->Steps->Library().getBroadphase()->rayTest(ToBullet(ray.Origin), ToBullet(ray.Origin), query);
    SortByDistance(query.Hits);
    // A member of a local is not moved out by itself; without `std::move` the list would be
    // copied.
    return std::move(query.Hits);
}

std::optional<QueryHit> PhysicsWorld::BoxCast(const Pose& start, Vector3 size, Vector3 direction, float distance,
                                              QueryFilter filter) const
{
    return First(BoxCastAll(start, size, direction, distance, filter));
}

std::vector<QueryHit> PhysicsWorld::BoxCastAll(const Pose& start, Vector3 size, Vector3 direction, float distance,
                                               QueryFilter filter) const
{
    // Not a trigger, so the box sweeps without the growth that `AskedBox` has.
    const ShapeParts box = MakeShapeParts(BoxShape{.Size = size}, Vector3{1}, /*isTrigger=*/false);
    CastQuery query;
    query.Filter = filter;
    query.Distance = distance;
    // Like a ray, the box does not hit what it starts in. What it only touches at its start can be hit, so the search
    // is made with a smaller box: at both ends, that box and a trigger beside it grow by `TriggerGrowth`.
    query.LeftOut = AskedBox{start, size - 4 * TriggerGrowth}.FindTouching(*_state->Steps, filter);
    const Pose end{start.Position + direction * distance, start.Rotation};
    _state->Steps->Library().convexSweepTest(static_cast<const btConvexShape*>(box.Pieces[0].Shape.get()),
                                             ToBullet(start), ToBullet(end), query);
    SortByDistance(query.Hits);
    // Of a collider of several pieces the first hit counts.
    std::vector<QueryHit> hits;
    // Needs the sorted list: the first hit kept for a collider is then its nearest.
    for (const QueryHit& hit : query.Hits)
    {
        if (std::ranges::find(hits, hit.Id, &QueryHit::Id) == hits.end())
        {
            hits.push_back(hit);
        }
    }
    return hits;
}

std::vector<QueryHit> PhysicsWorld::OverlapSphere(Vector3 center, float radius, QueryFilter filter) const
{
    std::vector<QueryHit> hits;
    // The region is the cube around the sphere: a radius of 2 around (0, 5, 0) reaches from (-2,
    // 3, -2) to (2, 7, 2). What lies only in its corners is dropped by `Overlap`.
    VisitRegion(*_state->Steps, ToBullet(center - radius), ToBullet(center + radius),
                [&](const btBroadphaseProxy& proxy)
                {
                    VisitColliders(proxy, filter,
                                   [&](const ColliderRecord& collider)
                                   {
                                       if (const auto hit = Overlap(collider, center, radius))
                                       {
                                           hits.push_back(*hit);
                                       }
                                   });
                });
    SortByDistance(hits);
    return hits;
}

std::vector<QueryHit> PhysicsWorld::OverlapBox(const Pose& pose, Vector3 size, QueryFilter filter) const
{
    std::vector<QueryHit> hits;
    // The asked box is gone before the loop begins, but the list holds pointers to the world's own
    // records, which remain.
    for (const ColliderRecord* collider : AskedBox{pose, size}.FindTouching(*_state->Steps, filter))
    {
        // The full diagonal, twice the way from the center to a corner: a size of (2, 4, 4) gives
        // 6, and its corners are 3 away.
        const float reach = glm::length(size); // surely beyond the point where they touch
        // A touching collider is reported even if no nearest point is found. Its distance is then
        // 0, which sorts it to the front.
        hits.push_back(
            Overlap(*collider, pose.Position, reach).value_or(QueryHit{collider->Id, collider->Settings.Owner}));
    }
    SortByDistance(hits);
    return hits;
}
}
