return {
    { itemID = 1, name = "Berries" },
    { itemID = 2, name = "Roast meat" },
    { itemID = 3, name = "Star fruit" },
    { itemID = 4, name = "Red potion" },
    { itemID = 5, name = "Blue potion" },
    { itemID = 6, name = "Crown of the arena" },
    { itemID = 7, name = "Gold" },
}
