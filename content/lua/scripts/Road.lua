-- How scenes lead to others.
local Road = {}

-- False in a scene that was opened by itself: it has no way to others.
function Road.enter(place)
    local Places = package.loaded.Places
    if Places then
        Places.enter(place)
    end
    return Places ~= nil
end

return Road
