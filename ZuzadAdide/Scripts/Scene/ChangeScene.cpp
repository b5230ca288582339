/*
 * Loads a scene by its key, either one chosen from the game's list or the active one again, which
 * restarts it.
 */
#include "ZuzadAdide/Scripts/Scene/ChangeScene.h"

#include "Engine/Content/Assets.h"
#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(ChangeScene, Component, _sceneToLoad)

namespace
{
// The key is taken by value, because the loading goes on after the caller's string is gone.
Task<> Load(const Object& owner, std::string key)
{
    co_await LoadSingle(std::move(key));
}
}

void ChangeScene::OnUpdate()
{
    Engine& engine = Engine::Current();
    if (engine.Options().HasDeveloperTools && engine.Get<Input>().WentDown(Key::R))
    {
        ResetScene();
    }
}

void ChangeScene::Change()
{
    // `at` throws if `_sceneToLoad` is not an index of this list.
    const std::vector<std::string> scenes = Assets::Current().FindKeys("ZuzadAdide/Scenes");
    Load(*this, scenes.at(static_cast<std::size_t>(_sceneToLoad))).Forget();
}

void ChangeScene::ResetScene()
{
    Load(*this, Scene::Active().Name()).Forget();
}
}
