/*
 * Shows the platform's version once, when the component is created; if the version is empty, a
 * fixed message appears instead.
 */
#include "Legacy/Scripts/Menus/VersionDisplayText.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/UI/Text.h"

namespace Corvalenta::Legacy
{
COMPONENT(VersionDisplayText, Component, _text)

void VersionDisplayText::OnCreated()
{
    const std::string version = Engine::Current().GetPlatform().VersionText();
    _text->Set(version.empty() ? "Version file not present" : "Version " + version);
}
}
