-- The IDs of all food by the names that scripts use. Scenes have the numbers themselves.
local Foods = {
    berries = 1, meat = 2, starFruit = 3, potion = 4, flask = 5, crown = 6, rune = 7, starApple = 8,
    comets = 9, frostblade = 10, splinters = 11, -- runes
    key = 12, spirit = 13,
}

return setmetatable(Foods, {
    __index = function(_, name) error("There is no food \"" .. tostring(name) .. "\"", 2) end,
})
