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
std::string PlaceOf(const LogEntry& entry)
{
    return fmt::format("{}:{}", entry.Place.file_name(), entry.Place.line());
}

Color ColorOf(LogSeverity severity)
{
    switch (severity)
    {
    case LogSeverity::Info:
        return Palette::Secondary;
    case LogSeverity::Warning:
        return Palette::Accent;
    case LogSeverity::Error:
        return Palette::Danger;
    }
    return Palette::Muted;
}
}

COMPONENT(ConsoleCheatsPageMessage, Component, _severity, _message, _placeButton, _place)

void ConsoleCheatsPageMessage::Setup(const LogEntry& entry)
{
    _severity->SetColor(ColorOf(entry.Severity));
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
    log.Added.Subscribe(this, [this](int index, const LogEntry& entry) { Add(entry); });
    _copyButton->Clicked.Subscribe(this,
                                   [&log]
                                   {
                                       std::string text;
                                       for (const LogEntry& entry : log)
                                       {
                                           text += entry.Text + ".$" + PlaceOf(entry) + "\n";
                                       }
                                       Engine::Current().GetPlatform().SetClipboardText(text);
                                   });
}

void ConsoleCheatsPageUI::Add(const LogEntry& entry)
{
    _messageTemplate.Instantiate(*_messages).Setup(entry);
}
}
