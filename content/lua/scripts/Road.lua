-- How scenes lead to others.
local Road = {}

-- What the back key does first in the present place, if anything: the function closes a part of it, and says whether one was open.
Road.closeView = nil

-- False in a scene that was opened by itself: it has no way to others.
function Road.enter(place)
    local Places = package.loaded.Places
    if Places then
        Places.enter(place)
    end
    return Places ~= nil
end

return Road
