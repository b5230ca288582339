#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Utils
{
// On a trigger: tells whether the player's character, a collider whose node has the tag "Player", is inside. It follows
// a frame late, so that nobody hears of a character that leaves and comes back within one frame.
class PlayerColliderTriggerBehaviour final : public Component
{
public:
    const ReadOnlyProperty<bool>& IsPLayerInTrigger() const { return _isPLayerInTrigger; }

    void OnTriggerEnter(Collider& other) override { Note(other, true); }
    void OnTriggerExit(Collider& other) override { Note(other, false); }

private:
    void Note(const Collider& other, bool isInTrigger);
    Task<> SetValueNextFrame();

    bool _lastIsPlayerInTrigger = false;
    bool _isSettingValueNextFrame = false;
    Property<bool> _isPLayerInTrigger{false};
};
}
