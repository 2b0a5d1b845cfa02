return {
    { npcID = 1, name = "Brann, master of the gate", prefab = "Knight" },
    { npcID = 2, name = "Ilva, who sells potions", prefab = "Mage" },
    { npcID = 3, name = "Old Tam, who saw it all", prefab = "Ranger" },
}
