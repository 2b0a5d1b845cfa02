return {
    { guideBoardID = "welcome", text = "Welcome! Walk up to a board to read it." },
    { guideBoardID = "grass", text = "High grass hides you from everybody who isn't in it." },
    { guideBoardID = "food", text = "Berries, meat and star fruit make you grow." },
}
