/*
 * Declares the console page and the message that it instantiates once for each log entry it is
 * given.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Log.h"
#include "Engine/Reactive/ReactiveList.h"

namespace Corvalenta
{
class Button;
class Image;
class Text;
}

namespace Corvalenta::Application
{
class ConsoleCheatsPageMessage final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const LogEntry& entry);

private:
    Ref<Image> _marker;
    Ref<Text> _message;
    Ref<Button> _placeButton;
    Ref<Text> _place; // the place in the code, which the button shows and hides
};

class ConsoleCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    // The log must outlive the page's subscriptions, because the copy button's handler refers to
    // it.
    void Setup(const ReactiveList<LogEntry>& log);

private:
    void Add(const LogEntry& entry);

    Template<ConsoleCheatsPageMessage> _messageTemplate;
    // The parent under which `Add` puts each new message.
    Ref<Node> _messages;
    Ref<Button> _copyButton;
};
}
