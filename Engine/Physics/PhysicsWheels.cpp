/*
 * Gives each car that has wheels one ray-cast vehicle of the physics library. Adding or removing a
 * wheel builds the car's whole vehicle anew, which also numbers its wheels afresh. Controls stay
 * in the wheel's record, and each step hands them to the vehicle before the library simulates. The
 * library then asks the ground finder what lies below a wheel, and poses are read back from the
 * vehicle.
 */
#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Simulation.h"

#include <BulletDynamics/Vehicle/btRaycastVehicle.h>
#include <btBulletDynamicsCommon.h>

namespace Corvalenta
{
using namespace Detail;

namespace
{
// Finds the ground under a wheel. The car's own colliders do not count, nor do layers that the car does not touch.
struct GroundFinder final : btVehicleRaycaster
{
    GroundFinder(const PhysicsWorld& world, const BodyRecord& car) : World(world), Car(car) {}

    void* castRay(const btVector3& from, const btVector3& to, btVehicleRaycasterResult& result) override
    {
        const Vector3 way = FromBullet(to - from);
        const QueryFilter filter{.Layers = Car.Pieces.empty() ? AllLayers : Car.Self.Filter.Touches};
        // The hits come nearest first, so the first one that is not the car is the ground. The
        // nearest hit alone could be the car itself and hide the ground behind it.
        for (const QueryHit& hit : World.RaycastAll({FromBullet(from), Normalized(way)}, glm::length(way), filter))
        {
            if (World.SettingsOf(hit.Id).Body != Car.Id)
            {
                result.m_hitPointInWorld = ToBullet(hit.Point);
                result.m_hitNormalInWorld = ToBullet(hit.Normal);
                // The library wants a share of the way, not a length: a hit after 0.5 on a ray of
                // length 2 gives 0.25.
                result.m_distFraction = hit.Distance / glm::length(way);
                return this; // only asked whether there is something
            }
        }
        return nullptr;
    }

    const PhysicsWorld& World;
    const BodyRecord& Car;
};
}

struct Detail::Car
{
    Car(const PhysicsWorld& world, const BodyRecord& body, btDiscreteDynamicsWorld& library)
        : Ground(world, body), Vehicle({}, body.Object.get(), &Ground), Library(library)
    {
        Vehicle.setCoordinateSystem(0, 1, 2); // the axes that point right, up and forward
        // The library keeps this address and updates the vehicle in its steps, so a Car must stay
        // where it was built and remove the vehicle before it dies.
        Library.addAction(&Vehicle);
    }
    ~Car() { Library.removeAction(&Vehicle); }

    GroundFinder Ground;
    btRaycastVehicle Vehicle;
    btDiscreteDynamicsWorld& Library;
};

WheelId PhysicsWorld::AddWheel(const WheelSettings& settings)
{
    WheelRecord& wheel = _state->Wheels.Add(_state->NextNumber());
    wheel.Settings = settings;
    BuildCar(settings.Car);
    return wheel.Id;
}

void PhysicsWorld::Remove(WheelId id)
{
    // Copied first, because the record that holds it is about to go.
    const BodyId car = _state->Wheels.Get(id).Settings.Car;
    _state->Wheels.Remove(id);
    BuildCar(car);
}

void PhysicsWorld::BuildCar(BodyId id)
{
    BodyRecord& body = _state->Bodies.Get(id);
    // The old vehicle leaves before a new one is made. A car without any wheels left keeps null
    // here.
    body.Wheels.reset();
    for (WheelRecord& wheel : _state->Wheels.All())
    {
        const WheelSettings& settings = wheel.Settings;
        if (settings.Car != id)
        {
            continue;
        }
        if (!body.Wheels)
        {
            body.Wheels = std::make_shared<Car>(*this, body, _state->Steps->Library());
        }
        btRaycastVehicle::btVehicleTuning tuning;
        tuning.m_suspensionStiffness = settings.SpringStrength;
        // Damping while the spring is pressed together, and while it stretches. With more, the car swings less.
        tuning.m_suspensionCompression = 0.3f * std::sqrt(settings.SpringStrength);
        tuning.m_suspensionDamping = 0.5f * std::sqrt(settings.SpringStrength);
        tuning.m_maxSuspensionTravelCm = settings.SpringLength * 100;
        tuning.m_maxSuspensionForce = BT_LARGE_FLOAT;
        tuning.m_frictionSlip = settings.Grip;
        // The number that addWheel is about to give out, so it must be read before that call.
        wheel.Index = body.Wheels->Vehicle.getNumWheels();
        const btVector3 springDirection{0, -1, 0};
        const btVector3 axle{-1, 0, 0};
        constexpr bool isFrontWheel = true; // makes no difference
        body.Wheels->Vehicle.addWheel(ToBullet(settings.Place), springDirection, axle, settings.SpringLength,
                                      settings.Radius, tuning, isFrontWheel);
    }
}

bool PhysicsWorld::Contains(WheelId id) const
{
    return _state->Wheels.Find(id) != nullptr;
}

void PhysicsWorld::Control(WheelId id, const WheelControls& controls)
{
    WheelRecord& wheel = _state->Wheels.Get(id);
    wheel.Controls = controls;
    if (controls.Torque != 0)
    {
        // A sleeping car would ignore the torque. Braking or steering alone does not wake it.
        _state->Bodies.Get(wheel.Settings.Car).Object->activate(true);
    }
}

void PhysicsWorld::DriveWheels(float seconds)
{
    for (const WheelRecord& wheel : _state->Wheels.All())
    {
        btRaycastVehicle& vehicle = _state->Bodies.Get(wheel.Settings.Car).Wheels->Vehicle;
        const WheelControls& controls = wheel.Controls;
        // With both, the library would forget the brake.
        vehicle.applyEngineForce(controls.Brake > 0 ? 0 : controls.Torque / wheel.Settings.Radius, wheel.Index);
        // The library takes the engine as a force, but the brake as an impulse per step. With
        // radius 0.5 and a step of 0.02, a torque of 300 becomes a force of 600, and a brake of
        // 300 an impulse of 12.
        vehicle.setBrake(controls.Brake / wheel.Settings.Radius * seconds, wheel.Index);
        vehicle.setSteeringValue(glm::radians(controls.Steering), wheel.Index);
    }
}

Pose PhysicsWorld::PoseOf(WheelId id) const
{
    const WheelRecord& wheel = _state->Wheels.Get(id);
    const BodyRecord& car = _state->Bodies.Get(wheel.Settings.Car);
    const btWheelInfo& info = car.Wheels->Vehicle.getWheelInfo(wheel.Index);
    const Vector3 hanging = -Axis::Up * info.m_raycastInfo.m_suspensionLength;
    // Rolling is applied first and steering after it, so the axle turns with the wheel. Steering
    // comes from the controls and shows at once, while rolling and spring length change with the
    // steps.
    const Quaternion turn =
        AngleAxis(wheel.Controls.Steering, Axis::Up) * AngleAxis(glm::degrees(info.m_rotation), Axis::Right);
    return PoseOf(wheel.Settings.Car) * Pose{wheel.Settings.Place + hanging, turn};
}
}
