#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Utils/Values/ShortGuid.h"

#include <vector>

namespace Corvalenta
{
class Collider;
class Renderer;
}

namespace Corvalenta::RaraDuvavad
{
class PowerUpBehaviour;

// Marks the player's own trigger that finds pick-ups.
class PowerUpTriggerDetector final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised when the player has stood in a pick-up's bubble for long enough.
    Event<Ref<PowerUpBehaviour>> DetectedPowerUp;
};

// The bubble around a pick-up. It shows that the pick-up costs an advertisement, and how long the player has stood in
// it.
class PowerUpAdBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void StartColorSequence();
    void ShowProgress(float share);

private:
    Ref<Renderer> _spriteRenderer;
    Ref<Renderer> _adTimer;
    std::vector<Color> _bubbleColors;
};

// A power-up that a felled golden tree leaves in the level.
class PowerUpBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    PowerUpType Kind() const { return _type; }
    const Utils::ShortGuid& Id() const { return _guid; }

    void Appear(Utils::ShortGuid guid);
    void PlayCollectionAndDestroy();

private:
    PowerUpType _type = PowerUpType::StrengthBoost;
    Ref<Collider> _collider;
    Ref<Node> _pickUpEffect;
    Ref<PowerUpAdBubble> _adBubble;
    float _triggerTime = 1; // seconds to stand in the bubble until the advertisement
    float _passedTime = 0;  // seconds that the player has stood there
    Utils::ShortGuid _guid;
    TweenSlot _movement;
    bool _isReadyToCollect = false;
    // True once the player has walked into the bubble. A bubble that appears around the player must not start an
    // advertisement.
    bool _hasCollector = false;
};
}
