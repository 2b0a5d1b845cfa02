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
    hp = grow { { "Shroom", 160, 40 }, { "Troll", 620, 140 }, { "Golem", 4200, 900 }, { "Shadow", 1500, 260 }, { "Boar", 220, 60 }, { "Wisp", 150, 30 }, { "Warden", 1800, 300 } },
    armor = grow { { "Shroom", 0, 0 }, { "Troll", 60, 15 }, { "Golem", 400, 80 }, { "Shadow", 120, 25 }, { "Boar", 10, 5 }, { "Wisp", 0, 0 }, { "Warden", 150, 30 } },
    attack = grow { { "Shroom", 22, 5 }, { "Troll", 58, 12 }, { "Golem", 120, 24 }, { "Shadow", 74, 14 }, { "Boar", 34, 7 }, { "Wisp", 26, 5 }, { "Warden", 70, 14 } },
    defence = grow { { "Shroom", 4, 1 }, { "Troll", 16, 4 }, { "Golem", 45, 9 }, { "Shadow", 24, 5 }, { "Boar", 8, 2 }, { "Wisp", 4, 1 }, { "Warden", 26, 5 } },
    crit = grow { { "Shroom", 2, 1 }, { "Troll", 8, 2 }, { "Golem", 10, 2 }, { "Shadow", 20, 3 }, { "Boar", 5, 1 }, { "Wisp", 4, 1 }, { "Warden", 12, 2 } },
    -- Ten-thousandths
    critResist = grow { { "Shroom", 0, 100 }, { "Troll", 500, 100 }, { "Golem", 2500, 250 }, { "Shadow", 1000, 150 }, { "Boar", 200, 100 }, { "Wisp", 0, 100 }, { "Warden", 1500, 150 } },
}
