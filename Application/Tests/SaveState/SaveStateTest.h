#pragma once

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateInstaller.h"
#include "Engine/Engine.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/Services/Container.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
// The application's store over files of its own.
class SaveStateTest : public testing::Test
{
protected:
    SaveStateTest()
    {
        _engine.Logged.Subscribe(_engine.EndToken(), [this](const LogEntry& entry) { Log.push_back(entry.Text); });
        Start();
    }

    // Commands change only records that `GetCurrentState` has loaded before.
    ISaveStateController& Store() { return _container->Resolve<ISaveStateController>(); }
    std::string Saved(std::string_view name) const { return SavedFiles.Read(name).value_or("no file"); }

    // As if the application had been closed and opened again.
    void Restart()
    {
        _container.reset();
        Start();
    }

    TemporaryFolder Folder;
    Files SavedFiles{Folder.Path()};
    RecordingPlatform Platform;
    std::vector<std::string> Log;
    Engine _engine;

private:
    void Start()
    {
        _container = Container::Create();
        _container->BindInstance(SavedFiles);
        _container->BindInstance<IPlatform>(Platform);
        _container->Install<SaveStateInstaller>();
        _container->Build();
    }

    ContainerPtr _container;
};
}
