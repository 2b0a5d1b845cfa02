-- The pause menu: the player can go on, change the settings or leave. A shared fight goes on meanwhile.
local Parts = require "Parts"
local Places = require "Places"

LeavePlace = {}

function LeavePlace.Awake(transform)
    local panel = transform.SceneObject
    Parts.onClick(panel, {
        ["Window/Stay"] = Places.stay,
        ["Window/Settings"] = Places.openSettings,
        ["Window/Leave"] = Places.leave,
    })
    Parts.label(panel, "Window/Leave/Text").Key = "LEAVE_TO_" .. (Places.wayBack() or "QUIT"):upper()
end
