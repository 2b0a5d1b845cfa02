-- Teaches new players the controls before the monsters' AI starts.
local Lesson = require "Lesson"
local Server = require "Server"

local FirstSteps = {}

local lesson = "FirstSteps"

-- Calls back when the player knows the controls, which may be at once.
function FirstSteps.teach(player, controls, learned)
    Lesson.forget()
    -- There is no tutorial in a stage that was opened by itself.
    if not package.loaded.Places or Server.hasSeen(lesson) or Server.player().won.Glade then
        return learned()
    end
    RoomStatic.HoldOthers(true)
    Lesson.begin(player.SceneObject.Name, controls, nil, function()
        Server.see(lesson)
        RoomStatic.HoldOthers(false)
        learned()
    end)
end

return FirstSteps
