-- Teaches running, striking and a skill: leaves one part of the battle's controls bright, until the player has done what it
-- is for. Each step waits for one sign of the tutorial.
local Parts = require "Parts"

local Lesson = {}

-- The states of all heroes' attacks and skills, by the mask that tells them apart.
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

-- What a finger touches may be larger than what shows.
local function point(key, part, shown, states)
    say(key)
    tutorial:ListenCharacterStateEventOnce(character, states, key)
    tutorial:ShowMask(find(controls .. part), find(controls .. part .. shown), "Finger", nil, nil, nil, false, false, false, true, 0, nil)
    return key
end

-- Shows something of another panel; the game waits for a click.
function Lesson.show(key, panel, path)
    say(key)
    tutorial:ShowMask(tutorial:FindUIObject(panel, path).Transform, nil, nil, nil, nil, key, false, true, true, false, 0, nil)
    return key
end

-- However long the player holds the skill's key, letting go casts it as a tap does. Otherwise a mouse that rests on the hero
-- would take the skill back, and the lesson wouldn't go on.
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

-- A scene that ends takes its lesson along.
function Lesson.forget()
    awaited = nil
    if endTaps then
        endTaps()
    end
end

-- The controls are a path below the object "GUI".
function Lesson.begin(name, controlsPath, introduction, learned)
    tutorial = Tarvex.LuaHelper.GetComponent(RoomStatic.FindSceneObject("Tutorial"), "UITutorial")
    character, controls, onLearned = name, controlsPath, learned
    steps = {
        function() return point("LESSON_RUN", "/JoystickArea", "/Base", "Run") end,
        function() return point("LESSON_STRIKE", "/Attack", "/Base/Thumb", statesOf[attack]) end,
        function()
            beginTaps()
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
