-- Lets the client and the stages hide changes behind a curtain. fade(alpha, finished) has to move it and to return its
-- tween, or nothing while the curtain serves something else.
return function(fade)
    local function move(alpha, finished)
        return fade(alpha, function() Tarvex.LuaHelper.CallAction(finished) end)
    end

    function LuaFunctionHelper.FadeInBlackScreen(finished)
        local tween = move(1, finished)
        if tween and not finished then -- Without a callback, the screen is hidden at once.
            tween.Value = 1
        end
    end

    function LuaFunctionHelper.FadeOutBlackScreen(finished)
        move(0, finished)
    end
end
