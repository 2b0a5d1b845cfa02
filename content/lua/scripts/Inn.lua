-- The panel of the inn: the player's account, video ads that earn coins, reminders, invitations.
if Inn then
    return -- Each visit runs this script, and a player's next one goes on with his account and his rounds.
end

local json = require "cjson.safe"
local Parts = require "Parts"
local Road = require "Road"
local Server = require "Server"

Inn = {}

local visitor = "Visitor"
local price = 50
local roundCheers = { "INN_CHEERS_1", "INN_CHEERS_2", "INN_CHEERS_3" }

-- A build with the publisher's services. On a machine without them, stand-ins answer.
local publisherBuild = 100

local panel, formerBuild, isSigningIn
local guest, user, rounds -- the player who was here last, his account and how many rounds he has paid for

-- The player who has asked for an account last. Not kept with each request, since only the first one that waits is answered.
local applicant

-- Long enough to read the names of an account and of a player.
local readingTime = 5

-- Drops an answer that comes after the player has left.
local function whileHere(answer)
    local asked = panel
    return function(...)
        if panel == asked then
            answer(...)
        end
    end
end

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
    UILuaHelper.SetGray(panel:FindChild("Film"), not Server.mayEarnByFilm())
end

-- The button rests until the publisher has answered.
local function setSigningIn(isWaiting)
    isSigningIn = isWaiting
    Parts.label(panel, "Sign in/Text").Key = user and "INN_SWITCH" or "INN_SIGN_IN"
    UILuaHelper.SetGray(panel:FindChild("Sign in"), isWaiting)
end

-- The answer may come after the player has left, or on his next visit. It isn't for the next player.
local function onSignedIn(text)
    if applicant ~= guest then
        return
    end
    local answer = json.decode(text)
    local isKnown = answer.code == SDKConstants.STATUSCODE_SUCCESS
    if isKnown then
        user = answer.data
        DataTrackHelper.ProfileSignIn(user.polyUid)
    end
    if not panel then
        return
    end
    setSigningIn(false)
    if isKnown then
        say(Tarvex.LuaHelper.GetText("INN_I_AM", Engine.TypedText.Of(user.NickName), Server.player().name))
    else
        refuse("INN_UNKNOWN")
    end
end

-- A player who is signed in can switch accounts.
local function signIn()
    if not isSigningIn then
        setSigningIn(true)
        applicant = guest
        SDKManager.CallSDK(user and SDKConstants.SDKSwitchAccount or SDKConstants.SDKLogin, "", onSignedIn)
    end
end

-- The film begins. It may have been a long time coming.
local function beginFilm()
    if Road.isFree() then
        Road.lockMenu(true)
    else -- The player has opened something else.
        ADFunctionManager.Instance:ReleaseAdObject()
    end
end

-- What the visitor thinks of the film, and whether it has earned coins. Both show once the film no longer covers him.
local verdict, isRewarded

-- By the publisher's numbers: a film begins, is closed, fails, has earned its reward, was left before its end.
local filmEvents = {
    [3] = beginFilm,
    [5] = function()
        Road.lockMenu(false)
        if isRewarded then
            CharacterHelper.PlayFX(visitor, "FxLevelUp", false)
        end
        if verdict then
            say(verdict)
        end
    end,
    [7] = function() refuse("INN_FILM_TORN") end,
    [8] = function(isVerified)
        if isVerified then
            Server.earnByFilm(price)
            showCoins()
            isRewarded, verdict = true, "INN_FILM_SEEN"
        end
    end,
    [9] = function() verdict = "INN_FILM_LEFT" end,
}

local function watchFilm()
    if not Server.mayEarnByFilm() then
        refuse("INN_FILM_TOMORROW")
        return
    end
    isRewarded, verdict = false, nil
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
    ShareHelper.InitShare(whileHere(function(result)
        say(result == "Shared" and "INN_SHARED" or "INN_NOT_SHARED")
    end))
    ShareHelper.SetTitle(Tarvex.LuaHelper.GetText("INN_SHARE_TITLE"))
    ShareHelper.SetText(Tarvex.LuaHelper.GetText("INN_SHARE_TEXT"))
    ShareHelper.StartShare()
end

local function openSurvey()
    local pages = WebViewManager.Instance
    pages:LoadWebViewWithUrl(pages.defaultUrl, whileHere(function(wasShown)
        say(wasShown and "INN_SURVEY_SEEN" or "INN_NO_BROWSER")
    end))
end

local function welcome(player)
    if guest ~= Server.typedName() then
        guest, user, rounds = Server.typedName(), nil, 0
    end
    RoomStatic.FindSceneObject("Friends"):FindChild(player.hero):SetActive(false)
    RoomStatic.GetSelfPlayer().SceneObject:FindChild(player.hero):SetActive(true)
    Tarvex.LuaHelper.GetComponent(panel:FindChild("Face"), "Engine.Sprite").SpriteName = "Portrait" .. player.hero
    Parts.label(panel, "Guest").Key = player.name
    setSigningIn(false)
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
