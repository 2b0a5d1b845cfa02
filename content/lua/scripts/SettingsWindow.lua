-- What the player has chosen for sound, picture and language, over whatever place he is in.
local Parts = require "Parts"
local Places = require "Places"

SettingsWindow = {}

function SettingsWindow.Awake(transform)
    Parts.onClick(transform.SceneObject, { ["Settings/Close"] = Places.closePanel })
end
