/*
 * Throws particles and works out their look from their age. A particle keeps what it had at birth,
 * and its place, size and color are calculated anew whenever it is drawn, so nothing adds up from
 * frame to frame. The particle system calls `Update`, which throws what is due, removes what has
 * outlived its lifetime and raises `Arrived` for it. `Draw` and `Paint` read the same states, one
 * for the world and one for a canvas.
 */
#include "Engine/Particles/ParticleEmitter.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Drawing/Icons.h"
#include "Engine/Drawing/Painter.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleSystem.h"
#include "Engine/UI/Canvas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Corvalenta
{
FIELDS(ParticleLook, StartColor, EndColor, StartSize, EndSize, Icon, Speed, Spread, Gravity, Radius, Spin)
REGISTER(ParticleEmitter)

DERIVED_FIELDS(ParticleEmitter, Renderer, _lifetime, _duration, _isLooping, _playsAtOnce, _burst, _rate, _time,
               _endsAlone, _look, Optional(_attractor))

double ParticleEmitter::Now() const
{
    // Births, throws and the end of a run are all measured on this one clock, so they can be
    // compared with each other.
    return Engine::Current().GetClock().Now(_time);
}

void ParticleEmitter::OnEnabled()
{
    Renderer::OnEnabled();
    ParticleSystem::Current().Add(*this);
    if (_playsAtOnce)
    {
        Play();
    }
    else if (_isLooping)
    {
        // An endless stream does not make up for the time in which it was switched off. A finite one does, because its
        // particles may be somebody's coins.
        _lastThrow = Now();
    }
}

void ParticleEmitter::OnDisabled()
{
    Renderer::OnDisabled();
    ParticleSystem::Current().Remove(*this);
}

void ParticleEmitter::SetColor(Color color)
{
    _look.StartColor = color;
    // The end keeps its own alpha, so a look that fades out still does so in the new color.
    _look.EndColor = color.WithAlpha(_look.EndColor.A);
}

void ParticleEmitter::SetAttractor(Node* target)
{
    _attractor = target;
    if (!target)
    {
        // An attractor that vanishes leaves its last position here, so particles still arrive.
        // Null must therefore clear it, or they would go on flying there.
        _destination.reset();
    }
}

void ParticleEmitter::Emit(int count)
{
    Random& random = ParticleSystem::Current().GetRandom();
    const double now = Now();
    // The height stands for the whole scale: a node stretched in x or z alone throws the same
    // particles as before.
    const float scale = GetNode().WorldScale().y;
    for (int i = 0; i < count; ++i)
    {
        // Without the square root, the directions would crowd around the emitter's axis.
        const float slant = glm::radians(_look.Spread) * std::sqrt(random.Unit());
        // The slant leads away from the up axis, the heading around it. With a spread of 30 and a
        // random value of 0.25, the slant is 30 * 0.5 = 15 degrees.
        const float heading = random.Unit() * 2 * std::numbers::pi_v<float>;
        const Vector3 direction(std::sin(slant) * std::cos(heading), std::cos(slant),
                                std::sin(slant) * std::sin(heading));
        // Whatever depends on the node is stored with the particle, so those in flight do not move
        // along with it. At a speed of 2 and a scale of 1, they start with 1.2 to 2 units per
        // second.
        _particles.push_back(
            {.Birth = now,
             .Lifetime = _lifetime,
             .Start = GetNode().ShownPosition() + random.InSphere() * _look.Radius * scale,
             .Velocity = GetNode().Rotation() * direction * _look.Speed * scale * random.Float(0.6f, 1),
             .Scale = scale,
             .StartSize = _look.StartSize * scale,
             .EndSize = _look.EndSize * scale,
             .StartColor = _look.StartColor,
             .EndColor = _look.EndColor});
    }
}

// Also restarts a run that is going on: the end moves, the owed fraction is dropped and a new
// burst is thrown, while particles in flight stay.
void ParticleEmitter::Play()
{
    _isPlaying = true;
    _lastThrow = Now();
    _runEnd = _lastThrow + _duration;
    _owed = 0;
    Emit(_burst);
    for (Node* child : GetNode().Children())
    {
        for (ParticleEmitter* emitter : child->GetAllBelow<ParticleEmitter>(Search::Active))
        {
            // `Play` itself starts the emitters below, so a deeper one may be playing already when
            // this loop reaches it. It would throw its burst twice.
            if (!emitter->_isPlaying)
            {
                emitter->Play();
            }
        }
    }
}

void ParticleEmitter::Stop()
{
    _isPlaying = false;
}

void ParticleEmitter::LetGo()
{
    Stop();
    _endsAlone = true;
    GetNode().SetParent(nullptr);
}

// Turns the time since the last throw into whole particles and carries the rest over. At a rate of
// 30 and frames of 0.05 seconds, 1.5 are owed: the first frame throws 1 and keeps 0.5, the next
// throws 2.
void ParticleEmitter::ThrowWhilePlaying(double now)
{
    // A finite run counts up to its end, however late the frame comes. Otherwise a long frame
    // would throw too many.
    const double until = _isLooping ? now : std::min(now, _runEnd);
    _owed += (until - _lastThrow) * _rate;
    _lastThrow = until;
    // The tolerance keeps a rounding error from delaying a particle by a frame. The debt may then
    // fall slightly below zero, which the next frame makes up for.
    const double whole = std::floor(_owed + Clock::Tolerance * _rate);
    _owed -= whole;
    Emit(static_cast<int>(whole));
    if (now + Clock::Tolerance < _runEnd)
    {
        return;
    }
    if (_isLooping)
    {
        // The next run counts from now, not from the end of the last one. So a frame that spans
        // several runs throws one burst, not one for each.
        _runEnd = now + _duration;
        Emit(_burst);
    }
    else
    {
        _isPlaying = false;
    }
}

void ParticleEmitter::Update()
{
    const double now = Now();
    if (_attractor)
    {
        _destination = _attractor->ShownPosition();
    }
    if (_isPlaying)
    {
        ThrowWhilePlaying(now);
    }
    // The particles are gone before any listener is called, so `ParticleCount` no longer includes
    // them. Just their number is kept, which stays valid if a listener changes the list.
    const std::size_t ended = std::erase_if(_particles, [now](const Particle& particle)
                                            { return now + Clock::Tolerance >= particle.Birth + particle.Lifetime; });
    // A listener may destroy the emitter or throw new particles.
    for (std::size_t i = 0; i < ended && _destination && !IsDestroyed(); ++i)
    {
        // The destination is checked before each event, so a listener that sets the attractor to
        // null ends the remaining ones too.
        Arrived.Raise();
    }
    // This comes after the events, so an effect that throws again on arrival keeps its node.
    if (_endsAlone && !IsAlive() && !IsDestroyed())
    {
        Destroy(GetNode());
    }
}

ParticleEmitter::State ParticleEmitter::StateOf(const Particle& particle) const
{
    const auto age = static_cast<float>(Now() - particle.Birth);
    // The share also sets the pull of the attractor by its square: after half the lifetime, a
    // particle is a quarter of the way from its free path to the destination.
    const float share = std::clamp(age / particle.Lifetime, 0.0f, 1.0f);
    Vector3 position = particle.Start + particle.Velocity * age;
    // Gravity grows with the scale at the throw, as the speed does, so a larger emitter throws the
    // same curve enlarged. With a gravity of 10, a scale of 1 and an age of 0.5, the fall is 1.25.
    position.y -= 0.5f * _look.Gravity * particle.Scale * age * age;
    if (_destination)
    {
        // The particle leaves its free flight slowly, and arrives when its lifetime is over.
        position = Lerp(position, *_destination, share * share);
    }
    return {.Position = position,
            .Size = std::lerp(particle.StartSize, particle.EndSize, share),
            .Angle = _look.Spin * age,
            .Tint = Lerp(particle.StartColor, particle.EndColor, share) * GetTint()};
}

void ParticleEmitter::Draw(DrawList& frame) const
{
    // Particles below a canvas are left to `Paint`, or they could show twice.
    if (_particles.empty() || GetNode().GetAbove<Canvas>(Search::All))
    {
        return;
    }
    const char32_t symbol = _look.Icon.empty() ? 0 : FindIcon(_look.Icon);
    for (const Particle& particle : _particles)
    {
        const State state = StateOf(particle);
        frame.Particles.push_back({.Position = state.Position,
                                   .Size = state.Size,
                                   .Tint = state.Tint,
                                   .Angle = state.Angle,
                                   .Symbol = symbol,
                                   .Layer = GetNode().Layer()});
    }
}

void ParticleEmitter::Paint(Painter& painter) const
{
    const bool isStreak = _look.Icon == "streak";
    // A streak is no icon, so its name is not looked up. It shares the 0 with the plain disc and
    // must be told apart first below.
    const char32_t symbol = _look.Icon.empty() || isStreak ? 0 : FindIcon(_look.Icon);
    for (const Particle& particle : _particles)
    {
        const State state = StateOf(particle);
        const Rect area{Vector2(state.Position) - state.Size * 0.5f, Vector2(state.Size)};
        if (isStreak)
        {
            constexpr float secondsShown = 0.12f; // a streak is as long as the particle's way in this time
            // At a throwing speed of 200 in the plane of the canvas, the streak is 24 long.
            const Vector2 way = Vector2(particle.Velocity) * secondsShown;
            const Vector2 size{glm::length(way), state.Size};
            const Rect line{area.Center() - size * 0.5f, size};
            painter.Turned(area.Center(), SignedAngle(Vector2{1, 0}, way),
                           [&] { painter.Box(line, {.Tint = state.Tint, .Radius = state.Size * 0.5f}); });
        }
        else if (symbol != 0)
        {
            // The velocity serves as a random angle: otherwise the icons of one burst would all turn in step.
            const float angle = _look.Spin != 0 ? state.Angle + particle.Velocity.x : 0;
            painter.Turned(area.Center(), angle, [&] { painter.Icon(area, symbol, {.Tint = state.Tint}); });
        }
        else
        {
            // A corner radius of half the size makes the box a disc.
            painter.Box(area, {.Tint = state.Tint, .Radius = state.Size * 0.5f, .Softness = state.Size * 0.15f});
        }
    }
}
}
