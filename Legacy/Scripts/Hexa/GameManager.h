#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta
{
class AudioSource;
class ParticleEmitter;
}

namespace Corvalenta::Legacy
{
class PlayerController;
}

namespace Corvalenta::Legacy::Hexa
{
class Cell;

// The sparks that fly from the player into the water during a payment. Each arriving spark calls
// `GameManager::CheckResource`.
class ParticleController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    void EmitParticle();
    Node& Attractor() const { return *_particleAtractor; }

private:
    Ref<ParticleEmitter> _particles; // if missing, the emitter on this node is used
    Ref<Node> _particleAtractor;
};

// Handles the payments for new land. The player only has to stand still: nothing is taken from an inventory.
class GameManager final : public SingletonBehaviour<GameManager>
{
public:
    using Companions = WithCompanions<AudioSource>; // heard during a payment, higher and higher

    void Fields(FieldVisitor& visit) override;

    // Ends a payment for another cell. What was paid there already is kept.
    void StartDepositingResources(Cell& cell);
    // Goes on with a payment that ended although the player is still at the arrow.
    void ResumeDepositingResources(Cell& cell);
    // Updates the panel of the cell that is being paid. If the price has been paid in full, new land rises after a
    // moment.
    void CheckResource();

    Vector3 PlayerPosition() const;
    float DistanceFromPlayer(Vector3 position) const { return glm::distance(position, PlayerPosition()); }
    Color GroundColorAt(Vector3 position) const;

private:
    Task<> DepositResources(Ref<Cell> cell, CancellationToken ct);
    Task<> FillCell(Ref<Cell> sourceCell);
    // True from the moment the player steps onto an arrow until he leaves it or has paid the whole price.
    bool IsPaying() const { return _activeCell && _payment.IsRunning(); }
    bool IsAtArrow(const Cell& cell) const;

    Ref<ParticleController> _pc;
    Ref<PlayerController> _player;
    Color _nearColor = Color::White;
    Color _farColor{0, 0, 1, 1};
    float _fadeFactor = 10; // distance from the player at which land has `_farColor`

    Ref<Cell> _activeCell;
    Routine _payment;
};
}
