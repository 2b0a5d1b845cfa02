return {
    { guideBoardID = "welcome", text = "BOARD_WELCOME" },
    { guideBoardID = "grass", text = "BOARD_GRASS" },
    { guideBoardID = "food", text = "BOARD_FOOD" },
}
