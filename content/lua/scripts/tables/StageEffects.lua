-- The effects that shrines offer: applied once, to the player who chose them.
local onlySelf, once = 2, 0
local rows = {}
for _, name in ipairs { "Blessing", "Rage", "Haste", "Clarity", "Comets", "Frostblade", "LastStand", "Majesty", "Onrush", "Splinters" } do
    for level = 1, 5 do
        rows[#rows + 1] = { name = name, level = level, targetType = onlySelf, isLoop = once }
    end
end
return rows
