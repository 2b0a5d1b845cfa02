-- A place to change clothes: another weapon brings other moves, and the smith improves weapons. Each hero's outfit is
-- kept for the next visit.
require "GameData"
local Server = require "Server"

Wardrobe = Wardrobe or {}

local pieces = {
    head = { "HeadKnight", "HeadRanger", "HeadMage", "HeadShadow" },
    body = { "BodyKnight", "BodyRanger", "BodyMage", "BodyShadow" },
    face = { "FaceKnight", "FaceRanger", "FaceMage" },
    weapon = { "Sword", "Bow", "Staff" },
}

local heroName = Server.player().hero
local own = ({ Knight = 1, Ranger = 2, Mage = 3 })[heroName]
local outfit = Server.outfit(heroName)

-- The positions of the pieces that the hero wears, at first his own.
local worn = {}
for part, choice in pairs(pieces) do
    worn[part] = indexOf(choice, outfit[part]) or own
end

local levels = { 1, 2, 3 }
local stars = indexOf(levels, outfit.stars) or 0

local function keep()
    local kept = { stars = stars }
    for part, choice in pairs(pieces) do
        kept[part] = choice[worn[part]]
    end
    Server.keepOutfit(heroName, kept)
end

-- Called by the client for the effect of a weapon's stars.
function LuaFunctionHelper.GetWeaponStarLevel(slot, player)
    return player.playerID == 1 and stars or 0
end

local function name(part)
    return "Wardrobe/" .. pieces[part][worn[part]]
end

-- The hero comments on each new piece, and on his own when he gets back to it.
local function speak(part)
    local piece = worn[part] == own and "OWN" or worn[part]
    CharacterHelper.OpenDialogue3DWithText(1, "WARDROBE_" .. part:upper() .. "_" .. piece, false)
end

local function dress(whenDone)
    local button = PlayerController.Instance.curAttackJoystick.SceneObject:FindChild("Base/Thumb/Icon")
    Tarvex.LuaHelper.GetComponent(button, "Engine.Sprite").SpriteName = pieces.weapon[worn.weapon]
    CharacterHelper.SetupCustomization("Hero", { head = name("head"), body = name("body"), weapons = { name("weapon") } }, whenDone)
end

-- Puts on the next piece of a kind. Faces are changed by the client, by their names.
function Wardrobe.next(part)
    worn[part] = worn[part] % #pieces[part] + 1
    keep()
    if part == "face" then
        speak(part)
        return name(part)
    end
    dress(function() speak(part) end)
end

local lobby = 1

-- Loads the lobby AI, which depends on the career.
local function teachManners(player, career)
    player.playerData.careerID = career
    CharacterHelper.LoadSpecifiedAI(player.SceneObject, lobby, nil)
end

-- The character's BathStateProvider maps actions to states.
local function act(name, action)
    local states = Tarvex.LuaHelper.GetComponent(RoomStatic.GetCharacter(name).SceneObject, "BathStateProvider")
    CharacterHelper.ChangeStateByName(name, states:GetStateName(action))
end

local function visit(npc)
    CharacterHelper.MoveToNPC("Hero", npc, function()
        CharacterHelper.OpenDialogue3DWithText(2, "WARDROBE_PRAISE_" .. stars + 1, false)
        stars = math.min(stars + 1, #levels)
        keep()
        dress()
        act("Hero", "thank")
        act("Smith", "thank")
    end)
end

-- Walks from one point of the line to the next, with a pause at each, until the scene is left.
local function stroll(pet)
    local line = RoomStatic.GetMoveLine(1)
    local mark = line:GetEndPoint(false)
    local walk = pet.pathAgent
    walk:SetSpeed(1.6)
    while not pet.IsDestroyed do
        pet:MoveTo(mark.transform, 0, 0) -- The path agent has a speed of its own.
        while not pet.IsDestroyed and not walk.paused do
            walk:DoUpdate()
            coroutine.yield()
        end
        coroutine.yield(1.5)
        mark = line:GetNext(mark, true) or line:GetEndPoint(false)
    end
end

-- The tailor comments on each coat.
local function judgeCoat(model)
    local tailor = Tarvex.LuaHelper.GetComponent(model.Transform.Parent.SceneObject, "NPC")
    tailor:OpenDialogue3DWithText("WARDROBE_TAILOR_" .. worn.body, false)
end

local function player(playerID, title)
    return {
        playerID = playerID, slotIndex = playerID - 1, name = title, faction = 1, hero = "Squire", level = 1, skillIDs = { 1101 },
        maxHP = 400, maxSP = 100, attack = 30, moveSpeed = 45000, scaleFactorForCameraDis = 0.42, isRobot = playerID > 1,
    }
end

-- Returns the initial face.
function Wardrobe.begin(hero, smith, pet)
    MessengerLuaHelper.RemoveListenersByReceiver(Wardrobe)
    MessengerLuaHelper.AddListener("OnMoveToNpc", 2, function(_, panel, npc) visit(npc) end, Wardrobe)
    MessengerLuaHelper.AddListener("On3DObjectClicked", 1, function(_, model) judgeCoat(model) end, Wardrobe)
    Heroes.Squire = { skillIDs = { { skillID = 1101, level = 1 } }, attackIDs = { { skillID = 1001, level = 1, isAttack = true } }, passives = {} }
    SkillDataManager.ResetPlayerSkillCache(1, Heroes.Squire)
    SkillDataManager.ResetPlayerSkillCache(2, Heroes.Squire)
    RoomStatic.InitRoom { battleConfig = "Home" }
    hero:Initialize(player(1, Server.player().name), nil)
    smith:Initialize(player(2, "NAME_SMITH"), nil)
    teachManners(hero, 1)
    teachManners(smith, 2)
    CharacterHelper.SetupCustomization("Smith", { head = "Wardrobe/HeadShadow", body = "Wardrobe/BodyRanger" }, nil)
    dress(function() -- Only now does the hero have the moves of his weapon.
        RoomStatic.FirstLoadBegin(function()
            GameMainCamera.Instance.startFollow = true
            RoomStatic.Begin()
            MessengerLuaHelper.Broadcast("OnBattleStart")
        end)
    end)
    KvPackSystem.LuaManager.Instance.loop:StartRoutine(function() stroll(pet) end)
    return name("face")
end
