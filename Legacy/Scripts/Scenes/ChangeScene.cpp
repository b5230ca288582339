/*
 * Switches scenes by name, by index into the component's list, or by restarting the active scene.
 * Each way ends in LoadSceneByName, which starts a task and does not wait for it.
 */
#include "Legacy/Scripts/Scenes/ChangeScene.h"

#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Prototypes/Prototype.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"
#include "Utils/DeveloperKeys.h"

namespace Corvalenta::Legacy
{
COMPONENT(ChangeScene, Component, _scenes)

namespace
{
// The key is taken by value, so that it lives in the coroutine's frame after the caller has
// returned.
Task<> Load(const Object& owner, std::string key)
{
    co_await LoadSingle(std::move(key));
}
}

void ChangeScene::OnUpdate()
{
    if (!Utils::DeveloperPressed(Key::R))
    {
        return;
    }
    if (Utils::DeveloperHolds(Key::Shift))
    {
        // The scene needs the manager until its end, when it saves itself once more.
        OnSceneEnding(*this,
                      []
                      {
                          // Must come after the manager's last save, which would otherwise write
                          // the renamed files anew.
                          SaveSystem::SetAllAside();
                          Manager::End();
                      });
    }
    ResetScene();
}

void ChangeScene::ResetScene()
{
    // A scene's name is its key without a folder and an ending.
    const std::string& name = Scene::Active().Name();
    // The first key that the assets know wins; if neither is known, the bare name is tried.
    for (const std::string& key : {name + std::string(SceneKeyEnding), "Scenes/" + name})
    {
        if (Assets::Current().HasScene(key))
        {
            LoadSceneByName(key);
            return;
        }
    }
    LoadSceneByName(name);
}

void ChangeScene::ChangeToIndex(int index)
{
    // An index outside the list throws, and so does a negative one, which becomes a huge number in
    // the cast.
    LoadSceneByName(_scenes.at(static_cast<std::size_t>(index)));
}

void ChangeScene::LoadSceneByName(std::string name)
{
    Load(*this, std::move(name)).Forget();
}
}
