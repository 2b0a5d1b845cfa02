-- The game waits: the player may go on, change the settings or leave.
local Places = require "Places"

LeavePlace = {}

function LeavePlace.Awake(transform)
    local panel = transform.SceneObject
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    behaviour:AddClick(panel:FindChild("Window/Stay"), Places.stay)
    behaviour:AddClick(panel:FindChild("Window/Settings"), Places.openSettings)
    behaviour:AddClick(panel:FindChild("Window/Leave"), Places.leave)
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Window/Leave/Text"), "Engine.Label").Key = "LEAVE_TO_" .. (Places.wayBack() or "QUIT"):upper()
end
