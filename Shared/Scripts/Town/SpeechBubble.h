#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/WorldToUI.h"

#include <string>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Shared
{
// What somebody in the world says, on a screen: the template "Shared/SpeechBubble".
class SpeechBubble final : public Component
{
public:
    using Companions = WithCompanions<WorldAnchor>;

    void Fields(FieldVisitor& visit) override;

    // From now on it stays over that node. It begins hidden.
    void Setup(Node& anchor);
    bool Visible() const { return GetNode().LocalScale() != Vector3(0); }
    // One that is visible shrinks with its old text first.
    void SetText(std::string text);
    void Show();
    void Hide();

private:
    Ref<Text> _text;
    TweenSlot _scaling;
};
}
