#pragma once

#include "Application/Scripts/Pets/IPetVisuals.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Games/Home/Scripts/Pets/PetThings.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"

#include <string_view>

namespace Corvalenta::Home
{
// Makes any pet's model live: it wanders, follows the player, digs, eats, settles on spots and sits down beside him. It
// searches for nothing: food and spots are what it runs into.
class PetBehaviour final : public Component
{
public:
    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnTriggerEnter(Collider& other) override;

    // Once, where it is to appear. Without a player it keeps to itself.
    void Begin(const Application::IPetVisualsPrefab& visuals, Node* player);
    // The player has sat down there.
    void CheckForCharacterPointsNearby(const Shared::ICharacterInterActionPoint& referencePoint);
    void LeavePlayerPoint();
    void ExitSpot();

private:
    Task<> Live();
    Task<> ActivateLater();
    Task<> Dig(Vector3 place);
    Task<> Idle();
    Task<> ComeToRest();
    Task<> Wander();
    // Ends on arrival, after 8 seconds, or with an interruption.
    Task<> MoveAndWait(Vector3 destination, float stoppingDistance);
    Task<> GoToSeat(Ref<Node> seat);
    void JumpOntoFood(PetFood& food);
    void JumpOntoSpot(PetSpot& spot);
    Tween Leap(Vector3 goal, double seconds);
    void ReturnToFloor();

    void StartFollowing();
    void AimHead();
    void Fire(std::string_view trigger);
    void Interrupt() { ++_interruptions; }
    float DistanceToPlayer() const;

    Ref<NavigationAgent> _agent;
    Ref<Animator> _animator;
    Ref<Node> _modelContainer;
    float _moveSpeed = 2;
    bool _followPlayer = true;
    float _maxDistanceFromPlayer = 2;
    float _disengageDistance = 5;
    float _lookDistance = 4;
    float _holeDigChance = 0;
    float _wanderRadius = 4;
    float _seatHeight = 0.45f; // above the point of a seat, which is where a person has his feet
    Template<Node> _holePrefab;
    Template<Node> _heartEmotePrefab;
    Template<NavigationAgent> _ownersRoom; // which the player takes up for the pet: it walks round him
    Asset<AudioClip> _eatSound;

    Ref<Node> _player;
    Ref<NavigationAgent> _playersRoom;
    Ref<Node> _head;
    Ref<PetSpot> _mySpot;
    float _activationDistance = 1.6f; // within which the player makes it follow
    int _interruptions = 0;
    bool _idling = false;
    bool _moving = false;
    bool _busy = false; // eating, or with a seat
    bool _active = false;
};
}
