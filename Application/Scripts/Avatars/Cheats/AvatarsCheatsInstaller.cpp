/*
 * Connects the avatar cheats page to the controllers it operates. The container supplies the
 * controllers, and Setup passes them on to the page.
 */
#include "Application/Scripts/Avatars/Cheats/AvatarsCheatsInstaller.h"

#include "Application/Scripts/Avatars/Cheats/AvatarsCheatsPageUI.h"
#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application
{
namespace
{
class AvatarsCheatsController final : public CheatsPageController<AvatarsCheatsPageUI>
{
public:
    AvatarsCheatsController(ICheatsController& cheats, IAvatarsController& avatars, IHatsController& hats,
                            IOutfitsController& outfits, IAvatarFacesController& faces,
                            IBackAttachmentsController& backAttachments)
        : CheatsPageController(cheats), _avatars(avatars), _kinds{hats, outfits, faces, backAttachments}
    {
    }

private:
    // The page's button callbacks keep references to these controllers, so the controllers must
    // outlive the page.
    void Setup(AvatarsCheatsPageUI& page) override { page.Setup(_avatars, _kinds); }

    IAvatarsController& _avatars;
    // Filled by position in the constructor: hats, outfits, faces, back attachments. A new order
    // in the struct needs the same order there.
    ExtensionHandlerControllers _kinds;
};
}

void AvatarsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<AvatarsCheatsController>();
}
}
