-- The panel of the inn: the player's account, video ads that earn coins, reminders, invitations.
local json = require "cjson.safe"
local Parts = require "Parts"
local Server = require "Server"

Inn = {}

local visitor = "Visitor"
local price = 50
local roundCheers = { "INN_CHEERS_1", "INN_CHEERS_2", "INN_CHEERS_3" }

-- A build with the publisher's services. On a machine without them, stand-ins answer.
local publisherBuild = 100

local panel, formerBuild, user
local rounds = 0

-- Long enough to read the names of an account and of a player.
local readingTime = 5

local function say(text)
    RoomStatic.GetSelfPlayer():OpenDialogue3DWithText(text, false, readingTime)
end

local function refuse(text)
    SoundManager.Instance:PlaySound("Error")
    say(text)
end

local function showCoins()
    Parts.label(panel, "Coins").Text = ":coin: " .. Server.player().gold
    UILuaHelper.SetGray(panel:FindChild("Round"), Server.player().gold < price)
end

-- A player who is signed in can switch accounts.
local function signIn()
    SDKManager.CallSDK(user and SDKConstants.SDKSwitchAccount or SDKConstants.SDKLogin, "", function(text)
        if not panel then
            return -- The panel was closed meanwhile.
        end
        local answer = json.decode(text)
        if answer.code ~= SDKConstants.STATUSCODE_SUCCESS then
            refuse("INN_UNKNOWN")
            return
        end
        user = answer.data
        DataTrackHelper.ProfileSignIn(user.polyUid)
        Parts.label(panel, "Sign in/Text").Key = "INN_SWITCH"
        say(Tarvex.LuaHelper.GetText("INN_I_AM", Engine.TypedText.Of(user.NickName), Server.player().name))
    end)
end

-- What the visitor thinks of the film; he says it once the film no longer covers him.
local verdict

local filmEvents = {
    [5] = function()
        if verdict then
            say(verdict)
        end
    end,
    [7] = function() refuse("INN_FILM_TORN") end,
    [8] = function(isVerified)
        if isVerified then
            Server.earnByFilm(price)
            showCoins()
            CharacterHelper.PlayFX(visitor, "FxLevelUp", false)
            verdict = "INN_FILM_SEEN"
        end
    end,
    [9] = function() verdict = "INN_FILM_LEFT" end,
}

local function watchFilm()
    if not Server.mayEarnByFilm() then
        refuse("INN_FILM_TOMORROW")
        return
    end
    verdict = nil
    ADFunctionManager.Instance:ShowAndLoadRewardAd("inn", user and user.polyUid or "", "coins", price, "",
        function(event, _, flag)
            if filmEvents[event] then
                filmEvents[event](flag)
            end
        end, 2)
end

local function buyRound()
    local isPaid = Server.pay(price)
    showCoins() -- Another window may have spent them.
    if not isPaid then
        refuse("INN_NO_COINS")
        return
    end
    rounds = rounds + 1
    CharacterHelper.PlayFX(visitor, "FxHeal", false)
    say(roundCheers[(rounds - 1) % #roundCheers + 1])
end

local function remind()
    local supper = os.date("*t", os.time() + 10)
    Tarvex.LuaHelper.GetPushNotificationManager():AddLocalNotificatoin {
        id = 1,
        title = Tarvex.LuaHelper.GetText("INN_SUPPER_READY"),
        message = Tarvex.LuaHelper.GetText("INN_SUPPER_TEXT"),
        weekday = -1,
        hour = supper.hour,
        minute = supper.min,
        second = supper.sec,
        largeIcon = "PortraitTroll",
    }
    say("INN_WAIT")
end

local function share()
    ShareHelper.InitShare(function(result)
        say(result == "Shared" and "INN_SHARED" or "INN_NOT_SHARED")
    end)
    ShareHelper.SetTitle(Tarvex.LuaHelper.GetText("INN_SHARE_TITLE"))
    ShareHelper.SetText(Tarvex.LuaHelper.GetText("INN_SHARE_TEXT"))
    ShareHelper.StartShare()
end

local function openSurvey()
    local pages = WebViewManager.Instance
    pages:LoadWebViewWithUrl(pages.defaultUrl, function(wasShown)
        say(wasShown and "INN_SURVEY_SEEN" or "INN_NO_BROWSER")
    end)
end

local function welcome(player)
    RoomStatic.FindSceneObject("Friends"):FindChild(player.hero):SetActive(false)
    RoomStatic.GetSelfPlayer().SceneObject:FindChild(player.hero):SetActive(true)
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Face"), "Engine.Sprite").SpriteName = "Portrait" .. player.hero
    Parts.label(panel, "Guest").Key = player.name
    showCoins()
end

function Inn.Awake(transform)
    panel = transform.SceneObject
    formerBuild, GameConfig.sdkID = GameConfig.sdkID, publisherBuild
    SDKManager.Init()
    SDKManager.CallSDK(SDKConstants.SDKInit, "")
    welcome(Server.player())
    Parts.onClick(panel, {
        ["Sign in"] = signIn,
        Film = watchFilm,
        Round = buyRound,
        Remind = remind,
        Share = share,
        Survey = openSurvey,
    })
end

function Inn.OnDestroy()
    panel = nil
    ADFunctionManager.Instance:ReleaseAdObject()
    GameConfig.sdkID = formerBuild
end
