-- Rewards that monsters drop.
return {
    { rewardID = 1, prefab = "Loot/Coin", itemID = 7 },
}
