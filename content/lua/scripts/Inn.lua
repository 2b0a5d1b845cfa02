-- The panel of the inn: the player's account, films that earn coins, reminders, invitations.
local json = require "cjson.safe"

Inn = {}

local knight = "Knight"
local price = 50
local roundCheers = { "Cheers!", "To the golem!", "One more!" }

-- A build of the publisher's. On a machine without its services, stand-ins answer.
local publisherBuild = 100

local panel, formerBuild, user
local coins, rounds = 0, 0

local function say(text)
    RoomStatic.GetSelfPlayer():OpenDialogue3DWithText(text)
end

local function write(name, text)
    Tarvex.LuaHelper.GetComponent(panel:FindChild(name), "Engine.Label").Text = text
end

local function earn(amount)
    coins = coins + amount
    write("Coins", ":coin: " .. coins)
end

-- Whoever is signed in may go on as somebody else.
local function signIn()
    SDKManager.CallSDK(user and SDKConstants.SDKSwitchAccount or SDKConstants.SDKLogin, "", function(text)
        if not panel then
            return -- The player has left meanwhile.
        end
        local answer = json.decode(text)
        if answer.code ~= SDKConstants.STATUSCODE_SUCCESS then
            say("They don't know me here.")
            return
        end
        user = answer.data
        DataTrackHelper.ProfileSignIn(user.polyUid)
        write("Guest", user.NickName)
        write("Sign in/Text", "Sign in as somebody else")
        say("I am " .. user.NickName .. "!")
    end)
end

local filmEvents = {
    [7] = function() say("The film is torn.") end,
    [8] = function(isVerified)
        if isVerified then
            earn(price)
            CharacterHelper.PlayFX(knight, "FxLevelUp", false)
            say("What a golem!")
        end
    end,
    [9] = function() say("How does it end?") end,
}

local function watchFilm()
    ADFunctionManager.Instance:ShowAndLoadRewardAd("inn", user and user.polyUid or "", "coins", price, "",
        function(event, _, flag)
            if filmEvents[event] then
                filmEvents[event](flag)
            end
        end, 2)
end

local function buyRound()
    if coins < price then
        say("My purse is empty.")
        return
    end
    earn(-price)
    rounds = rounds + 1
    CharacterHelper.PlayFX(knight, "FxHeal", false)
    say(roundCheers[(rounds - 1) % #roundCheers + 1])
end

local function remind()
    local supper = os.date("*t", os.time() + 10)
    Tarvex.LuaHelper.GetPushNotificationManager():AddLocalNotificatoin {
        id = 1,
        title = "Supper is ready",
        message = "The troll has cooked. Nobody knows what.",
        weekday = -1,
        hour = supper.hour,
        minute = supper.min,
        second = supper.sec,
        largeIcon = "PortraitTroll",
    }
    say("Ten seconds? I can wait.")
end

local function share()
    ShareHelper.InitShare(function(result)
        say(result == "Shared" and "Copied. Now paste it to a friend!" or "Maybe later.")
    end)
    ShareHelper.SetTitle("Come to the inn!")
    ShareHelper.SetText("The golem is dancing again.")
    ShareHelper.StartShare()
end

local function openSurvey()
    local pages = WebViewManager.Instance
    pages:LoadWebViewWithUrl(pages.defaultUrl, function(wasShown)
        say(wasShown and "That's what I think, too." or "There is no browser here.")
    end)
end

function Inn.Awake(transform)
    panel = transform.SceneObject
    formerBuild, GameConfig.sdkID = GameConfig.sdkID, publisherBuild
    SDKManager.Init()
    SDKManager.CallSDK(SDKConstants.SDKInit, "")
    local behaviour = Tarvex.LuaHelper.GetComponent(panel, "Tarvex.LuaBehaviour")
    local buttons = {
        ["Sign in"] = signIn,
        Film = watchFilm,
        Round = buyRound,
        Remind = remind,
        Share = share,
        Survey = openSurvey,
    }
    for name, action in pairs(buttons) do
        behaviour:AddClick(panel:FindChild(name), action)
    end
end

function Inn.OnDestroy()
    panel = nil
    ADFunctionManager.Instance:ReleaseAdObject()
    GameConfig.sdkID = formerBuild
end
