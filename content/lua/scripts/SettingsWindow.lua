-- The settings for sound, graphics and language, shown above the current place.
local Parts = require "Parts"
local Places = require "Places"

SettingsWindow = {}

function SettingsWindow.Awake(transform)
    Parts.onClick(transform.SceneObject, { ["Settings/Close"] = Places.closePanel })
end
