/*
 * Connects the owner of the tutorial's text with the screen that shows it. The handle carries
 * read-only properties, so the screen can follow the text but never change it, and the root reads
 * them through its handle when it starts.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"

#include <string>
#include <string_view>

namespace Corvalenta
{
class Animator;
class FieldVisitor;
class Node;
class Text;
}

namespace Corvalenta::RovivOvoduze
{
// The tutorial's line of text. The screen stays open for the whole run, and blocks no touches.
class RovivOvoduzetTutorialTextUIHandle final : public Application::UIHandle
{
public:
    RovivOvoduzetTutorialTextUIHandle(ReadOnlyProperty<std::string> tutorialText, ReadOnlyProperty<bool> shouldHide,
                                      ReadOnlyProperty<bool> isAtBottom);
    std::string_view AddressableKey() const override { return "RovivOvoduze/RovivOvoduzetTutorialTextUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const ReadOnlyProperty<std::string> TutorialText;
    const ReadOnlyProperty<bool> ShouldHide;
    const ReadOnlyProperty<bool> IsAtBottom;
};

class RovivOvoduzetTutorialTextUIRoot final : public Application::UIRoot<RovivOvoduzetTutorialTextUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;

    // `Init` and its subscriptions use these three without a check, so all of them must be set
    // before the screen starts.
    Ref<Text> _textField;
    Ref<Node> _hideArea;
    Ref<Animator> _animator;
};
}
