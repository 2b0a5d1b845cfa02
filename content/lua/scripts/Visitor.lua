-- Whoever strolls about a peaceful place looks like the player's hero.
local Server = require "Server"

Visitor = {}

function Visitor.Awake(transform)
    transform:Find(Server.player().hero).SceneObject:SetActive(true)
end
