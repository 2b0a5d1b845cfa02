-- The way from the login to the battle: who travels, and where he goes next.
local Road = { name = "Traveller", hero = "Knight" }

-- False in a scene that was opened by itself: it has no way to others.
function Road.enter(place)
    local Places = package.loaded.Places
    if Places then
        Places.enter(place)
    end
    return Places ~= nil
end

return Road
