-- Attributes of monsters by tag and level: the value at level 1, and what each further level adds.
local levels = 10

local function grow(values)
    local rows = {}
    for _, value in ipairs(values) do
        local row = { tag = value[1] }
        for level = 1, levels do
            row["level" .. level] = value[2] + value[3] * (level - 1)
        end
        rows[#rows + 1] = row
    end
    return rows
end

return {
    hp = grow { { "Shroom", 200, 40 }, { "Troll", 760, 140 }, { "Golem", 2500, 500 }, { "Shadow", 1500, 260 }, { "Boar", 280, 60 }, { "Wisp", 150, 30 }, { "Warden", 3100, 300 }, { "ShadeGuard", 420, 80 }, { "ShadeArcher", 240, 50 }, { "ShadeHealer", 260, 50 }, { "Puffball", 260, 50 }, { "Twincap", 420, 70 }, { "CrownThief", 110, 20 }, { "Captain", 620, 120 }, { "Squire", 180, 35 } },
    armor = grow { { "Shroom", 0, 0 }, { "Troll", 60, 15 }, { "Golem", 400, 80 }, { "Shadow", 120, 25 }, { "Boar", 10, 5 }, { "Wisp", 0, 0 }, { "Warden", 150, 30 }, { "ShadeGuard", 80, 15 }, { "ShadeArcher", 0, 0 }, { "ShadeHealer", 0, 0 }, { "Puffball", 0, 0 }, { "Twincap", 0, 0 }, { "CrownThief", 0, 0 }, { "Captain", 80, 15 }, { "Squire", 0, 0 } },
    attack = grow { { "Shroom", 22, 5 }, { "Troll", 58, 12 }, { "Golem", 56, 14 }, { "Shadow", 74, 14 }, { "Boar", 34, 7 }, { "Wisp", 26, 5 }, { "Warden", 110, 14 }, { "ShadeGuard", 46, 9 }, { "ShadeArcher", 34, 7 }, { "ShadeHealer", 26, 5 }, { "Puffball", 60, 10 }, { "Twincap", 30, 6 }, { "CrownThief", 1, 0 }, { "Captain", 62, 11 }, { "Squire", 24, 5 } },
    defence = grow { { "Shroom", 4, 1 }, { "Troll", 16, 4 }, { "Golem", 26, 5 }, { "Shadow", 24, 5 }, { "Boar", 8, 2 }, { "Wisp", 4, 1 }, { "Warden", 26, 5 }, { "ShadeGuard", 14, 3 }, { "ShadeArcher", 6, 1 }, { "ShadeHealer", 6, 1 }, { "Puffball", 4, 1 }, { "Twincap", 6, 1 }, { "CrownThief", 2, 1 }, { "Captain", 16, 3 }, { "Squire", 6, 1 } },
    crit = grow { { "Shroom", 2, 1 }, { "Troll", 8, 2 }, { "Golem", 10, 2 }, { "Shadow", 20, 3 }, { "Boar", 5, 1 }, { "Wisp", 4, 1 }, { "Warden", 12, 2 }, { "ShadeGuard", 6, 1 }, { "ShadeArcher", 12, 2 }, { "ShadeHealer", 4, 1 }, { "Puffball", 0, 0 }, { "Twincap", 2, 1 }, { "CrownThief", 0, 0 }, { "Captain", 8, 2 }, { "Squire", 2, 1 } },
    -- Ten-thousandths
    critResist = grow { { "Shroom", 0, 100 }, { "Troll", 500, 100 }, { "Golem", 2500, 250 }, { "Shadow", 1000, 150 }, { "Boar", 200, 100 }, { "Wisp", 0, 100 }, { "Warden", 1500, 150 }, { "ShadeGuard", 600, 100 }, { "ShadeArcher", 200, 100 }, { "ShadeHealer", 200, 100 }, { "Puffball", 0, 100 }, { "Twincap", 0, 100 }, { "CrownThief", 0, 100 }, { "Captain", 800, 100 }, { "Squire", 200, 100 } },
}
