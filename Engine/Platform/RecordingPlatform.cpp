/*
 * Notes calls as text that tests can compare. Clipboard text is also kept separately, where the
 * latest replaces the one before.
 */
#include "Engine/Platform/RecordingPlatform.h"

#include <utility>

namespace Corvalenta
{
namespace
{
// The names become part of the recorded text, so tests depend on their spelling.
const char* Name(HapticStrength strength)
{
    switch (strength)
    {
    case HapticStrength::Light:
        return "Light";
    case HapticStrength::Medium:
        return "Medium";
    case HapticStrength::Heavy:
        return "Heavy";
    }
    std::unreachable();
}
}

void RecordingPlatform::SetClipboardText(const std::string& text)
{
    Clipboard = text;
    Calls.push_back("SetClipboardText " + text);
}

void RecordingPlatform::Vibrate(HapticStrength strength)
{
    Calls.push_back(std::string("Vibrate ") + Name(strength));
}
}
