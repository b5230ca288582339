/*
 * Shows the log as a list of messages and copies it as text. The page first adds a message for
 * each entry that the log already holds, then follows its `Added` event. Each message picks its
 * icon and colour from the entry's cause and severity, and hides or shows its place in the code on
 * a click.
 */
#include "Application/Scripts/Cheats/Console/ConsoleCheatsPageUI.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Palette.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* BetweenTextAndPlace = ".$"; // in the copied log

std::string PlaceOf(const LogEntry& entry)
{
    return fmt::format("{}:{}", entry.Place.file_name(), entry.Place.line());
}

struct Marker
{
    const char* Icon;
    Color Tint;
};

Marker MarkerOf(const LogEntry& entry)
{
    // The cause goes first: an exception or an assertion gets its own icon whatever its severity.
    // A plain message leaves this switch and is marked by severity.
    switch (entry.Cause)
    {
    case LogCause::Exception:
        return {"bomb", Palette::Danger};
    case LogCause::Assertion:
        return {"bug", Palette::Premium};
    case LogCause::Message:
        break;
    }
    switch (entry.Severity)
    {
    case LogSeverity::Info:
        return {"info-circle", Palette::Secondary};
    case LogSeverity::Warning:
        return {"exclamation-triangle", Palette::Accent};
    case LogSeverity::Error:
        break;
    }
    // Errors end up here, as does a severity that the switch doesn't list.
    return {"times-circle", Palette::Danger};
}
}

COMPONENT(ConsoleCheatsPageMessage, Component, _marker, _message, _placeButton, _place)

void ConsoleCheatsPageMessage::Setup(const LogEntry& entry)
{
    const Marker marker = MarkerOf(entry);
    _marker->SetIcon(marker.Icon);
    _marker->SetColor(marker.Tint);
    _message->Set(entry.Text);
    _place->Set(PlaceOf(entry));
    _placeButton->Clicked.Subscribe(this, [this] { _place->GetNode().SetActive(!_place->GetNode().IsSelfActive()); });
}

COMPONENT(ConsoleCheatsPageUI, CheatsPageUI, _messageTemplate, _messages, _copyButton)

void ConsoleCheatsPageUI::Setup(const ReactiveList<LogEntry>& log)
{
    for (const LogEntry& entry : log)
    {
        Add(entry);
    }
    // Subscribing after the loop keeps the entries that are already there from being added twice.
    log.Added.Subscribe(this, [this](int index, const LogEntry& entry) { Add(entry); });
    // The handler keeps a reference to the log, not a copy, so a click copies what the log holds
    // at that moment.
    _copyButton->Clicked.Subscribe(this,
                                   [&log]
                                   {
                                       std::string text;
                                       for (const LogEntry& entry : log)
                                       {
                                           text += entry.Text + BetweenTextAndPlace + PlaceOf(entry) + "\n";
                                       }
                                       Engine::Current().GetPlatform().SetClipboardText(text);
                                   });
}

void ConsoleCheatsPageUI::Add(const LogEntry& entry)
{
    _messageTemplate.Instantiate(*_messages).Setup(entry);
}
}
