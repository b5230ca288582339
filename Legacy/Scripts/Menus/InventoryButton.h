#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <cstdint>
#include <string>

namespace Corvalenta
{
class Image;
class Text;
}

namespace Corvalenta::Legacy
{
// Stands for something that the player has. Props and characters are put on at a click; items and blocks are for the
// menu that the button is in.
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

    Event<> Pressed; // a finger has come down on it
    Event<> Changed; // the character has put on what it stands for

    int Index() const { return _index; }
    void SetIndex(int index) { _index = index; }
    const std::string& Id() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }

    // Holds a small model of the thing.
    Node& ModelParent() const { return *_modelParent; }
    void SetIcon(const std::string& picture);

    int Amount() const { return _amount; }
    void AddToAmount() { SetAmount(_amount + 1); }
    void DecreaseAmount() { SetAmount(_amount - 1); }

    void ButtonPressed();
    void PunchModelScale();
    // After a drag out of the button, which its animator must not miss.
    void RestoreNormal();

private:
    void SetAmount(int amount);
    Task<> TriggerNormal(CancellationToken ct);

    Ref<Image> _icon;
    Ref<Image> _iconShadow;
    Ref<Node> _modelParent;
    Ref<Text> _amountText;
    Kind _kind = Kind::Item;
    int _index = 0;
    std::string _id;

    int _amount = 0;
    TweenSlot _scaleTween;
};
}
