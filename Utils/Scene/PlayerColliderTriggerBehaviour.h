#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Utils
{
// Tells whether the player's character is inside the trigger collider of this node. The character is any collider whose
// node has the tag "Player". Changes are reported one frame late, so a character that leaves and returns within one
// frame changes nothing.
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
