-- Food to pick up, by foodType: 1 food, 2 drops of the dead, 3 food with an effect, 4 runes, 5 crowns, 6 items to
-- carry. Radii and times (seconds) are in ten-thousandths. addEXP is the experience that it gives.
return {
    { foodID = 1, prefab = "Berries", foodType = 3, addEXP = 10, foodPickRadius = 22000, effectIDs = { "Regen", "Haste" } },
    { foodID = 2, prefab = "Meat", foodType = 2, addEXP = 10, foodPickRadius = 22000, effectIDs = { "Regen" } },
    { foodID = 3, prefab = "StarFruit", foodType = 3, addEXP = 15, foodPickRadius = 22000, effectIDs = { "Rage" } },
    { foodID = 4, prefab = "PotionRed", foodType = 3, addEXP = 15, foodPickRadius = 22000, effectIDs = { "Regen", "Shield" } },
    { foodID = 5, prefab = "PotionBlue", foodType = 6, foodPickRadius = 22000, effectIDs = { "Regen", "Shield" } },
    { foodID = 6, prefab = "Crown", foodType = 5, foodPickRadius = 22000, effectIDs = { "Majesty", "Haste" } },
    { foodID = 7, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 25000, effectIDs = { "Rage", "Shield" } },
    { foodID = 8, prefab = "StarFruit", foodType = 1, addEXP = 15, foodPickRadius = 22000, effectIDs = { "Haste" } },
    { foodID = 9, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 20000, effectIDs = { "Comets" } },
    { foodID = 10, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 20000, effectIDs = { "Frostblade" } },
    { foodID = 11, prefab = "Food/Rune", foodType = 4, addEXP = 20, foodPickRadius = 18000, runeCDTime = 20000, effectIDs = { "Splinters" } },
    { foodID = 12, prefab = "Key", foodType = 1, foodPickRadius = 22000 },
    { foodID = 13, prefab = "Spirit", foodType = 1, foodPickRadius = 22000, effectIDs = { "Clarity" } }, -- gives SP, too
}
