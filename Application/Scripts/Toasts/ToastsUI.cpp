/*
 * Fills a toast with the text of its handle, moves it to its line and keeps it open for its
 * duration.
 */
#include "Application/Scripts/Toasts/ToastsUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Application
{
COMPONENT(ToastsUIRoot, UIRoot, _text, _toast, _lineHeight)

void ToastsUIRoot::Init()
{
    _text->Set(Handle().Text);
    _toast->SetAnchoredPosition({0, -_lineHeight * static_cast<float>(Handle().Line)});
}

Task<> ToastsUIRoot::Idle(CancellationToken ct)
{
    co_await Delay(Handle().Duration, TimeBase::Unscaled);
}
}
