-- The study: each player keeps the spells that he has learned there, and his belt.
local Server = require "Server"

Study = {}

local function lessonOf(spell)
    return "Spell" .. spell
end

function Study.hasLearned(spell)
    return Server.hasSeen(lessonOf(spell))
end

function Study.learn(spell)
    Server.see(lessonOf(spell))
end

function Study.spellOn(slot)
    return Server.belt()[slot]
end

-- Gets the spell of each slot, or 0 for none.
function Study.keepBelt(...)
    Server.keepBelt { ... }
end
