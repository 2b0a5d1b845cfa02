-- Loads the resources of a battle and starts it. Then it calls the function, if there is one.
return function(begun)
    RoomStatic.Preload(function()
        RoomStatic.FirstLoadBegin(function()
            MessengerLuaHelper.Broadcast("LoadingTasksAllDone")
            GameMainCamera.Instance.startFollow = true
            MessengerLuaHelper.Broadcast("LoadingCompleted")
            RoomStatic.Begin()
            MessengerLuaHelper.Broadcast("OnBattleStart")
            if begun then
                begun()
            end
        end)
    end)
end
