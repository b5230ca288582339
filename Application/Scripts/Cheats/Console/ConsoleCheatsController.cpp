/*
 * Collects log entries for the console page in a list that the page reads by reference and
 * observes for additions.
 */
#include "Application/Scripts/Cheats/Console/ConsoleCheatsController.h"

#include "Engine/Engine.h"

namespace Corvalenta::Application
{
namespace
{
constexpr int MaxOlderEntries = 1000;
}

void ConsoleCheatsController::Initialize()
{
    CheatsPageController::Initialize();
    Engine::Current().Logged.Subscribe(this,
                                       [this](const LogEntry& entry)
                                       {
                                           // The check runs before the add, so the list grows to
                                           // 1001 entries: 1000 older ones and the newest.
                                           if (_log.Count() > MaxOlderEntries)
                                           {
                                               _log.RemoveAt(0);
                                           }
                                           _log.Add(entry);
                                       });
}
}
