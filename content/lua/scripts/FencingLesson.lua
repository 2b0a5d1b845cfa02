-- A fencing lesson, started from the book of moves.
local Lesson = require "Lesson"

local FencingLesson = {}

MessengerLuaHelper.AddListener("TutorialEvent", 1, function(sign)
    if sign ~= "TeachMe" then
        return
    end
    local book = RoomStatic.FindSceneObject("FencingBook")
    book:FindChild("Window"):SetActive(false)
    if Lesson.isRunning() then -- Or the others would be held twice, and released once.
        return
    end
    RoomStatic.HoldOthers(true)
    Lesson.begin(RoomStatic.GetSelfPlayer().SceneObject.Name, "BattleControls", function()
        return Lesson.show("LESSON_HEALTH", "BattleHud", "FighterPanels/Player/Panel/Frame")
    end, function()
        RoomStatic.HoldOthers(false)
        local news = book:FindChild("Frame/News")
        news:SetActive(true)
        Tarvex.LuaHelper.GetComponent(news, "RollingMessage"):Play(Tarvex.LuaHelper.GetText("LESSON_LEARNED"), nil)
    end)
end)

-- Cancels a running lesson, so that a new duel starts without one.
FencingLesson.offer = Lesson.forget

return FencingLesson
