-- Treasure chests. Their contents are set in the scripts of their stages.
return {
    { treasureBoxID = 1, prefab = "Loot/Chest" },
    { treasureBoxID = 2, prefab = "Loot/LockedChest", keyItemID = 8 },
}
