return {
    { itemID = 1, name = "ITEM_BERRIES" },
    { itemID = 2, name = "ITEM_MEAT" },
    { itemID = 3, name = "ITEM_STARFRUIT" },
    { itemID = 4, name = "ITEM_REDPOTION" },
    { itemID = 5, name = "ITEM_BLUEPOTION" },
    { itemID = 6, name = "ITEM_CROWN" },
    { itemID = 7, name = "ITEM_GOLD" },
    { itemID = 8, name = "ITEM_KEY" },
}
