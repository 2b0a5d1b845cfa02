-- Shown when battles run too slowly: the player can lower the graphics quality by one level, or keep it and not be asked
-- again.
local Parts = require "Parts"
local Places = require "Places"

SlowPicture = {}

function SlowPicture.Awake(transform)
    Parts.onClick(transform.SceneObject, {
        ["Window/Simplify"] = function()
            GameSettings.SetQuality(GameSettings.quality - 1)
            QualityManager.Instance:ResetAutoLowDetection() -- That may not be enough.
            Places.stay()
        end,
        ["Window/Keep"] = function()
            GameSettings.SetIgnoreLowFPSTip(true)
            Places.stay()
        end,
    })
end
