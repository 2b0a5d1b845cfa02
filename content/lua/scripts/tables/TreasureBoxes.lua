-- Chests that appear when somebody has earned them. What is in them say the scripts of their stages.
return {
    { treasureBoxID = 1, prefab = "Loot/Chest" },
}
