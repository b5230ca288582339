#pragma once

#include "Engine/Drawing/Renderer.h"
#include "Engine/Particles/ParticleLook.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Tasks/Waits.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class Painter;

// Throws particles that exist for a limited time. If an attractor is set, they fly to it, and `Arrived` is raised
// exactly once for each of them, even in a run without pictures. So games can use it to pay out coins one by one.
class ParticleEmitter final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    // Throws particles at once, even if the emitter is not playing.
    void Emit(int count);

    // Throws a burst, and then `Rate` particles per second until the duration has passed. If the emitter loops, all
    // that begins again then. Emitters below its node start too.
    void Play();
    // Throws no more particles. Those in flight go on, and so do emitters below its node.
    void Stop();
    bool IsPlaying() const { return _isPlaying; }

    int ParticleCount() const { return static_cast<int>(_particles.size()); }
    // Whether the emitter is playing or has particles in flight.
    bool IsAlive() const { return _isPlaying || !_particles.empty(); }

    float Rate() const { return _rate; }
    void SetRate(float perSecond) { _rate = perSecond; }
    float Duration() const { return _duration; }
    void SetLooping(bool isLooping) { _isLooping = isLooping; }

    float Lifetime() const { return _lifetime; }
    const ParticleLook& Look() const { return _look; }
    // New icons, gravity and spin also affect particles in flight, all else only those that are thrown later.
    void SetLook(const ParticleLook& look) { _look = look; }
    void SetColor(Color color);

    // Lets particles fly to that node. They follow it if it moves; if it vanishes, they fly to its last position. Null
    // lets them fly freely.
    void SetAttractor(Node* target);

    // Raised for each particle that reaches the attractor, in the frame in which its lifetime has passed. An emitter
    // that is inactive then makes up for it when it is active again.
    Event<> Arrived;

    // Stops, takes its node away from its parent, and destroys it when the last particle has gone. For an effect that
    // must outlive the node that has caused it.
    void LetGo();

    Bounds LocalBounds() const override { return {}; }
    void Draw(DrawList& frame) const override;

    // Like `Draw`, for an emitter on a canvas, which is drawn together with the UI elements around it.
    void Paint(Painter& painter) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ParticleSystem;

    struct Particle
    {
        double Birth;
        float Lifetime;
        Vector3 Start;
        Vector3 Velocity;
        float Scale; // of the node when the particle was thrown
        float StartSize;
        float EndSize;
        Color StartColor;
        Color EndColor;
    };

    // The current look of a particle.
    struct State
    {
        Vector3 Position;
        float Size;
        float Angle;
        Color Tint;
    };

    void Update();
    void ThrowWhilePlaying(double now);
    double Now() const;
    State StateOf(const Particle& particle) const;

    float _lifetime = 1; // of a particle, in seconds
    float _duration = 1; // of a run, in seconds
    bool _isLooping = false;
    bool _playsAtOnce = false; // whether it starts to play whenever it is activated
    int _burst = 0;            // at the beginning of each run
    float _rate = 0;           // per second
    TimeBase _time = TimeBase::Scaled;
    bool _endsAlone = false; // destroys its node as soon as `IsAlive` is false, even before the first `Play`
    ParticleLook _look;
    Ref<Node> _attractor;

    std::vector<Particle> _particles;
    std::optional<Vector3> _destination; // the attractor's current or last position
    bool _isPlaying = false;
    double _runEnd = 0;
    double _lastThrow = 0;
    double _owed = 0; // fraction of a particle that is left over from the last frame
};
}
