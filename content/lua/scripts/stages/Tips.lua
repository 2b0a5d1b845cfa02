-- Shows a stage's tips one after another, in the part "Tip" of its panel. Each stays long enough to be read, and then for
-- its time or until it is no longer true; the others wait, and are skipped if they aren't true when it is their turn.
local Dialogues = require "stages.Dialogues"
local Parts = require "Parts"

local Tips = {}

-- How long a tip stays if another one waits, the pause before the next, and how often its truth is checked, in seconds.
local shortest, pause, glance = 3, 0.35, 0.25

local part
local shown, isRead -- the tip on the screen, and whether it has stayed long enough
local waiting = {}
local isPausing
local isHeld -- by a lesson
local turns = 0 -- Counts all timers, so that only the latest has an effect.

local function after(seconds, work)
    turns = turns + 1
    local mine = turns
    Parts.after(part, seconds, function()
        if mine == turns then
            work()
        end
    end)
end

local function isAnyUrgent()
    for _, tip in ipairs(waiting) do
        if not tip.isPatient then
            return true
        end
    end
    return false
end

local showNext

-- A stage's behaviour answers the end of its tip some steps later, by closing whatever tip is shown. So the next one comes
-- after a pause.
local function leave(tip)
    isPausing = true
    after(pause, function()
        isPausing = false
        showNext()
    end)
    if tip.closed then
        tip.closed()
    end
end

local function finish()
    local tip = shown
    shown = nil
    Parts.fadeOut(part)
    leave(tip)
end

local function stay(tip, left)
    if left <= 0 or tip.isTrue and not tip.isTrue(true) then
        finish()
    else
        after(math.min(left, glance), function() stay(tip, left - glance) end)
    end
end

local function show(tip)
    shown, isRead = tip, false
    Parts.say(part, unpack(tip.words))
    after(math.min(shortest, tip.duration), function()
        isRead = true
        if tip.onRead then
            tip.onRead()
        end
        stay(tip, isAnyUrgent() and 0 or tip.duration - shortest)
    end)
end

-- A boss's film has a camera of its own. Flights of the fight's camera leave tips where they are.
local function isFilmShown()
    local eye = GameMainCamera.Instance.camera
    return eye ~= nil and not eye.Enabled
end

-- A dialogue or a lesson would cover the tip, and it would lie over a film or the fight's result.
function showNext()
    local isCovered = isHeld or Dialogues.isOpen() or isFilmShown() or RoomStatic.status.isBattleEnded
    if shown or isPausing or isCovered or not waiting[1] then
        return
    end
    local tip = table.remove(waiting, 1)
    if tip.isTrue and not tip.isTrue(false) then
        leave(tip)
    else
        show(tip)
    end
end

-- Takes the tip away, to show it again later.
local function interrupt()
    if shown then
        table.insert(waiting, 1, shown)
        shown, turns = nil, turns + 1
        part:SetActive(false)
    end
end

-- A tip has "words", a text's key and its arguments, and a "duration" in seconds. It may have the functions "isTrue", which
-- gets whether the tip has been read, "onRead" and "closed". One that "isPatient" leaves the former tip its full time.
function Tips.say(tip)
    waiting[#waiting + 1] = tip
    if shown and isRead and not tip.isPatient then
        finish()
    else
        showNext()
    end
end

-- For what can't wait. The tip that it replaces comes again.
function Tips.sayAtOnce(tip)
    interrupt()
    table.insert(waiting, 1, tip)
    showNext()
end

-- Closes the tip that is shown, and those that wait. During the pause this is a behaviour's answer to the end of the last.
function Tips.close()
    if isPausing then
        return
    end
    local others = waiting
    waiting = {}
    if shown then
        finish()
    end
    for _, tip in ipairs(others) do
        if tip.closed then
            tip.closed()
        end
    end
end

-- Keeps tips back during a lesson.
function Tips.hold(isLesson)
    isHeld = isLesson
    if isLesson then
        interrupt()
    else
        showNext()
    end
end

-- The film of a monster's or a gate's state hides all panels, and only its end is announced. A tip that it covered is shown
-- anew. The film also ends when its place is left.
local function goOnAfterFilm()
    if part.IsDestroyed then
        return
    elseif shown then
        show(shown)
    else
        showNext()
    end
end

-- Called when the fight's controls are hidden or shown; a film changes the camera right after that.
function Tips.makeWay()
    Parts.after(part, 0, function()
        if isFilmShown() then
            interrupt()
        else
            showNext()
        end
    end)
end

-- What a stage still has to say ends with it.
function Tips.forget()
    if shown then
        Parts.fadeOut(part)
    end
    shown, waiting, isPausing, isHeld, turns = nil, {}, false, false, turns + 1
end

function Tips.open(panel, receiver)
    Tips.forget()
    part = panel:FindChild("Tip")
    MessengerLuaHelper.AddListener("OnStartDialogue", 1, interrupt, receiver)
    MessengerLuaHelper.AddListener("OnFinishDialogue", 1, showNext, receiver)
    MessengerLuaHelper.AddListener("OnCustomizedCameraOver", 0, goOnAfterFilm, receiver)
end

return Tips
