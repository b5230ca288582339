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

    // Returns when the last bill has started; some may still be flying.
    Task<> AnimateMoneyToPlayer(PileItems bills, CancellationToken ct);
    void AnimateMoneyFromPlayer(int amount, Vector3 position, double seconds);

private:
    static Vector3 RandomTumble();

    Ref<RovivOvoduzePlayerCharacterBehaviour> _characterBehaviour;
    Ref<VirtualCamera> _followCharacterCamera;
    Ref<Node> _viewedPoint;
    // The camera follows the player up to this z: at the back wall it still shows the guests, not the land behind.
    float _farthestView = 0;
    Ref<VirtualCamera> _zoomCamera;
    Ref<Shared::WaypointGuideCompass> _waypointGuideCompass;
    Template<Node> _moneyBill;
    Ref<Node> _moneyTarget;
    Ref<Node> _movementSpeedEffect;
    Ref<ParticleEmitter> _upgradeEffect;
    Ref<ParticleEmitter> _moneyParticles;
    std::vector<Ref<DoorTriggerBehaviour>> _doors;
};
}
