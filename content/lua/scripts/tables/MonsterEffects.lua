-- Effects that are attached to monsters: to a bone, or to the monster itself if none is given; grounded ones are at its
-- feet.
return {
    { configID = "Spores", fxName = "FxLeaves", bone = "Figure/HeadFXPivot" },
    { configID = "Dust", fxName = "FxDust", grounded = 1 },
    { configID = "Gloom", fxName = "FxCast", grounded = 1 },
}
