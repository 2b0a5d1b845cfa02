-- A fencing lesson for whoever asks for it in the book of moves. Each step waits for one sign of the tutorial.
local Lesson = {}

local tutorial, news, tip

local function find(path)
    return tutorial:FindUIObject("GUI", path).Transform
end

-- Leaves one part of the battle's controls bright. What a finger touches may be larger than what shows.
local function point(text, path, shown, state)
    tip.Text = text
    tutorial:ListenCharacterStateEventOnce("Knight", state, state)
    tutorial:ShowMask(find(path), find(path .. shown), "Finger", nil, nil, nil, false, false, false, true, 0, nil)
    return state
end

local steps = {
    function()
        tip.Text = "This is how much you can take.\nThe fight waits: click to go on."
        local health = tutorial:FindUIObject("BattleHud", "FighterPanels/Player/Panel/Frame").Transform
        tutorial:ShowMask(health, nil, nil, nil, nil, "Seen", false, true, true, false, 0, nil)
        return "Seen"
    end,
    function() return point("Drag the stick, or press W A S D", "BattleControls/JoystickArea", "/Base", "Run") end,
    function() return point("Now strike! Or press J", "BattleControls/Attack", "/Base/Thumb", "Attack01;RunAttack01") end,
    function() return point("And whirl, or press K", "BattleControls/Skill", "/Base/Thumb", "Whirlwind") end,
}

local step, awaited

local function go()
    step = step + 1
    awaited = steps[step] and steps[step]()
    if not awaited then
        news:Play("Well fought! The book of moves is there for you whenever you want another lesson.", nil)
    end
end

MessengerLuaHelper.AddListener("TutorialEvent", 1, function(sign)
    if sign == "TeachMe" then
        tutorial:DisableUI("FencingBook", "Window", false)
        step = 0
        go()
    elseif sign == awaited then
        tutorial:CloseMask()
        go()
    end
end)

local function part(panel, path, kind)
    return Tarvex.LuaHelper.GetComponent(RoomStatic.FindSceneObject(panel):FindChild(path), kind)
end

-- Waits in a new duel until somebody asks for it.
function Lesson.offer()
    awaited = nil
    tutorial = Tarvex.LuaHelper.GetComponent(RoomStatic.FindSceneObject("Tutorial"), "UITutorial")
    tip = part("Tutorial", "Frame/Mask/Tip", "Engine.Label")
    news = part("FencingBook", "Frame/News", "RollingMessage")
end

return Lesson
