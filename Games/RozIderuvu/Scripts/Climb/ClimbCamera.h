#pragma once

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string_view>

namespace Corvalenta::RozIderuvu
{
// The camera's rig, which moves up the cliff with the player, and the camera inside it.
class ClimbCamera final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    float Height() const { return GetNode().Position().y; }
    void MoveToHeight(float height);
    // Moves back to the foot of the cliff, even while a popup of the shell stops the game's time: the start menu behind
    // the popup needs this view.
    void ReturnToFoot();

    // Moves the camera close to the climber, without any transition.
    void ShowStartView();
    void DrawBackToPlayView();
    void ZoomOut() { Play("Camera Zoom Out"); }
    void LookDown() { Play("Camera Look Down"); }

private:
    void Play(std::string_view clip);

    Ref<Node> _camera;
    Ref<Node> _cameraStartPoint;
    Ref<Node> _cameraPlayPoint;
    Ref<ClipPlayer> _cameraAnimation;

    TweenSlot _ride;
};
}
