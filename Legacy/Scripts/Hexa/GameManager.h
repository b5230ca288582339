#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Legacy
{
class PlayerController;
}

namespace Corvalenta::Legacy::Hexa
{
class Cell;

// The sparks that stream from the player into the water. Each that arrives lets the game look at the payment.
class ParticleController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void EmitParticle();
    Node& Attractor() const { return *_particleAtractor; }

private:
    Ref<ParticleEmitter> _particles; // left out: that of the own node
    Ref<Node> _particleAtractor;
};

// Lets the player pay for new land, which costs him nothing but standing there.
class GameManager final : public SingletonBehaviour<GameManager>
{
public:
    void Fields(FieldVisitor& visit) override;

    // Ends the payment that runs; what was paid stays paid.
    void StartDepositingResources(Cell& cell);
    // Shows how far the payment is. Once it is complete, land rises after a moment.
    void CheckResource();

    Vector3 PlayerPosition() const;
    float DistanceFromPlayer(Vector3 position) const { return glm::distance(position, PlayerPosition()); }
    Color GroundColorAt(Vector3 position) const;

private:
    Task<> DepositResources(Ref<Cell> cell, CancellationToken ct);
    Task<> FillCell(Ref<Cell> sourceCell);

    Ref<ParticleController> _pc;
    Ref<PlayerController> _player;
    Color _nearColor = Color::White;
    Color _farColor{0, 0, 1, 1};
    float _fadeFactor = 10; // the distance of the far color

    Ref<Cell> _activeCell;
    Routine _payment;
};
}
