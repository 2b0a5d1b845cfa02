-- The pause menu: the player can go on, change the settings or leave. A shared fight goes on meanwhile.
local Parts = require "Parts"
local Places = require "Places"

LeavePlace = {}

local title

local function showTitle()
    if title then
        title.Key = RoomStatic.IsShared() and "LEAVE_TITLE_SHARED" or "LEAVE_TITLE"
    end
end

function LeavePlace.Awake(transform)
    local panel = transform.SceneObject
    Parts.onClick(panel, {
        ["Window/Stay"] = Places.stay,
        ["Window/Settings"] = Places.openSettings,
        ["Window/Leave"] = Places.leave,
    })
    Parts.label(panel, "Window/Leave/Text").Key = "LEAVE_TO_" .. (Places.wayBack() or "QUIT"):upper()
    title = Parts.label(panel, "Window/Title")
    showTitle()
end

function LeavePlace.OnDestroy()
    title = nil
end

-- The others may be found while the window is open.
MessengerLuaHelper.AddListener("OnBattleStart", 0, showTitle)
