-- Leads from one scene to others.
local Road = {}

-- What the back key does first in the current place, if anything.
Road.closeView = nil

-- Called when the menu has closed, if the current place sets it.
Road.resume = nil

-- The place that the player comes from; nil at first.
Road.former = nil

-- closeView closes a part of the place and returns whether one was open.
function Road.onBackKey(closeView)
    Road.closeView = closeView
    if not package.loaded.Places then -- In a scene that was opened by itself, the back key has no other use.
        Tarvex.LuaHelper.GetGameManager():OnEscapeKeyPress(closeView)
    end
end

-- False in a scene that was opened by itself, which can't lead to others.
function Road.enter(place)
    local Places = package.loaded.Places
    if Places then
        Places.enter(place)
    end
    return Places ~= nil
end

-- Whether the player has opened nothing over the place, such as the menu.
function Road.isFree()
    local Places = package.loaded.Places
    return not Places or Places.isFree()
end

-- Locks the menu while the place shows something that it would interrupt.
function Road.lockMenu(isLocked)
    local Places = package.loaded.Places
    if Places then
        Places.lockMenu(isLocked)
    end
end

return Road
