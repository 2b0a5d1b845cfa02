-- Teaches new players the controls before the monsters' AI starts.
local Lesson = require "Lesson"

local FirstSteps = {}

local store = GameSettings.Store
local learnedKey = GameSettings.MakeKey("LearnedFirstSteps")

function FirstSteps.teach(player, controls)
    Lesson.forget()
    -- There is no tutorial in a stage that was opened by itself.
    if not package.loaded.Places or store:GetInt(learnedKey, 0) == 1 then
        return
    end
    RoomStatic.HoldOthers(true)
    Lesson.begin(player.SceneObject.Name, controls, nil, function()
        store:SetInt(learnedKey, 1)
        RoomStatic.HoldOthers(false)
    end)
end

return FirstSteps
