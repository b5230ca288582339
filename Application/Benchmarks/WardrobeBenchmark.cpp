/*
 * Measures scrolling the hats list of the wardrobe for a player who has been given every avatar
 * and extension found in the assets. The game starts first, then the gifts are handed out through
 * the application's services, and only then is the list opened with taps. The measured body holds
 * nothing but two drags, one each way.
 */
#include "Application/Scripts/AvatarExtensions/AvatarExtensionKind.h"
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Content/Assets.h"
#include "Engine/Services/Container.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
void GiveEverything(Container& services)
{
    for (const std::string& id : Assets::Current().FindKeys("AvatarConfig"))
    {
        services.Resolve<IAvatarsController>().AddAvatar(AvatarId{id}, /*isNewAvatar=*/true);
    }
    auto& extensions = services.Resolve<IAvatarExtensionsController>();
    // The kind supplies both the key to search the assets by and the key to claim and equip under.
    for (const AvatarExtensionKind& kind : ExtensionKinds::All)
    {
        for (const std::string& id : Assets::Current().FindKeys(kind.ConfigKey))
        {
            extensions.ClaimAvatarExtension(kind.Key, {id});
            extensions.EquipExtension(kind.Key, {{id}});
        }
    }
}
}

GAME_BENCHMARK(Wardrobe)
{
    Player& player = bench.Start("ExampleGame");
    player.AwaitShown("ExampleUI/_logButton", 20);
    GiveEverything(ApplicationServices());
    ApplicationServices().Resolve<IUniversalBottomMetaBarController>().ShowUI();
    player.Tap("UniversalBottomMetaBar/_avatarsButton");
    player.Tap("PlayerCharacterCustomizationUI/_hatsTabButton");

    const Rect list = UISystem::Find("PlayerCharacterCustomizationUI/_hatsTab")->ScreenRect();
    // A drag spans 0.8 of the list's height and stays inside it: with a height of 500, it starts
    // 200 from the center and ends 200 beyond it, 50 short of the edge.
    const Vector2 reach{0, 0.4f * list.Size.y};
    bench.Measure(
        [&]
        {
            player.Drag(list.Center() - reach, list.Center() + reach, 2);
            player.Drag(list.Center() + reach, list.Center() - reach, 2);
        });
}
}
