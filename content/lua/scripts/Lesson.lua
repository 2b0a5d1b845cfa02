-- Teaches running, attacking and a skill: covers the screen except for one part of the battle's controls, until the
-- player has used it. Each step waits for one event of the tutorial.
local Parts = require "Parts"

local Lesson = {}

-- The states of all heroes' attacks and skills, by their skill masks.
local statesOf = {}
for _, skill in ipairs(require "tables.Skills") do
    local others = statesOf[skill.skillMask]
    statesOf[skill.skillMask] = (others and others .. ";" or "") .. skill.stateName
end
local attack, skill = 1, 2

local tutorial, character, controls, onLearned
local steps, step, awaited
local endTaps

local function find(path)
    return tutorial:FindUIObject("GUI", path).Transform
end

local function say(key)
    Parts.label(tutorial.SceneObject, "Frame/Mask/Tip").Key = key
end

-- Points at a control. Its touch area may be larger than the part that is shown.
local function point(key, part, shown, states)
    say(key)
    tutorial:ListenCharacterStateEventOnce(character, states, key)
    tutorial:ShowMask(find(controls .. part), find(controls .. part .. shown), "Finger", nil, nil, nil, false, false, false, true, 0, nil)
    return key
end

-- Highlights a part of another panel and pauses the game until a click.
function Lesson.show(key, panel, path)
    say(key)
    tutorial:ShowMask(tutorial:FindUIObject(panel, path).Transform, nil, nil, nil, nil, key, false, true, true, false, 0, nil)
    return key
end

-- Makes releasing the skill's key cast the skill like a tap, however long it was held. Otherwise a mouse that is on the
-- hero would cancel the skill, and the lesson would be stuck.
local function beginTaps()
    local stick = Tarvex.LuaHelper.GetComponent(find(controls .. "/Skill").SceneObject, "UIJoystickSkill")
    local usual = stick.doSkillInterval
    stick.doSkillInterval = Lockstep.Math.LFloat.FLT_MAX
    endTaps = function()
        endTaps = nil
        if not stick.IsDestroyed then
            stick.doSkillInterval = usual
        end
    end
end

local function go()
    if endTaps then
        endTaps()
    end
    step = step + 1
    awaited = steps[step] and steps[step]()
    if not awaited then
        onLearned()
    end
end

MessengerLuaHelper.AddListener("TutorialEvent", 1, function(sign)
    if sign == awaited then
        tutorial:CloseMask()
        go()
    end
end)

function Lesson.isRunning()
    return awaited ~= nil
end

-- Cancels the lesson when its scene ends.
function Lesson.forget()
    awaited = nil
    if endTaps then
        endTaps()
    end
end

-- controlsPath is a path below the object "GUI".
function Lesson.begin(name, controlsPath, introduction, learned)
    tutorial = Tarvex.LuaHelper.GetComponent(RoomStatic.FindSceneObject("Tutorial"), "UITutorial")
    character, controls, onLearned = name, controlsPath, learned
    -- As a screen that has just appeared, it ignores the second half of the double click that begins the lesson.
    tutorial.SceneObject:SetActive(false)
    tutorial.SceneObject:SetActive(true)
    steps = {
        function() return point("LESSON_RUN", "/JoystickArea", "/Base", "Run") end,
        function() return point("LESSON_STRIKE", "/Attack", "/Base/Thumb", statesOf[attack]) end,
        function()
            beginTaps()
            RoomStatic.ReadySkills() -- The player may have tried it before.
            return point("LESSON_SKILL", "/Skill", "/Base/Thumb", statesOf[skill])
        end,
    }
    if introduction then
        table.insert(steps, 1, introduction)
    end
    step = 0
    go()
end

return Lesson
