#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class FieldVisitor;
class Node;
class WorldText;
}

namespace Corvalenta::RovivOvoduze
{
struct Customer;

// Tells what is still missing of an order.
class RequestBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnEnabled() override;

    void Show(const Customer& order);
    void Hide();
    // Without a table it asks for one instead.
    void SetTableAvailable(bool isAvailable);

private:
    Ref<WorldText> _text;
    Ref<Node> _burgerRequestContainer;
    Ref<Node> _tableRequestContainer;
    Ref<Node> _starsParent;
    TweenSlot _growing;
};

class RequestEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    RequestBubble& CustomerBubble() const { return *_customerBubble; }
    RequestBubble& DriveThruBubble() const { return *_driveThruBubble; }

private:
    Ref<RequestBubble> _customerBubble;
    Ref<RequestBubble> _driveThruBubble;
};
}
