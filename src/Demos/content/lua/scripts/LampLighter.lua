-- Lamps that light up when a character comes near, and go out by themselves.
LampLighter = {}

function LampLighter.Start(transform)
    for i = 0, transform.ChildCount - 1 do
        local place = transform:GetChild(i)
        Tarvex.LuaHelper.GetComponent(place.SceneObject, "LuaObject").lua = {
            OnTriggerEnter = function()
                place:Find("Light").SceneObject:SetActive(true)
            end,
        }
    end
end
