-- When a robot uses a skill. Distances in metres: "8" is up to 8, "2~8" from 2 to 8; one for each strategy level.
return {
    { skillID = 1001, needTarget = true, maxDistance = 2.4, distanceByStrategyLevels = "1.8;2.2;2.4" },
    { skillID = 1002, needTarget = true, maxDistance = 2.4, distanceByStrategyLevels = "1.8;2.2;2.4" },
    { skillID = 1101, shapType = 1, needTarget = true, maxDistance = 3, distanceByStrategyLevels = "2;2.6;3" },
    { skillID = 1102, needTarget = false, hpLessThan = "0.5", noBuffs = "Shield", distanceByStrategyLevels = "6" },
    { skillID = 2001, needTarget = true, minDistance = 3, maxDistance = 8, distanceByStrategyLevels = "6;2~7;3~8" },
    { skillID = 2002, needTarget = true, minDistance = 3, maxDistance = 8, distanceByStrategyLevels = "6;2~7;3~8" },
    { skillID = 2101, shapType = 1, needTarget = true, maxDistance = 4.5, distanceByStrategyLevels = "3;4;4.5" },
    { skillID = 2102, needTarget = true, minDistance = 3, maxDistance = 9, distanceByStrategyLevels = "8;3~9" },
    { skillID = 3001, needTarget = true, minDistance = 4, maxDistance = 10, distanceByStrategyLevels = "8;3~9;4~10" },
    { skillID = 3002, needTarget = true, minDistance = 4, maxDistance = 10, distanceByStrategyLevels = "8;3~9;4~10" },
    { skillID = 3101, needTarget = true, minDistance = 4, maxDistance = 10, distanceByStrategyLevels = "8;4~10" },
    { skillID = 3102, needTarget = false, hpLessThan = "0.4", noBuffs = "Haste;Frozen", distanceByStrategyLevels = "5" },
}
