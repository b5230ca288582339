#pragma once

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string_view>

namespace Corvalenta::RozIderuvu
{
// The rig, which rides up the cliff with the player, and the camera inside it.
class ClimbCamera final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    float Height() const { return GetNode().Position().y; }
    void MoveToHeight(float height);
    // Also while a question holds the world still: the start menu lies behind it.
    void ReturnToFoot();

    // Close up, at once.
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
