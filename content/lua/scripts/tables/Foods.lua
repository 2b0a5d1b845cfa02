-- Food to pick up, by foodType: 1 food, 2 drops of the dead, 3 food with an effect, 4 runes, 5 crowns, 6 items to
-- carry. Radii and times (seconds) are in ten-thousandths. addEXP is the experience that it gives.
local Foods = require "tables.FoodIDs"

return {
    { foodID = Foods.berries, prefab = "Berries", foodType = 3, addEXP = 10, foodPickRadius = 22000, effectIDs = { "Regen", "Haste" } },
    { foodID = Foods.meat, prefab = "Meat", foodType = 2, addEXP = 10, foodPickRadius = 22000, effectIDs = { "Regen" } },
    { foodID = Foods.starFruit, prefab = "StarFruit", foodType = 3, addEXP = 15, foodPickRadius = 22000, effectIDs = { "Rage" } },
    { foodID = Foods.potion, prefab = "PotionRed", foodType = 3, addEXP = 15, foodPickRadius = 22000, effectIDs = { "Regen", "Shield" } },
    { foodID = Foods.flask, prefab = "PotionBlue", foodType = 6, foodPickRadius = 22000, effectIDs = { "Regen", "Shield" } },
    { foodID = Foods.crown, prefab = "Crown", foodType = 5, foodPickRadius = 22000, effectIDs = { "Majesty", "Haste" } },
    { foodID = Foods.rune, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 25000, effectIDs = { "Rage", "Shield" } },
    { foodID = Foods.starApple, prefab = "StarFruit", foodType = 1, addEXP = 15, foodPickRadius = 22000, effectIDs = { "Haste" } },
    { foodID = Foods.comets, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 20000, effectIDs = { "Comets" } },
    { foodID = Foods.frostblade, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 20000, effectIDs = { "Frostblade" } },
    { foodID = Foods.splinters, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 20000, effectIDs = { "Splinters" } },
    { foodID = Foods.key, prefab = "Key", foodType = 1, foodPickRadius = 22000 },
    { foodID = Foods.spirit, prefab = "Spirit", foodType = 1, foodPickRadius = 22000, effectIDs = { "Clarity" } }, -- gives SP, too
}
