/*
 * Lists everything that can be started by name and finds the titles by loading each game's context
 * in a temporary engine.
 */
#include "Main/GameTitles.h"

#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Engine/Content/Assets.h"
#include "Engine/Session.h"

#include <algorithm>

namespace Corvalenta::Main
{
std::vector<GameTitle> FindGameTitles()
{
    Engine engine;
    std::vector<GameTitle> titles;
    for (std::string& name : FindStarts())
    {
        // The name is moved into the entry, so from here on only title.Name may be read.
        GameTitle& title = titles.emplace_back(std::move(name));
        if (const std::string key = title.Name + "/Context"; !Assets::Current().FindKeys(key).empty())
        {
            const auto context = Assets::Current().Load<Application::GameContext>(key);
            engine.RunFrame();
            title.Title = context ? context->DisplayName() : "";
        }
    }
    // Stable, so both groups keep the order in which FindStarts gave them.
    std::ranges::stable_partition(titles, [](const GameTitle& title) { return !title.Title.empty(); });
    return titles;
}
}
