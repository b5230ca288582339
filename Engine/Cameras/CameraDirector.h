#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
// Gives the real camera of its node the view of the most important virtual camera. When another one takes over, the
// view blends to that on scaled time.
class CameraDirector final : public Component
{
public:
    using Companions = WithCompanions<Camera>;

    void Fields(FieldVisitor& visit) override;

    // The virtual camera that is shown or being blended to, as of the last frame. While none is active, the last
    // one stays.
    VirtualCamera* LiveCamera() const { return _live.Get(); }
    bool IsBlending() const;
    // Returns when no blend is running, after one frame at the earliest: a change of cameras that was made in this
    // frame begins its blend only at the frame's end.
    Task<> WaitForBlend(CancellationToken ct = {});

    // The length of blends into cameras that have none of their own.
    void SetBlendSeconds(float seconds) { _blendSeconds = seconds; }

    // Lets the picture tremble by up to `strength` units and come to rest, on scaled time. The node's pose does not
    // change. If what is left of an earlier shake is stronger, that one goes on instead.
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
    View _from;                   // where the blend begins
    View _shown;
    float _elapsed = 0;       // seconds since the blend began
    float _length = 0;        // of the blend, in seconds
    float _shakeStrength = 0; // in units
    float _shakeLength = 0;   // in seconds
    float _shakeShare = 1;    // how much of the shake has passed
};
}
