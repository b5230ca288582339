#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
// Shows the scene's most important virtual camera through the real camera of its node, and blends from one to the next
// on scaled time.
class CameraDirector final : public Component
{
public:
    using Companions = WithCompanions<Camera>;

    void Fields(FieldVisitor& visit) override;

    // The one shown, or being blended to, since the last frame.
    VirtualCamera* LiveCamera() const { return _live.Get(); }
    bool IsBlending() const;
    // Also for a change of cameras made in this frame, whose blend has not begun yet.
    Task<> WaitForBlend(CancellationToken ct = {});

    // For blends into cameras that say nothing else.
    void SetBlendSeconds(float seconds) { _blendSeconds = seconds; }

    // Lets the picture tremble by up to `strength` units and come to rest, on scaled time. Rules see nothing of it, and
    // a stronger shake that still runs goes on.
    void Shake(float strength = 0.3f, float seconds = 0.35f);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraSystem;

    struct View
    {
        Corvalenta::Pose Pose;
        CameraLens Lens;
    };

    static View ViewOf(const VirtualCamera& camera);
    static View Blend(const View& from, const View& to, float share);
    void Show(VirtualCamera* camera, float seconds);
    void ChangeTo(VirtualCamera& camera);
    void Tremble(float seconds);

    float _blendSeconds = 1;

    Ref<VirtualCamera> _live;
    Ref<VirtualCamera> _previous; // being blended from, and still moving
    View _from;
    View _shown;
    float _elapsed = 0;
    float _length = 0;
    float _shakeStrength = 0;
    float _shakeLength = 0;
    float _shakeShare = 1; // that has passed
};
}
