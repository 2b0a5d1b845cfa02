-- The attributes of monsters by their tags: each value at level 1, and the increase for every further level. The shadow
-- has a hero's body, and like all heroes no defence.
local monsters = {
    Shroom = { hp = { 200, 40 }, attack = { 22, 5 }, defence = { 4, 1 } },
    Troll = { hp = { 760, 140 }, attack = { 58, 12 }, defence = { 16, 4 } },
    Golem = { hp = { 1700, 400 }, attack = { 56, 14 }, defence = { 26, 5 } },
    Shadow = { hp = { 2200, 330 }, attack = { 58, 10 }, defence = { 0, 0 } },
    Boar = { hp = { 280, 60 }, attack = { 34, 7 }, defence = { 8, 2 } },
    Wisp = { hp = { 150, 30 }, attack = { 26, 5 }, defence = { 4, 1 } },
    Warden = { hp = { 2600, 300 }, attack = { 100, 14 }, defence = { 26, 5 } },
    ShadeGuard = { hp = { 420, 80 }, attack = { 46, 9 }, defence = { 14, 3 } },
    ShadeArcher = { hp = { 240, 50 }, attack = { 34, 7 }, defence = { 6, 1 } },
    ShadeHealer = { hp = { 260, 50 }, attack = { 26, 5 }, defence = { 6, 1 } },
    Puffball = { hp = { 260, 50 }, attack = { 60, 10 }, defence = { 4, 1 } },
    Twincap = { hp = { 420, 70 }, attack = { 30, 6 }, defence = { 6, 1 } },
    CrownThief = { hp = { 110, 20 }, attack = { 1, 0 }, defence = { 2, 1 } },
    Captain = { hp = { 620, 120 }, attack = { 62, 11 }, defence = { 16, 3 } },
    Barricade = { hp = { 240, 40 }, attack = { 1, 0 }, defence = { 4, 1 } },
    Squire = { hp = { 180, 35 }, attack = { 24, 5 }, defence = { 6, 1 } },
}
monsters.NightCaptain = monsters.Captain

local levels = 10

-- The client reads a table for each attribute, with a column for each level.
local attributes = { hp = {}, attack = {}, defence = {} }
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
