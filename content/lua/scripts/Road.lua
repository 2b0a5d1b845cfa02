-- How scenes lead to others.
local Road = {}

-- What the back key does first in the present place, if anything.
Road.closeView = nil

-- What the present place does when the menu has closed, if anything.
Road.resume = nil

-- The function closes a part of the place, and says whether one was open.
function Road.onBackKey(closeView)
    Road.closeView = closeView
    if not package.loaded.Places then -- In a scene that was opened by itself the key does nothing else.
        Tarvex.LuaHelper.GetGameManager():OnEscapeKeyPress(closeView)
    end
end

-- False in a scene that was opened by itself: it has no way to others.
function Road.enter(place)
    local Places = package.loaded.Places
    if Places then
        Places.enter(place)
    end
    return Places ~= nil
end

return Road
