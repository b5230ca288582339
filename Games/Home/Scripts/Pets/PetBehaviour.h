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
#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"

#include <optional>
#include <string_view>

namespace Corvalenta::Home
{
// Moves a pet of any kind: it wanders, follows the player, digs, eats, sits on spots, and sits down beside the player.
// It does not search for food and spots, but reacts when it touches them.
class PetBehaviour final : public Component
{
public:
    using Companions = WithCompanions<AudioSource>;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnTriggerEnter(Collider& other) override;

    // Must be called once, after the pet has been put in its place. Without a player the pet stays on its own.
    void Begin(const Application::IPetVisualsPrefab& visuals, Node* player);
    // Called when the player has sat down at `referencePoint`. The pet takes the nearest seat beside it.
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
    // Returns on arrival, when the walk takes too long, or when something else interrupts the pet.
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
    float _maxDistanceFromPlayer = 2; // beyond this, a pet that follows the player catches up with him
    float _disengageDistance = 5;     // beyond this, the pet no longer follows the player
    float _lookDistance = 4;          // within this, a resting pet looks at the player
    float _holeDigChance = 0;         // from 0 to 1; a pet that follows nobody may dig before each rest
    float _wanderRadius = 4;
    float _seatHeight = 0.45f; // height above the point of a seat, which is where a person's feet are
    Template<Node> _holePrefab;
    Template<Node> _heartEmotePrefab;
    Template<NavigationAgent> _ownersRoom; // keeps the place of the player free, so that the pet walks around it
    Asset<AudioClip> _eatSound;

    Ref<Node> _player;
    Ref<NavigationAgent> _playersRoom;
    Ref<Node> _head;
    Ref<PetSpot> _mySpot;
    std::optional<Shared::TakenSeat> _seat; // beside the player
    float _activationDistance = 1.6f;       // the distance at which the pet begins to follow the player
    int _interruptions = 0;
    bool _idling = false;
    bool _moving = false;
    bool _busy = false;   // true while the pet eats, walks to a seat or sits there
    bool _active = false; // whether the pet begins to follow a player who comes near
};
}
