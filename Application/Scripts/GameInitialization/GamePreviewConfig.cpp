/*
 * Lists the fields of the preview configuration for the field system and registers the type.
 */
#include "Application/Scripts/GameInitialization/GamePreviewConfig.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
FIELDS(GamePreviewConfig, _gameBanner, _gameIcon, _gameSelectionSprites, _gameLoadingScreen, _description,
       _shareLinkUrl)
REGISTER(GamePreviewConfig)
}
