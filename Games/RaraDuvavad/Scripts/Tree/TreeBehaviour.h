#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

#include <vector>

namespace Corvalenta
{
class Collider;
class ParticleEmitter;
}

namespace Corvalenta::RaraDuvavad
{
// A tree in a level. Its trigger is the range from which the player chops it. The tree's node stays in place; only the
// model below it moves.
class TreeBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    TreeType Kind() const { return {_treeTypeIndex}; }
    bool IsGolden() const { return _isGolden; }
    // The power-up that a golden tree leaves behind.
    PowerUpType PowerUp() const { return _powerUp; }

    // Turns and scales the model a little at random, so that no two trees look the same.
    void Setup();
    // State 0 is the most damaged one, the last in `_damageStates`.
    void SetDamageState(int stateIndex);
    // Tilts the tree away from `damageOrigin`, and more so if its damage state has changed.
    void PlayDamageAnimation(Vector3 damageOrigin, bool stateChanged);
    // Lets the tree tumble away, then hides it.
    void Kill();

    Event<> PlayerEntered;
    Event<> PlayerLeft;

private:
    bool IsChopper(const Collider& other) const;

    Ref<Node> _modelContainer;
    Ref<ParticleEmitter> _damageParticles;
    Ref<ParticleEmitter> _subDamageParticles; // only lends its color to the chips
    std::vector<Ref<Node>> _damageStates;     // from intact to nearly felled
    bool _isGolden = false;
    PowerUpType _powerUp = PowerUpType::StrengthBoost;
    int _treeTypeIndex = 0;
    float _randomRotationAmount = 20; // in degrees, to either side
    float _randomScaleAmount = 0.1f;  // up or down, as a share of the size
    TweenSlot _damage;
    bool _isKilled = false;
};
}
