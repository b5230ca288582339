#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Attracts the particles of its node's emitter to another node while that node is near. No game uses it at present.
class ParticleAttractor final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnDisabled() override;

    void SetDestination(Node* destination) { _destination = destination; }

private:
    Ref<Node> _destination;
    float _distanceNeeded = 0.5f;
};
}
