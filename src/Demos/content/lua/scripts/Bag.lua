-- A bag whose items swap places when one is dragged onto another.
Bag = {}

local things = { "Potion", "Sword", "Star" }

function Bag.Awake(transform)
    for i = 0, transform.ChildCount - 1 do
        local slot = transform:GetChild(i).SceneObject
        local picture = slot:FindChild("Picture")
        local item = Tarvex.LuaHelper.GetComponent(slot, "UICustomDragDropItem")
        item.onItemDataUpdated = function(thing)
            picture:SetActive(thing ~= nil)
            item:SetInteractable(thing ~= nil)
            if thing then
                Tarvex.LuaHelper.GetComponent(picture, "Engine.Sprite").SpriteName = thing
            end
        end
        item:SetItemData(things[i + 1])
    end
end
