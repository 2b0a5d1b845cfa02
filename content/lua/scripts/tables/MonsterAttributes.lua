-- The attributes of monsters by their tags: each value at level 1, and the increase for every further level. The
-- resistance to critical hits is in ten-thousandths.
local monsters = {
    Shroom = { hp = { 200, 40 }, armor = { 0, 0 }, attack = { 22, 5 }, defence = { 4, 1 }, crit = { 2, 1 }, critResist = { 0, 100 } },
    Troll = { hp = { 760, 140 }, armor = { 60, 15 }, attack = { 58, 12 }, defence = { 16, 4 }, crit = { 8, 2 }, critResist = { 500, 100 } },
    Golem = { hp = { 1700, 400 }, armor = { 400, 80 }, attack = { 56, 14 }, defence = { 26, 5 }, crit = { 10, 2 }, critResist = { 2500, 250 } },
    Shadow = { hp = { 2200, 330 }, armor = { 120, 25 }, attack = { 58, 10 }, defence = { 24, 5 }, crit = { 20, 3 }, critResist = { 1000, 150 } },
    Boar = { hp = { 280, 60 }, armor = { 10, 5 }, attack = { 34, 7 }, defence = { 8, 2 }, crit = { 5, 1 }, critResist = { 200, 100 } },
    Wisp = { hp = { 150, 30 }, armor = { 0, 0 }, attack = { 26, 5 }, defence = { 4, 1 }, crit = { 4, 1 }, critResist = { 0, 100 } },
    Warden = { hp = { 2600, 300 }, armor = { 150, 30 }, attack = { 100, 14 }, defence = { 26, 5 }, crit = { 12, 2 }, critResist = { 1500, 150 } },
    ShadeGuard = { hp = { 420, 80 }, armor = { 80, 15 }, attack = { 46, 9 }, defence = { 14, 3 }, crit = { 6, 1 }, critResist = { 600, 100 } },
    ShadeArcher = { hp = { 240, 50 }, armor = { 0, 0 }, attack = { 34, 7 }, defence = { 6, 1 }, crit = { 12, 2 }, critResist = { 200, 100 } },
    ShadeHealer = { hp = { 260, 50 }, armor = { 0, 0 }, attack = { 26, 5 }, defence = { 6, 1 }, crit = { 4, 1 }, critResist = { 200, 100 } },
    Puffball = { hp = { 260, 50 }, armor = { 0, 0 }, attack = { 60, 10 }, defence = { 4, 1 }, crit = { 0, 0 }, critResist = { 0, 100 } },
    Twincap = { hp = { 420, 70 }, armor = { 0, 0 }, attack = { 30, 6 }, defence = { 6, 1 }, crit = { 2, 1 }, critResist = { 0, 100 } },
    CrownThief = { hp = { 110, 20 }, armor = { 0, 0 }, attack = { 1, 0 }, defence = { 2, 1 }, crit = { 0, 0 }, critResist = { 0, 100 } },
    Captain = { hp = { 620, 120 }, armor = { 80, 15 }, attack = { 62, 11 }, defence = { 16, 3 }, crit = { 8, 2 }, critResist = { 800, 100 } },
    Squire = { hp = { 180, 35 }, armor = { 0, 0 }, attack = { 24, 5 }, defence = { 6, 1 }, crit = { 2, 1 }, critResist = { 200, 100 } },
}
monsters.NightCaptain = monsters.Captain

local levels = 10

-- The client reads a table for each attribute, with a column for each level.
local attributes = { hp = {}, armor = {}, attack = {}, defence = {}, crit = {}, critResist = {} }
for tag, monster in pairs(monsters) do
    for attribute, rows in pairs(attributes) do
        local first, growth = unpack(monster[attribute])
        local row = { tag = tag }
        for level = 1, levels do
            row["level" .. level] = first + growth * (level - 1)
        end
        rows[#rows + 1] = row
    end
end
return attributes
