/*
 * Keeps the look of a room in step with its `RoomState`. `Setup` builds the floor, walls, pad and
 * furniture for the state that the room is in, then registers handlers for the lock, the end of
 * the build and the assigned game. An end time switches from the vacant lot to the model, with the
 * furniture still hidden; the furniture appears when the lock goes. The handlers use `_room` and
 * `_roomContent`, so both are set before the first one is registered.
 */
#include "Games/GameHub/Scripts/House/RoomBehaviour.h"

#include "Engine/Math/Vector.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Shared/Scripts/Camera/ICameraController.h"

namespace Corvalenta::GameHub
{
namespace
{
// How far the furniture swells when it bounces, as a share of its size.
constexpr float ContentPunch = 0.2f;
// Assigning a game swells the furniture by 8 percent, against 20 percent when the furniture itself
// appears.
constexpr float InsertPunch = 0.08f;
}

COMPONENT(RoomBehaviour, HouseSection, _purchaseZone, _roomContentPrefabs, _leftSide, _roomCreateEffect,
          _roomContentCreateEffect, _gameInsertEffect, _roomInactiveEffect, _roomContentTimerEffect,
          _roomContentUnlockReady, _roomTrigger, _focusRoomCamera)

void RoomBehaviour::Setup(const RoomState& room, const HouseState& house)
{
    _room = &room;
    SetupFloorAndWalls(house);
    _purchaseZone->Setup(room);
    SetAccessible(!room.IsUnbought());
    // Creates `_roomContent`, which the next line and the handlers below dereference, so it cannot
    // move further down.
    SetStyle(room.StyleIndex());
    _roomContent->GetNode().SetActive(!room.IsLocked());

    room.IsLocked().OnChange(this, &RoomBehaviour::OnIsLockedChanged);
    room.UnlockEndTime().OnChange(this, &RoomBehaviour::OnUnlockEndTimeChanged);
    room.AssignedGame().Subscribe(this, [this] { UpdateAssignedGameState(_room->HasGame()); });
    room.AssignedGame().OnChange(this, &RoomBehaviour::CelebrateGame);
    room.IsPastUnlockEndTime().Subscribe(this, &RoomBehaviour::UpdateBuildEffects);
}

Utils::Scope RoomBehaviour::PushFocusRoomCamera(Shared::ICameraController& cameras) const
{
    return cameras.PushCamera(*_focusRoomCamera);
}

void RoomBehaviour::SetStyle(int styleIndex)
{
    _roomContent = OfStyle(_roomContentPrefabs, styleIndex).Instantiate(Model());
    // Passes the trigger's value on to a property that exists from the start, so others can
    // subscribe to it before there is any furniture.
    _roomContent->IsPlayerInGameZoneTrigger().Subscribe(this, [this](bool isInside)
                                                        { _isPlayerInGameZoneTrigger.Set(isInside); });
    _roomContent->Setup(_leftSide);
    PunchContent(ContentPunch);
}

void RoomBehaviour::OnIsLockedChanged(bool isLocked)
{
    if (!isLocked)
    {
        // `OnUnlockEndTimeChanged` brings back the vacant lot when the end time is cleared, so an
        // opened room shows its model here whatever the end time is.
        SetAccessible(true);
        _roomContentCreateEffect->SetActive(true);
        PunchContent(ContentPunch);
    }
    UpdateBuildEffects();
    _roomContent->GetNode().SetActive(!isLocked);
}

void RoomBehaviour::OnUnlockEndTimeChanged(const std::optional<UtcTime>& endTime)
{
    SetAccessible(endTime.has_value());
    if (endTime)
    {
        // The effect plays each time it is switched on. It must also play when an advertisement has shortened the
        // build.
        _roomCreateEffect->SetActive(false);
        _roomCreateEffect->SetActive(true);
        // Right after the effect has begun, the room grows to its full size.
        ScaleTo(Model(), 1.0f, 0.5).From(0.8f).Delayed(0.01);
    }
    UpdateBuildEffects();
}

void RoomBehaviour::UpdateAssignedGameState(bool hasGame)
{
    if (hasGame)
    {
        // Flattens the effect along y and z before it is switched off. Both directions use the
        // same tween slot, because they scale the same node.
        _inactiveEffectTween = ScaleTo(*_roomInactiveEffect, Vector3{1, 0, 0}, 0.4)
                                   .OnDone([this] { _roomInactiveEffect->SetActive(false); });
        _roomContent->SetActiveVisuals();
    }
    else
    {
        _roomInactiveEffect->SetActive(true);
        _inactiveEffectTween = ScaleTo(*_roomInactiveEffect, 1.0f, 0.5);
        _roomContent->SetInactiveVisuals();
    }
}

void RoomBehaviour::CelebrateGame()
{
    // Switching the effect off first makes it play again when one game replaces another. If the
    // game was taken away, it stays off.
    _gameInsertEffect->SetActive(false);
    if (_room->HasGame())
    {
        _gameInsertEffect->SetActive(true);
        PunchContent(InsertPunch);
    }
}

void RoomBehaviour::UpdateBuildEffects()
{
    // At most one of the two effects is on: the timer until the end time has passed, then the
    // ready sign. Both are off if the room is not being built.
    _roomContentTimerEffect->SetActive(_room->IsBeingBuilt() && !_room->IsPastUnlockEndTime());
    _roomContentUnlockReady->SetActive(_room->IsBeingBuilt() && _room->IsPastUnlockEndTime());
}

void RoomBehaviour::PunchContent(float strength)
{
    // Brings a punch that is still running to its end, so that the new one does not start from a
    // half-swollen size.
    _punch.Complete();
    _punch = PunchScale(*_roomContent, Vector3(strength), 0.5, /*vibration=*/1, /*elasticity=*/0.5f);
}
}
