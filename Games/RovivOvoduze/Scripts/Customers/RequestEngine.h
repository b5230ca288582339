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

// A speech bubble that shows how much of an order is still to be served.
class RequestBubble final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void OnEnabled() override;

    void Show(const Customer& order);
    void Hide();
    // While no table is free, the bubble of a guest asks for a table instead of burgers, or for a clean one if trash
    // keeps him from sitting down.
    void SetTableAvailable(bool isAvailable);
    void SetTableDirty(bool isDirty);

private:
    Ref<WorldText> _text;
    Ref<Node> _burgerRequestContainer;
    Ref<WorldText> _tableRequest;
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
