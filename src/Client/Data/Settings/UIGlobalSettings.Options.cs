using Engine;

public partial class UIGlobalSettings
{
    /// <summary>The look of panels and of the battle's display.</summary>
    [Data]
    public class UIOptions
    {
        public CommonBattleUISetting commonBattleUISetting = new();
        public SingleModeBattleUISetting singleModeBattleUISetting = new();
        public SelfTeamBattleUISetting selfTeamBattleUISetting = new();
        public TeamBattleUISetting[] teamModeBattleUISetting = [];

        /// <summary><see cref="teamModeBattleUISetting"/> by faction; the first entry of a faction counts.</summary>
        public readonly Dictionary<FactionEnum, TeamBattleUISetting> teamModeBattleUISettings = [];
        public FlowSetting[] flowSettings = [];
        public ReminderSetting reminderSetting = new();
        public CloseMaskOptions closeMask = new();

        /// <summary>Materials for equipment that is still locked.</summary>
        public Material?[] blackEquipMaterials = [];
        public UIEffectSetting uiEffectSetting = new();

        [Unread]
        public bool enableSkillShowFury = true;

        [Unread]
        public bool enableSkillShowAssist = true;

        /// <summary>The shade behind a panel, which closes it when touched.</summary>
        [Data]
        public class CloseMaskOptions
        {
            public string name = "";
            public string atlas = "";
            public string sprite = "";
            public Color defaultColor;
            public Color colorForUI = Color.White;
            public Color colorForSecondaryUI = Color.White;
        }
    }

    /// <summary>Bars of health and experience in every mode.</summary>
    [Data]
    public class CommonBattleUISetting
    {
        public Color hpBarBgColor = new(0.5f, 0f, 0f);

        /// <summary>The colours of the layers in which long bars lie over each other.</summary>
        public Color[] hpBarColors = [Color.Red, Color.Yellow, Color.Cyan];

        /// <summary>{0} is the present HP, {1} the maximum.</summary>
        public string hpBarFormatStr = "{0} / {1}";

        /// <summary>{0} is the present HP, {1} the shield, {2} the maximum.</summary>
        public string hpBarFormatStrWithShield = "{0}+{1} / {2}";
        public int hpValuePerGrid = 100;
        public string expGainTipSprite = "Meat_B";
        public string xpBarSpriteBaseName = "XP_Bar";
        public string xpBgSpriteBaseName = "XP_Bg";
    }

    /// <summary>Names and bars in a free-for-all.</summary>
    [Data]
    public class SingleModeBattleUISetting
    {
        [Unread]
        public string selfHpTableSprite = "HP_Mine";

        [Unread]
        public string enemyHpTableSprite = "HP_Enemy";
        public Color selfNameColor = Color.Green;
        public Color friendNameColor = Color.Green;
        public Color oppoNameColor = Color.Red;
        public Color selfHPColor = Color.Green;
        public Color friendHPColor = Color.Green;
        public Color oppoHPColor = Color.Red;
    }

    /// <summary>Names and bars of the player's own team.</summary>
    [Data]
    public class SelfTeamBattleUISetting
    {
        [Unread]
        public string selfHpTableSprite = "HP_Mine";

        [Unread]
        public string friendHpTableSprite = "HP_Mine";
        public Color selfNameColor = Color.Green;
        public Color friendNameColor = Color.Green;
        public Color selfHPColor = Color.Green;
        public Color friendHPColor = Color.Green;
    }

    /// <summary>Names and bars of one of the other teams.</summary>
    [Data]
    public class TeamBattleUISetting
    {
        public FactionEnum teamFaction;
        public TeamModeBattleUISetting uiSetting = new();
    }

    /// <summary>How one team's names and bars look.</summary>
    [Data]
    public class TeamModeBattleUISetting
    {
        [Unread]
        public string hpTableSprite = "HP_Mine";
        public Color nameColor = Color.Green;
        public Color hPColor = Color.Green;
    }

    /// <summary>The light that runs over the sprites of an atlas.</summary>
    [Data]
    public class FlowSetting
    {
        public string atlasName = "";

        [Unread]
        public Texture? frameTexture;

        [Unread]
        public float speedX;

        [Unread]
        public float speedY;
    }

    /// <summary>The sign that something is new.</summary>
    [Data]
    public class ReminderSetting
    {
        public SceneObject? prefab;
    }

    /// <summary>How often light runs over a widget.</summary>
    [Data]
    public class UIEffectSetting
    {
        /// <summary>Seconds from one run of light to the next.</summary>
        public float timeInteval = 5f;
        public int flowTimes = 2;
    }

    /// <summary>The sounds of panels and widgets.</summary>
    [Data]
    public class SoundOptions
    {
        public SonantAudioClip clickTab = new();
        public SonantAudioClip clickButton = new();
        public SonantAudioClip clickToggle = new();
        public CloseMaskOptions closeMask = new();

        /// <summary>Panels that open and close, and those that lie over others.</summary>
        [Data]
        public class CloseMaskOptions
        {
            public SonantAudioClip openUI = new();
            public SonantAudioClip closeUI = new();
            public SonantAudioClip openSecondaryUI = new();
            public SonantAudioClip closeSecondaryUI = new();
        }
    }

    /// <summary>The functions of the game that can't be used yet.</summary>
    [Data]
    public class FunctionOptions
    {
        /// <summary>The parent of the signs for functions that are still locked.</summary>
        public SceneObject? functionLockRoot;
    }
}
