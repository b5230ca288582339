#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Rect.h"
#include "Engine/Reactive/Event.h"

#include <optional>

namespace Corvalenta
{
class Node;
class Tween;
struct Material;
}

namespace Corvalenta::Application
{
class ICharacterVisuals;
}

namespace Corvalenta::Shared
{
class IWaypointGuideTarget;
}

namespace Corvalenta::RiviRuzozu
{
class IHomeIsland;
class IRaft;

enum class ResourceType
{
    Wood = 0,
    Metal = 1,
    Character = 2,
};

// Something that floats, and can be taken aboard. It makes one motion at a time: each new one ends the last.
class IResource
{
public:
    virtual ResourceType GetResourceType() const = 0;
    virtual Vector3 Position() const = 0;
    virtual bool IsCollected() const = 0;
    virtual const Event<>& Collected() const = 0;

    // Its present parent is where it returns to from a raft.
    virtual void Setup() = 0;
    virtual void SpawnOnWater() = 0;
    // It rises, and can be taken once it is up.
    virtual void SpawnUnderWater() = 0;
    // Throws it off its raft. It counts as collected until it has surfaced.
    virtual void Respawn(Vector3 direction) = 0;
    // It dips, and comes back.
    virtual void PushDown() = 0;
    virtual void SetCollected() = 0;
    // Collects it below `parent`, where it stands in the world. The caller moves the node that he gets, and hands that
    // motion to `SetMotion`.
    virtual Node& Pickup(Node& parent) = 0;
    virtual void SetMotion(const Tween& motion) = 0;

protected:
    ~IResource() = default;
};

// A person: crew on a raft, a swimmer in the sea.
class ICharacterResource : public virtual IResource
{
public:
    virtual bool IsMainCharacter() const = 0;
    // Active while he waits to be rescued.
    virtual Shared::IWaypointGuideTarget& WaypointTarget() const = 0;
    // Null until he is the main character.
    virtual Application::ICharacterVisuals* GetPlayerCharacterVisuals() const = 0;

    // What he swims towards, and where he stays within.
    virtual void SetupSwimming(Ref<IRaft> playerRaft, std::optional<Rect> levelArea) = 0;
    virtual void SetAsMainCharacter() = 0;
    virtual void SetCharacterMaterial(const Material& material) = 0;
    virtual void StartRowingAtAngle(float yaw) = 0;
    virtual void StopRowingAnimation() = 0;
    // He is gone when he has landed.
    virtual void JumpToIsland(const IHomeIsland& island) = 0;

protected:
    ~ICharacterResource() = default;
};
}
