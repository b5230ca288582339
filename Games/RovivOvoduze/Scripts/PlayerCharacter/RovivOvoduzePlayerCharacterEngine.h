#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Node;
class ParticleEmitter;
class VirtualCamera;
}

namespace Corvalenta::Shared
{
class WaypointGuideCompass;
}

namespace Corvalenta::RovivOvoduze
{
class DoorTriggerBehaviour;
class RovivOvoduzePlayerCharacterBehaviour;

// What belongs to the player in the scene: cameras, effects, and the bills that fly to and from the player.
class RovivOvoduzePlayerCharacterEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    RovivOvoduzePlayerCharacterBehaviour& Character() const { return *_characterBehaviour; }
    VirtualCamera& FollowCamera() const { return *_followCharacterCamera; }
    Shared::WaypointGuideCompass& Compass() const { return *_waypointGuideCompass; }
    const std::vector<Ref<DoorTriggerBehaviour>>& Doors() const { return _doors; }

    // Points the zoom camera at `target` and returns it, for the caller to activate.
    VirtualCamera& AimZoomAt(Node& target);
    void ShowMovementSpeedEffect(bool isShown);
    void PlayUpgradeEffect();
    void EmitMoneyParticles();

    // Returns once all bills have set off. Some may still be flying.
    Task<> AnimateMoneyToPlayer(PileItems bills, CancellationToken ct);
    // Lets `amount` bills fly to `position`, which set off one by one within `seconds`. Only the first 20 are shown, so
    // the bills of a large payment end sooner.
    void AnimateMoneyFromPlayer(int amount, Vector3 position, double seconds);

private:
    // Euler angles in degrees: any turn around the vertical axis, and a slight tilt.
    static Vector3 RandomTumble();

    Ref<RovivOvoduzePlayerCharacterBehaviour> _characterBehaviour;
    Ref<VirtualCamera> _followCharacterCamera;
    Ref<Node> _viewedPoint; // follows the player, and the camera follows it
    // `_viewedPoint` stops at this z, so that a player at the back wall still sees the guests, not the land behind.
    float _farthestView = 0;
    Ref<VirtualCamera> _zoomCamera;
    Ref<Shared::WaypointGuideCompass> _waypointGuideCompass;
    Template<Node> _moneyBill;
    Ref<Node> _moneyTarget; // where bills reach and leave the player
    Ref<Node> _movementSpeedEffect;
    Ref<ParticleEmitter> _upgradeEffect;
    Ref<ParticleEmitter> _moneyParticles;
    std::vector<Ref<DoorTriggerBehaviour>> _doors;
};
}
