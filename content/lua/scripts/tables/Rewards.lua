-- What monsters leave to the player who finds it.
return {
    { rewardID = 1, prefab = "Loot/Coin", itemID = 7 },
}
