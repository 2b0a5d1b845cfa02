-- Battles run too slowly on this machine: the player may have a simpler picture, or keep this one and not be asked again.
local Parts = require "Parts"
local Places = require "Places"

local low = 0

SlowPicture = {}

function SlowPicture.Awake(transform)
    Parts.onClick(transform.SceneObject, {
        ["Window/Simplify"] = function()
            GameSettings.SetQuality(low)
            Places.stay()
        end,
        ["Window/Keep"] = function()
            GameSettings.SetIgnoreLowFPSTip(true)
            Places.stay()
        end,
    })
end
