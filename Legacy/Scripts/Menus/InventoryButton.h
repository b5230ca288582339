#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <cstdint>
#include <string>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Legacy
{
// A button for something that the player owns. A click on a prop or a character changes the looks of the player's
// character. Items and blocks are handled by the menu that contains the button.
class InventoryButton final : public Component
{
public:
    enum class Kind : std::uint8_t
    {
        Prop,
        Character,
        Item,
        Block
    };

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;

    Event<> Pressed; // a finger has touched the button
    Event<> Changed; // the player's character has taken on the button's prop or model

    int Index() const { return _index; }
    void SetIndex(int index) { _index = index; }
    const std::string& Id() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }

    // The node that contains a small model of the object.
    Node& ModelParent() const { return *_modelParent; }

    int Amount() const { return _amount; }
    void AddToAmount() { SetAmount(_amount + 1); }
    void DecreaseAmount() { SetAmount(_amount - 1); }

    void ButtonPressed();
    void PunchModelScale();
    // Resets the button's animation after something was dragged out of the button.
    void RestoreNormal();

private:
    void SetAmount(int amount);
    Task<> TriggerNormal(CancellationToken ct);

    Ref<Node> _modelParent;
    Ref<Text> _amountText;
    Kind _kind = Kind::Item;
    int _index = 0;  // of the prop or character; `CharacterVisuals::NoProp` takes the prop off
    std::string _id; // name of the item or block

    int _amount = 0;
    TweenSlot _scaleTween;
};
}
