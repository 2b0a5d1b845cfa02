-- Passes the design tables to the client, in the order of their references: effects and skills before the monsters that
-- have them. So the log can tell which rows are missing.
if GameData then return end -- Several scenes require this, but the tables are loaded once.
GameData = true

require "Helpers"
require "Heroes"
require "People"

SkillDataManager.InitBasicData(require "tables.Skills")
SkillDataManager.InitAttackEffectItems(require "tables.AttackEffects")
SkillDataManager.InitInitiativeData(require "tables.SkillLevels")
SkillDataManager.InitPassiveData(require "tables.PassiveSkills")
SkillDataManager.InitAIData(require "tables.SkillHints")

StatusEffectDataManager.Init(require "tables.StatusEffects")
StatusEffectDataManager.InitShow(require "tables.StatusEffectLooks")
StatusEffectDataManager.InitStagerandomEffect(require "tables.StageEffects")

MonsterDataManager.InitMonsterBaseFXConfigs(require "tables.MonsterEffects")
MonsterDataManager.InitMonsterBuffImmune(require "tables.BuffImmunities")
MonsterDataManager.InitMonsterData(require "tables.Monsters")
MonsterDataManager.InitMonsterSkillData(require "tables.MonsterSkills")

local attributes = require "tables.MonsterAttributes"
MonsterDataManager.InitMonsterDataHP(attributes.hp)
MonsterDataManager.InitMonsterDataAttack(attributes.attack)
MonsterDataManager.InitMonsterDataDefence(attributes.defence)

PuppetDataManager.Init(require "tables.Puppets")
ItemDataManager.Init(require "tables.Items")
RewardManager.InitRewardItemData(require "tables.Rewards")
RewardManager.InitTreasureBoxData(require "tables.TreasureBoxes")
FoodDataManager.InitFoodDataMap(require "tables.Foods")
NpcDataManager.InitNpcData(require "tables.Npcs")
GuideBoardDataManager.Init(require "tables.GuideBoards")
DialogueManager.InitDialogue3D(require "tables.Dialogues")
