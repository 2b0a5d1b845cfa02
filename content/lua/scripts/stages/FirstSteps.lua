-- Whoever plays for the first time learns how, before the monsters begin to think.
local Lesson = require "Lesson"

local FirstSteps = {}

local store = GameSettings.Store
local learnedKey = GameSettings.MakeKey("LearnedFirstSteps")

function FirstSteps.teach(player, controls)
    Lesson.forget()
    -- A stage that was opened by itself has nobody who plays for the first time.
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
