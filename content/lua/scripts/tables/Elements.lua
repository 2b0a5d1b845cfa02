-- Which element is stronger than another: 1 fire, 2 ice, 3 dark, 4 holy, 5 thunder.
return {
    { property = 1, upToProperty = 2, downToProperty = 5 },
    { property = 2, upToProperty = 5, downToProperty = 1 },
    { property = 3, upToProperty = 4, downToProperty = 4 },
    { property = 4, upToProperty = 3, downToProperty = 3 },
    { property = 5, upToProperty = 1, downToProperty = 2 },
}
