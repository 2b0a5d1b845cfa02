-- Shown when battles run too slowly: the player can lower the graphics quality, or keep it and not be asked again.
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
