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

// Throws particles that live for a while. With an attractor they fly there and tell of their arrival, each exactly
// once, seen or not: coins that are paid one by one hang on it.
class ParticleEmitter final : public Renderer
{
public:
    void Fields(FieldVisitor& visit) override;

    // All at once, whether it plays or not.
    void Emit(int count);

    // Throws its burst, then `Rate` particles per second until its duration has passed, or for ever if it loops.
    // Emitters below its node play along.
    void Play();
    // What is in flight goes on.
    void Stop();
    bool IsPlaying() const { return _isPlaying; }

    int ParticleCount() const { return static_cast<int>(_particles.size()); }
    // Plays or has particles in flight.
    bool IsAlive() const { return _isPlaying || !_particles.empty(); }

    float Rate() const { return _rate; }
    void SetRate(float perSecond) { _rate = perSecond; }
    float Duration() const { return _duration; }
    bool IsLooping() const { return _isLooping; }
    void SetLooping(bool isLooping) { _isLooping = isLooping; }

    // These count for particles thrown from now on.
    float Lifetime() const { return _lifetime; }
    const ParticleLook& Look() const { return _look; }
    void SetLook(const ParticleLook& look) { _look = look; }
    void SetColor(Color color);

    // Particles fly to wherever the node is when they arrive; if it vanishes, to where it was. Null sets them free.
    void SetAttractor(Node* target);

    // For each particle that reaches the attractor, in the frame in which its lifetime has passed.
    Event<> Arrived;

    // Leaves its parent, stops, and destroys its node when the last particle has gone: for an effect that outlives
    // whoever caused it.
    void LetGo();

    Bounds LocalBounds() const override { return {}; }
    void Draw(DrawList& frame) const override;

    // The same for an emitter on a canvas, which is drawn with the elements around it.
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
        Color StartColor;
        Color EndColor;
    };

    // What a particle is like at this moment.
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
    float _duration = 1; // of a run
    bool _isLooping = false;
    bool _playsAtOnce = false; // whenever it is activated
    int _burst = 0;            // at the beginning of each run
    float _rate = 0;           // per second
    TimeBase _time = TimeBase::Scaled;
    bool _endsAlone = false; // destroys its node once nothing is in flight any more
    ParticleLook _look;
    Ref<Node> _attractor;

    std::vector<Particle> _particles;
    std::optional<Vector3> _destination; // where the attractor is, or was last
    bool _isPlaying = false;
    double _runEnd = 0;
    double _lastThrow = 0;
    double _owed = 0; // particles not yet thrown, mostly a part of one
};
}
