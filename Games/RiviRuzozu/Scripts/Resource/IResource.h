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

// Something that floats and can be taken aboard: wood, metal or a person. Apart from a swimmer's strokes, it makes
// one motion at a time; each new motion ends the last.
class IResource
{
public:
    virtual ResourceType GetResourceType() const = 0;
    virtual Vector3 Position() const = 0;
    virtual bool IsCollected() const = 0;
    virtual const Event<>& Collected() const = 0;

    // Remembers the current parent node, to which `Respawn` returns the thing when it is thrown off a raft.
    virtual void Setup() = 0;
    virtual void SpawnOnWater() = 0;
    // Lets the thing rise from below. It can be collected once it is at the surface.
    virtual void SpawnUnderWater() = 0;
    // Throws the thing off its raft. It counts as collected until it has come up again.
    virtual void Respawn(Vector3 direction) = 0;
    // Pushes the thing under water for a moment, because a raft that can't take it passes over.
    virtual void PushDown() = 0;
    virtual void SetCollected() = 0;
    // Collects the thing and moves its node below `parent`, at the same place in the world. The caller animates the
    // returned node, and passes that tween to `SetMotion`.
    virtual Node& Pickup(Node& parent) = 0;
    virtual void SetMotion(const Tween& motion) = 0;

protected:
    ~IResource() = default;
};

// A person: crew on a raft, a swimmer in the sea.
class ICharacterResource : public virtual IResource
{
public:
    virtual bool IsMainCharacter() const = 0; // the captain of the player's raft
    // Active while the person waits to be rescued.
    virtual Shared::IWaypointGuideTarget& WaypointTarget() const = 0;
    // Null unless this person is the main character, who has the looks of the player's avatar.
    virtual Application::ICharacterVisuals* GetPlayerCharacterVisuals() const = 0;

    // The raft that this person swims towards when it is near, and the area that he stays in.
    virtual void SetupSwimming(Ref<IRaft> playerRaft, std::optional<Rect> levelArea) = 0;
    virtual void SetAsMainCharacter() = 0;
    virtual void SetCharacterMaterial(const Material& material) = 0;
    virtual void StartRowingAtAngle(float yaw) = 0;
    virtual void StopRowingAnimation() = 0;
    // Jumps ashore. The person is destroyed on landing.
    virtual void JumpToIsland(const IHomeIsland& island) = 0;

protected:
    ~ICharacterResource() = default;
};
}
