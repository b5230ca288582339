#include "Engine/Physics/Simulation.h"

#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/PlainPair.h"

#include <BulletCollision/CollisionDispatch/btCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <btBulletDynamicsCommon.h>

#include <algorithm>
#include <utility>

namespace Corvalenta::Detail
{
namespace
{
// In units. Two solids begin to touch when the gap between them is narrower than this.
constexpr float TouchingDistance = 0.01f;
// In units. The library searches an object's neighbors again when it has moved this far. With the default of 0.05,
// that would be in every frame for anything that walks.
constexpr float PairingMargin = 0.15f;

const Participant& ParticipantOf(const btCollisionObject& object)
{
    return *static_cast<const Participant*>(object.getUserPointer());
}

const btCollisionObject& ObjectOf(const btBroadphaseProxy& proxy)
{
    return *static_cast<const btCollisionObject*>(proxy.m_clientObject);
}

// Asked when two bounding boxes begin to overlap, by `FindPairs`, and for what may stop a swept body. A pair costs time
// in every step, and keeps a sleeper awake beside whoever moves.
struct PairFilter final : btOverlapFilterCallback
{
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override
    {
        const Participant& first = ParticipantOf(ObjectOf(*a));
        const Participant& second = ParticipantOf(ObjectOf(*b));
        return first.Body != second.Body && first.Filter.MayTouch(second.Filter);
    }
};

// Tells how far along the path a touch is. What a swept body touches at its new place comes after everything that it
// met on the way.
float EndOfPath(const Participant& a, const Participant& b)
{
    return (a.Body && a.Body->Settings.IsSwept) || (b.Body && b.Body->Settings.IsSwept) ? 1 : 0;
}

using PiecePairs = std::vector<std::pair<int, int>>;

// Only notes whether shapes touch, and keeps no contact points for the solver.
struct TouchResult final : btManifoldResult
{
    TouchResult(const btCollisionObjectWrapper& a, const btCollisionObjectWrapper& b, PiecePairs& pieces)
        : btManifoldResult(&a, &b), Pieces(pieces)
    {
        pieces.clear();
        constexpr int noPart = -1; // only meshes have parts
        constexpr int firstPiece = 0;
        setShapeIdentifiersA(noPart, firstPiece);
        setShapeIdentifiersB(noPart, firstPiece);
    }

    void addContactPoint(const btVector3&, const btVector3&, btScalar gap) override
    {
        const std::pair pieces{m_index0, m_index1};
        if (gap <= 0 && (Pieces.empty() || Pieces.back() != pieces))
        {
            Pieces.push_back(pieces);
        }
    }

    PiecePairs& Pieces;
};

btCollisionObjectWrapper Wrap(const btCollisionObject& object)
{
    constexpr int none = -1; // the object as a whole, and no part or piece of it
    return {nullptr, object.getCollisionShape(), &object, object.getWorldTransform(), none, none};
}

class Dispatcher final : public btCollisionDispatcher
{
public:
    explicit Dispatcher(btCollisionConfiguration& configuration) : btCollisionDispatcher(&configuration)
    {
        setNearCallback(&OnNear);
    }

    // Asked for pairs, and for what may stop a swept body. By the library's own rule, sleepers would lie in triggers
    // unseen.
    bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override
    {
        return ParticipantOf(*a).Filter.MayTouch(ParticipantOf(*b).Filter) &&
               (!a->hasContactResponse() || !b->hasContactResponse() || btCollisionDispatcher::needsCollision(a, b));
    }

    void AddTouch(ColliderRecord& a, ColliderRecord& b, float fraction, bool isClose, int source)
    {
        ColliderRecord& first = a.Order < b.Order ? a : b;
        ColliderRecord& second = a.Order < b.Order ? b : a;
        const bool isSolid = !a.Settings.IsTrigger && !b.Settings.IsTrigger;
        Touches.push_back({{first.Order, second.Order, isSolid}, first.Id, second.Id, fraction, isClose, source});
    }

    // `algorithm` remembers the last answer of a lasting pair; it is made where there is none.
    const PiecePairs& FindTouching(const btCollisionObject& a, const btCollisionObject& b,
                                   btCollisionAlgorithm*& algorithm, const btDispatcherInfo& info)
    {
        const btCollisionObjectWrapper wrapperA = Wrap(a);
        const btCollisionObjectWrapper wrapperB = Wrap(b);
        if (!algorithm)
        {
            algorithm = findAlgorithm(&wrapperA, &wrapperB, nullptr, BT_CONTACT_POINT_ALGORITHMS);
        }
        TouchResult result{wrapperA, wrapperB, _pieces};
        algorithm->processCollision(&wrapperA, &wrapperB, info, &result);
        return _pieces;
    }

    void Free(btCollisionAlgorithm* algorithm)
    {
        if (algorithm)
        {
            algorithm->~btCollisionAlgorithm();
            freeCollisionAlgorithm(algorithm);
        }
    }

    std::vector<Touch> Touches;

private:
    static void OnNear(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info)
    {
        // Pairs are made early and kept long. Those that are apart need nothing.
        if (!pair.m_algorithm && !DoBoundsOverlap(pair))
        {
            return;
        }
        auto& self = static_cast<Dispatcher&>(dispatcher);
        const btCollisionObject& a = ObjectOf(*pair.m_pProxy0);
        const btCollisionObject& b = ObjectOf(*pair.m_pProxy1);
        if (!ParticipantOf(a).Filter.MayTouch(ParticipantOf(b).Filter))
        {
            self.Free(std::exchange(pair.m_algorithm, nullptr));
        }
        else if (!a.hasContactResponse() || !b.hasContactResponse())
        {
            self.MeetTrigger(pair, info);
        }
        else if (!MeetAsPlainPair(pair, dispatcher, info))
        {
            defaultNearCallback(pair, dispatcher, info);
        }
    }

    void MeetTrigger(btBroadphasePair& pair, const btDispatcherInfo& info)
    {
        const btCollisionObject& a = ObjectOf(*pair.m_pProxy0);
        const btCollisionObject& b = ObjectOf(*pair.m_pProxy1);
        const Participant& participantA = ParticipantOf(a);
        const Participant& participantB = ParticipantOf(b);
        constexpr int noSource = 0; // contacts of triggers have no points
        for (const auto [pieceA, pieceB] : FindTouching(a, b, pair.m_algorithm, info))
        {
            AddTouch(participantA.ColliderAt(pieceA), participantB.ColliderAt(pieceB),
                     EndOfPath(participantA, participantB), /*isClose=*/true, noSource);
        }
    }

    PiecePairs _pieces;
};

// Global hooks of the library, which serve all worlds: they know only the shapes and objects that they are called with.
bool MayPiecesTouch(const btCollisionShape* a, const btCollisionShape* b)
{
    const auto* colliderA = static_cast<const ColliderRecord*>(a->getUserPointer());
    const auto* colliderB = static_cast<const ColliderRecord*>(b->getUserPointer());
    return !colliderA || !colliderB || colliderA->Filter.MayTouch(colliderB->Filter);
}

bool SmoothMeshContact(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int,
                       const btCollisionObjectWrapper* b, int part, int triangle)
{
    btAdjustInternalEdgeContacts(point, b, a, part, triangle); // a mesh is always the second
    return false;
}

btScalar HigherBounce(const btCollisionObject* a, const btCollisionObject* b)
{
    return std::max(a->getRestitution(), b->getRestitution());
}

void SetGlobals()
{
    gDbvtMargin = PairingMargin;
    gCompoundChildShapePairCallback = MayPiecesTouch;
    gCompoundCompoundChildShapePairCallback = MayPiecesTouch;
    gContactAddedCallback = SmoothMeshContact;
    gCalculateCombinedRestitutionCallback = HigherBounce;
}

// Calls `visit` with everything that lies about the box.
template <class Visit>
void VisitAround(btBroadphaseInterface& broadphase, const btVector3& min, const btVector3& max, Visit visit)
{
    struct Visitor final : btBroadphaseAabbCallback
    {
        explicit Visitor(Visit& call) : Call(call) {}

        bool process(const btBroadphaseProxy* proxy) override
        {
            Call(const_cast<btBroadphaseProxy&>(*proxy));
            return true;
        }

        Visit& Call;
    } visitor{visit};
    broadphase.aabbTest(min, max, visitor);
}

struct SweepHit
{
    const ColliderRecord* Mover;
    Vector3 Point;
    Vector3 Normal;
};

// Everything on the way of one piece of a swept mover.
struct SweepResult final : btCollisionWorld::ConvexResultCallback
{
    SweepResult(ColliderRecord& mover, Dispatcher& dispatcher, std::vector<SweepHit>& hits)
        : Mover(mover), Found(dispatcher), Hits(hits)
    {
    }

    bool needsCollision(btBroadphaseProxy* proxy) const override
    {
        const Participant& other = ParticipantOf(ObjectOf(*proxy));
        return other.Body != Mover.Body && other.Filter.MayTouch(Mover.Filter);
    }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool isNormalInWorld) override
    {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        // For an object of several pieces, the "triangle" is the number of the piece.
        ColliderRecord& other =
            ParticipantOf(object).ColliderAt(result.m_localShapeInfo ? result.m_localShapeInfo->m_triangleIndex : 0);
        if (other.Filter.MayTouch(Mover.Filter))
        {
            const btVector3 normal = isNormalInWorld ? result.m_hitNormalLocal
                                                     : object.getWorldTransform().getBasis() * result.m_hitNormalLocal;
            Hits.push_back({&Mover, FromBullet(result.m_hitPointLocal), FromBullet(normal)});
            Found.AddTouch(Mover, other, result.m_hitFraction, /*isClose=*/true, -static_cast<int>(Hits.size()));
        }
        return 1; // do not stop at the first
    }

    ColliderRecord& Mover;
    Dispatcher& Found;
    std::vector<SweepHit>& Hits;
};

// How far a swept body has moved since the last step; nothing for others.
btVector3 WayOf(const btCollisionObject& object)
{
    const BodyRecord* const body = ParticipantOf(object).Body;
    return body && body->Settings.IsSwept
               ? body->Object->getWorldTransform().getOrigin() - ToBullet(body->SweptFrom.Position)
               : btVector3{0, 0, 0};
}

Vector3 VelocityAt(const ColliderRecord& collider, Vector3 point)
{
    if (!collider.Body)
    {
        return Vector3{0};
    }
    const btRigidBody& object = *collider.Body->Object;
    return FromBullet(object.getVelocityInLocalPoint(ToBullet(point) - object.getWorldTransform().getOrigin()));
}

bool IsClose(const btPersistentManifold& manifold)
{
    for (int i = 0; i < manifold.getNumContacts(); ++i)
    {
        // Two solids that bounce off each other may be on their way back before they have come that close.
        const btManifoldPoint& point = manifold.getContactPoint(i);
        if (point.getDistance() < TouchingDistance || point.m_combinedRestitution > 0)
        {
            return true;
        }
    }
    return false;
}

// Two solid colliders with a tiny gap between them. The solver may brake them at once, so that they touch in the next
// step almost without speed.
struct Approach
{
    ColliderId A;
    ColliderId B;
    Vector3 Velocity; // velocity of A relative to B, before they were braked
};

class StepWorld final : public btDiscreteDynamicsWorld
{
public:
    StepWorld(WorldState& state, Dispatcher& dispatcher, btBroadphaseInterface& broadphase, btConstraintSolver& solver,
              btCollisionConfiguration& configuration)
        : btDiscreteDynamicsWorld(&dispatcher, &broadphase, &solver, &configuration),
          _state(state),
          _dispatcher(dispatcher)
    {
        setForceUpdateAllAabbs(false); // objects at rest keep their bounds until code moves them: see `UpdateBounds`
    }

    ContactList Contacts;

private:
    // Replaces how the library calculates the speed of kinematic bodies. It would take all movement since the last step
    // for that of a single step, and so push others much too hard at low frame rates.
    void saveKinematicState(btScalar seconds) override
    {
        for (BodyRecord& body : _state.Bodies.All())
        {
            if (body.Settings.IsKinematic)
            {
                const Pose now = FromBullet(body.Object->getWorldTransform());
                body.Object->setLinearVelocity(
                    ToBullet(body.FrameVelocity + (now.Position - body.CountedFrom.Position) / seconds));
                body.Object->setAngularVelocity(
                    ToBullet(body.FrameSpin + SpinBetween(body.CountedFrom.Rotation, now.Rotation) / seconds));
                body.Object->setInterpolationWorldTransform(body.Object->getWorldTransform());
                body.CountedFrom = now;
            }
        }
    }

    void predictUnconstraintMotion(btScalar seconds) override
    {
        for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i)
        {
            btRigidBody& object = *m_nonStaticRigidBodies[i];
            const BodySettings& settings = ParticipantOf(object).Body->Settings;
            if (!settings.IsKinematic && object.isActive())
            {
                // The library's own damping is a power that ends at a drag of 1.
                object.setLinearVelocity(object.getLinearVelocity() * std::max(1 - settings.Drag * seconds, 0.0f));
                object.setAngularVelocity(object.getAngularVelocity() *
                                          std::max(1 - settings.AngularDrag * seconds, 0.0f));
            }
        }
        btDiscreteDynamicsWorld::predictUnconstraintMotion(seconds);
    }

    // A swept body is stopped where it arrives; contacts ahead of time would be told too early.
    void createPredictiveContacts(btScalar) override {}

    // Collects the contacts at the start of a step, so that they have the speeds from before the collision.
    void performDiscreteCollisionDetection() override
    {
        _dispatcher.Touches.clear();
        _sweepHits.clear();
        std::swap(_lastApproaches, _approaches);
        _approaches.clear();
        btDiscreteDynamicsWorld::performDiscreteCollisionDetection();
        AddSolidTouches();
        Sweep();
        _points.clear();
        _points.reserve(_dispatcher.Touches.size() * MANIFOLD_CACHE_SIZE); // contacts keep spans of it
        Contacts.Update(
            _dispatcher.Touches, [this](ColliderId id) { return _state.Colliders.Find(id) != nullptr; },
            [this](ColliderContact& contact, std::span<const Touch> touches) { Describe(contact, touches); });
    }

    void AddSolidTouches()
    {
        for (int i = 0; i < _dispatcher.getNumManifolds(); ++i)
        {
            const btPersistentManifold& manifold = *_dispatcher.getManifoldByIndexInternal(i);
            const Participant& a = ParticipantOf(*manifold.getBody0());
            const Participant& b = ParticipantOf(*manifold.getBody1());
            // All points of two single colliders say the same.
            const int count = std::min(manifold.getNumContacts(), a.Collider && b.Collider ? 1 : MANIFOLD_CACHE_SIZE);
            const bool isClose = IsClose(manifold);
            for (int k = 0; k < count; ++k)
            {
                const btManifoldPoint& point = manifold.getContactPoint(k);
                _dispatcher.AddTouch(a.ColliderAt(point.m_index0), b.ColliderAt(point.m_index1), EndOfPath(a, b),
                                     isClose, i);
                if (const Touch& touch = _dispatcher.Touches.back(); !isClose)
                {
                    _approaches.push_back(
                        {touch.A, touch.B, VelocityBetween(touch, FromBullet(point.getPositionWorldOnB()))});
                }
            }
        }
    }

    void Sweep()
    {
        for (const BodyRecord& body : _state.Bodies.All())
        {
            if (body.Settings.IsSwept)
            {
                Sweep(body);
            }
        }
        // Only now, because each sweep asks for the ways of the others.
        for (BodyRecord& body : _state.Bodies.All())
        {
            if (body.Settings.IsSwept)
            {
                body.SweptFrom = FromBullet(body.Object->getWorldTransform());
            }
        }
    }

    void Sweep(const BodyRecord& body)
    {
        const Pose to = FromBullet(body.Object->getWorldTransform());
        if (body.SweptFrom.Position == to.Position)
        {
            return;
        }
        for (ColliderRecord* collider : body.Colliders)
        {
            SweepResult result{*collider, _dispatcher, _sweepHits};
            for (const ShapeParts::Piece& piece : collider->Parts.Pieces)
            {
                const btTransform place = ToBullet(collider->Place * Pose{piece.Offset});
                if (piece.Shape->isConvex())
                {
                    Sweep(static_cast<const btConvexShape&>(*piece.Shape), ToBullet(body.SweptFrom) * place,
                          ToBullet(to) * place, result);
                }
            }
        }
    }

    // Used in place of the library's `convexSweepTest`, which takes everything for standing where it is now. A mover
    // would then meet whoever is ahead of him, although both have moved on together.
    void Sweep(const btConvexShape& shape, const btTransform& from, const btTransform& to, SweepResult& result)
    {
        btVector3 min, max, minNow, maxNow;
        shape.getAabb(from, min, max);
        shape.getAabb(to, minNow, maxNow);
        min.setMin(minNow);
        max.setMax(maxNow);
        VisitAround(*getBroadphase(), min, max,
                    [&](btBroadphaseProxy& proxy)
                    {
                        if (result.needsCollision(&proxy))
                        {
                            auto& other = *static_cast<btCollisionObject*>(proxy.m_clientObject);
                            const btTransform start{from.getBasis(), from.getOrigin() + WayOf(other)};
                            objectQuerySingle(&shape, start, to, &other, other.getCollisionShape(),
                                              other.getWorldTransform(), result, 0);
                        }
                    });
    }

    // The touches come ordered by their source: below 0 the hits of sweeps, from 0 on the library's lists of points.
    void Describe(ColliderContact& contact, std::span<const Touch> touches)
    {
        const ColliderRecord& a = _state.Colliders.Get(contact.A);
        const ColliderRecord& b = _state.Colliders.Get(contact.B);
        const std::size_t first = _points.size();
        for (std::size_t i = 0; i < touches.size(); ++i)
        {
            const int source = touches[i].Source;
            if (source < 0)
            {
                const SweepHit& hit = _sweepHits[-source - 1];
                _points.push_back(hit.Point);
                contact.Normal = hit.Mover == &a ? hit.Normal : -hit.Normal;
            }
            else if (i == 0 || touches[i - 1].Source != source)
            {
                AddPoints(contact, a, b, *_dispatcher.getManifoldByIndexInternal(source));
            }
        }
        contact.Points = std::span{_points}.subspan(first);
        const auto approach = std::ranges::find_if(_lastApproaches, [&](const Approach& last)
                                                   { return last.A == contact.A && last.B == contact.B; });
        contact.Velocity = approach != _lastApproaches.end() ? approach->Velocity
                                                             : VelocityBetween(touches[0], contact.Points.front());
    }

    Vector3 VelocityBetween(const Touch& touch, Vector3 point) const
    {
        return VelocityAt(_state.Colliders.Get(touch.A), point) - VelocityAt(_state.Colliders.Get(touch.B), point);
    }

    void AddPoints(ColliderContact& contact, const ColliderRecord& a, const ColliderRecord& b,
                   const btPersistentManifold& manifold)
    {
        for (int k = 0; k < manifold.getNumContacts(); ++k)
        {
            const btManifoldPoint& point = manifold.getContactPoint(k);
            const ColliderRecord* first = &ParticipantOf(*manifold.getBody0()).ColliderAt(point.m_index0);
            const ColliderRecord* second = &ParticipantOf(*manifold.getBody1()).ColliderAt(point.m_index1);
            if ((first == &a && second == &b) || (first == &b && second == &a))
            {
                _points.push_back(FromBullet(point.getPositionWorldOnB()));
                contact.Normal = FromBullet(point.m_normalWorldOnB) * (first == &a ? 1.0f : -1.0f);
            }
        }
    }

    WorldState& _state;
    Dispatcher& _dispatcher;
    std::vector<SweepHit> _sweepHits;
    std::vector<Approach> _approaches; // found in this step
    std::vector<Approach> _lastApproaches;
    std::vector<Vector3> _points;
};
}

struct Simulation::Parts
{
    explicit Parts(WorldState& state) : Pairs(Configuration), Stepper(state, Pairs, Broadphase, Solver, Configuration)
    {
        Broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&Filter);
    }

    btDefaultCollisionConfiguration Configuration;
    Dispatcher Pairs;
    btDbvtBroadphase Broadphase;
    PairFilter Filter;
    btSequentialImpulseConstraintSolver Solver;
    StepWorld Stepper;
    const btCollisionObject* LastForgotten = nullptr; // since the last step, in which alone contacts are made
};

Simulation::Simulation(WorldState& state) : _parts(std::make_unique<Parts>(state))
{
    SetGlobals();
}

Simulation::~Simulation() = default;

btDiscreteDynamicsWorld& Simulation::Library() const
{
    return _parts->Stepper;
}

const ContactList& Simulation::Contacts() const
{
    return _parts->Stepper.Contacts;
}

void Simulation::Step(float seconds)
{
    _parts->LastForgotten = nullptr;
    _parts->Stepper.stepSimulation(seconds, 0); // 0: not divided into smaller steps
}

void Simulation::UpdateBounds(btCollisionObject& object) const
{
    _parts->Stepper.updateSingleAabb(&object);
}

void Simulation::ForgetContacts(btCollisionObject& object) const
{
    // The library walks all pairs of the world for this, and a collider that changes asks twice: on leaving and on
    // coming back.
    if (std::exchange(_parts->LastForgotten, &object) != &object)
    {
        _parts->Broadphase.getOverlappingPairCache()->cleanProxyFromPairs(object.getBroadphaseHandle(), &_parts->Pairs);
    }
}

void Simulation::FindPairs(btCollisionObject& object) const
{
    // The library pairs by a wider box, and looks again only when the object has left it.
    auto& own = static_cast<btDbvtProxy&>(*object.getBroadphaseHandle());
    btOverlappingPairCache& pairs = *_parts->Broadphase.getOverlappingPairCache();
    VisitAround(_parts->Broadphase, own.leaf->volume.Mins(), own.leaf->volume.Maxs(),
                [&](btBroadphaseProxy& other) { pairs.addOverlappingPair(&own, &other); });
}

void Simulation::WakeAround(const btCollisionObject& object) const
{
    const Participant& own = ParticipantOf(object);
    const btBroadphaseProxy& bounds = *object.getBroadphaseHandle();
    VisitAround(_parts->Broadphase, bounds.m_aabbMin, bounds.m_aabbMax,
                [&own](const btBroadphaseProxy& proxy)
                {
                    const Participant& other = ParticipantOf(ObjectOf(proxy));
                    if (other.Body && (other.Body == own.Body || other.Filter.MayTouch(own.Filter)) &&
                        !other.Body->Settings.IsKinematic)
                    {
                        other.Body->Object->activate(true);
                    }
                });
}

void Simulation::FindTouching(const btCollisionObject& asked, const btCollisionObject& other,
                              std::vector<ColliderRecord*>& found) const
{
    btCollisionAlgorithm* algorithm = nullptr;
    for (const auto [_, piece] : _parts->Pairs.FindTouching(asked, other, algorithm, _parts->Stepper.getDispatchInfo()))
    {
        found.push_back(&ParticipantOf(other).ColliderAt(piece));
    }
    _parts->Pairs.Free(algorithm);
}
}
