/*
 * Follows each finger from touch to release and decides whether it builds, erases or turns the
 * island. `HandleFingerDown` resets the state and shows the cursor, `HandleFingerUpdate` detects a
 * drag or a long press, and `HandleFingerUp` carries out what is left as a tap. These steps share
 * the set of fingers, the erase flag and the cursor, whose visibility tells whether the touch
 * still counts as a tap. The engine does the actual building and erasing.
 */
#include "Games/RiruRazadav/Scripts/Scene/TownInput.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Math/Ray.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/Standstill.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Window/Screen.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/IslandCamera.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/Tasks/FirstTimePrompts.h"
#include "Shared/Scripts/WorldTouch/WorldTouch.h"

#include <algorithm>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr float TapRadius = 50; // in pixels; a finger that moves farther drags
constexpr float LongPressSeconds = 1;
constexpr float DegreesAcrossScreen = 180; // by which a drag across the screen's narrower side turns the island
}

COMPONENT(TownInput, Component, _engine, _island, _camera, _prompts, _cursorParent, _addcursor, _erasecursor)

void TownInput::OnCreated()
{
    Input& input = GetInput();
    input.FingerBegan.Subscribe(this, &TownInput::HandleFingerDown);
    input.FingerHeld.Subscribe(this, &TownInput::HandleFingerUpdate);
    input.FingerEnded.Subscribe(this, &TownInput::HandleFingerUp);
    input.Twisted.Subscribe(this, &TownInput::HandleTwist);
}

void TownInput::HandleFingerDown(const Finger& finger)
{
    // Reset everything, because a second finger cancels the tap of the first.
    _cursorParent->SetActive(false);
    _cursorMove.Kill();
    _selectedBlock = nullptr;
    _tapDownTime = 0;
    _erase = _isDragging = false;
    if (finger.IsOverUI || !IsActive())
    {
        return;
    }
    // Register the finger before the checks below, so that it can turn the island even while the
    // engine is busy. A finger that began over the UI is never registered, and its later events
    // are ignored.
    _fingers.insert(finger.Id);
    _camera->Rest();
    if (_fingers.size() > 1 || _engine->IsBusy())
    {
        return;
    }

    _selectedBlock = GetBlockUnderCursor(finger.Position);
    const bool isErasing = _engine->IsInEraseMode();
    // Without a block the cursor goes to the free cell. On a block it marks the block itself when
    // erasing, or the cell above it when building.
    const Vector3Int cell = !_selectedBlock ? GetPlacementCoordinates(finger.Position)
                            : isErasing     ? _selectedBlock->Coordinates()
                                            : _selectedBlock->CellAbove();
    ShowCursorLook(isErasing);
    _cursorParent->SetPosition(_island->CellCenter(cell));
    _cursorParent->SetActive(true);
}

void TownInput::HandleFingerUpdate(const Finger& finger)
{
    // With two fingers down, only `HandleTwist` turns the island. If one of them is lifted, the
    // other may go on dragging, but it can't tap, since the second touch hid the cursor.
    if (!_fingers.contains(finger.Id) || _fingers.size() > 1 || Standstill::IsOn())
    {
        return;
    }
    _camera->Rest();
    // Once a drag, the touch stays a drag, even if the finger comes back to its start.
    _isDragging |= glm::distance(finger.Position, finger.Start) > TapRadius;
    if (_isDragging)
    {
        _cursorParent->SetActive(false);
        const Vector2Int screen = Screen::Current().Size.Get();
        // On a screen of 1080 by 1920 pixels, a movement of 540 pixels to the side turns the
        // island by 90 degrees.
        _camera->Turn(DegreesAcrossScreen * finger.Movement.x / static_cast<float>(std::min(screen.x, screen.y)));
    }
    else if (_selectedBlock && !_erase && !_engine->IsInEraseMode())
    {
        _tapDownTime += DeltaTime();
        if (_tapDownTime > LongPressSeconds)
        {
            BeginErasing();
        }
    }
}

void TownInput::BeginErasing()
{
    // The flag also closes the branch that counts the time, so a touch gets here only once. It
    // stays set until the next finger goes down, and `HandleFingerUp` reads it.
    _erase = true;
    ShowCursorLook(_erase);
    _selectedBlock->Punch(Vector3(-0.2f), 0.8);
    // The cursor was above the block, where a new one would go. Keep the tween, so that the next
    // touch can stop it before placing the cursor.
    _cursorMove = MoveTo(*_cursorParent, _selectedBlock->GetNode().Position(), 0.4);
}

void TownInput::HandleFingerUp(const Finger& finger)
{
    // Check the distance again: a quick flick may end before `HandleFingerUpdate` was ever called for it.
    const bool isTap = _fingers.erase(finger.Id) != 0 && _cursorParent->IsSelfActive() &&
                       glm::distance(finger.Position, finger.Start) <= TapRadius;
    _cursorParent->SetActive(false);
    if (!isTap || finger.IsOverUI || _engine->IsBusy())
    {
        return;
    }
    // Look again at the place of release, because a tap may move by up to 50 pixels and the blocks
    // may have changed. In erase mode a tap beside the blocks does nothing.
    Block* const block = GetBlockUnderCursor(finger.Position);
    if (!_erase && !_engine->IsInEraseMode())
    {
        _engine->AddBlockOnTapPoint(block, GetPlacementCoordinates(finger.Position));
    }
    else if (block)
    {
        _engine->RemoveBlock(*block);
    }
}

void TownInput::HandleTwist(float degrees)
{
    if (!_fingers.empty() && !Standstill::IsOn())
    {
        _camera->Turn(degrees);
    }
}

void TownInput::ShowCursorLook(bool isErasing)
{
    _addcursor->SetActive(!isErasing);
    _erasecursor->SetActive(isErasing);
}

Block* TownInput::GetBlockUnderCursor(Vector2 pixel) const
{
    // With null, the engine builds in the placement cell, which is the marked one here. Otherwise
    // a block drawn behind the marker would take the tap.
    if (_prompts->RestrictsBuilding() && _prompts->AllowsBuildingAt(GetPlacementCoordinates(pixel)))
    {
        return nullptr;
    }
    return Shared::FindUnder<Block>(pixel);
}

Vector3Int TownInput::GetPlacementCoordinates(Vector2 pixel) const
{
    // The ray goes on to the sea even if a block is in its way, so a finger on a tall house may
    // give a column behind it. Callers therefore look for a block as well.
    const Plane sea{_island->GetNode().Position(), _island->GetNode().Up()};
    return _island->GetFreeVerticalPosition(_island->WorldToCell(Shared::PointUnder(pixel, sea)));
}
}
