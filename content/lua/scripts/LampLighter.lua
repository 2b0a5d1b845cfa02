-- Lamps that light up for whoever comes by. They go out by themselves.
LampLighter = {}

function LampLighter.Start(transform)
    for _, lamp in ipairs { "Lamp 1", "Lamp 2", "Lamp 3", "Lamp 4", "Lamp 5", "Lamp 6" } do
        local place = transform:Find(lamp)
        Tarvex.LuaHelper.GetComponent(place.SceneObject, "LuaObject").lua = {
            OnTriggerEnter = function()
                place:Find("Light").SceneObject:SetActive(true)
            end,
        }
    end
end
