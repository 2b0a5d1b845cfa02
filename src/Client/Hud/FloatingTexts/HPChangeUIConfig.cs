/*
 * Holds the sizes and colours of floating texts and turns a change of HP, SP or TP into marked-up
 * text with a font size. Write takes the amount's colour from a table by type of change, except
 * for some effects that have their own colour, and chooses the size by effect. The table is filled
 * from the text colours each time it is read, so callers needn't call Cache first.
 */
using Engine;

/// <summary>The style of floating texts. Colours are six hexadecimal digits.</summary>
[Data]
public partial class HPChangeUIConfig
{
    [Data]
    public class FontSize
    {
        /// <summary>
        /// Also used for a BreakAttack that isn't PlayerDamage, and for a Restrain that is.
        /// </summary>
        public int normal = 60;
        public int crit = 90;
        public int specialAtk = 90;

        [Unread]
        public int small = 40;
    }

    [Data]
    public class TextColorCode
    {
        /// <summary>
        /// The colour for the type None, and for a type that has no entry in the table.
        /// </summary>
        public string defualt = "FFFFFF";
        public string treat = "00FF00";
        public string playerDamage = "FF0000";
        public string playerAttack = "FFFFFF";
        public string playerCrit = "FFFF00";
        public string petAttack = "FFA500";
        public string playerBreakAttack = "FFFF00";
        public string playerBackAttack = "FFFF00";
        /// <summary>
        /// Entered in the table, but Write returns null for PlayerSP before it looks up a colour.
        /// </summary>
        public string playerSP = "0099DD";
        public string playerTP = "FF44FF";

        [Unread]
        public string immune = "0000FF";
        /// <summary>
        /// Colours the fixed "-0" of an absorbed hit, whatever its type and value.
        /// </summary>
        public string absorb = "F0F0F0";

        [Unread]
        public string block = "A5A5A5";
        /// <summary>
        /// Replaces the type's colour for Restrain, unless the type is PlayerDamage.
        /// </summary>
        public string restrain = "FF7500";
    }

    [Data]
    public class SymbolColorCode
    {
        [Unread]
        public string immune = "FFFFFF";

        [Unread]
        public string absorb = "FFFFFF";
        /// <summary>
        /// Colours only the symbol, and only for hits that aren't PlayerDamage; those have no
        /// symbol.
        /// </summary>
        public string crit = "FFFFFF";

        [Unread]
        public string block = "FFFFFF";

        [Unread]
        public string breakAttack = "FFFFFF";
        public string backAttack = "FFFFFF";

        [Unread]
        public string breakTP = "FFFFFF";

        [Unread]
        public string hitBlood = "FFFFFF";

        [Unread]
        public string recSPOnKill = "FFFFFF";

        [Unread]
        public string recHPOnDam = "FFFFFF";

        [Unread]
        public string recHPOnBlo = "FFFFFF";

        [Unread]
        public string recSPOnDam = "FFFFFF";

        [Unread]
        public string recSPOnBlo = "FFFFFF";

        [Unread]
        public string recSPCommon = "FFFFFF";

        [Unread]
        public string recTPCommon = "FFFFFF";

        [Unread]
        public string damSPCommon = "FFFFFF";

        [Unread]
        public string restrain = "FFFFFF";
    }

    /// <summary>
    /// One instance is refilled and handed out each time, so a reader who keeps it sees later
    /// changes of colour.
    /// </summary>
    private readonly Dictionary<HPChangeValueType, string> textColors = [];

    public FontSize fontSize = new();
    public SymbolColorCode colorCodeSymbol = new();
    public TextColorCode colorCodeText = new();

    /// <summary>The colours by type of change, updated from <see cref="colorCodeText"/> on each access.</summary>
    public IReadOnlyDictionary<HPChangeValueType, string> TextColors
    {
        get
        {
            // The colours are public and can be changed or replaced at any time; without this call
            // the table would be empty at first and outdated later.
            Cache();
            return textColors;
        }
    }

    /// <summary>
    /// Assigning by key overwrites old entries, so repeated calls are harmless, where Add would
    /// throw at the second. A new type needs a line here, or its text gets the default colour.
    /// </summary>
    public void Cache()
    {
        textColors[HPChangeValueType.None] = colorCodeText.defualt;
        textColors[HPChangeValueType.Treat] = colorCodeText.treat;
        textColors[HPChangeValueType.PlayerDamage] = colorCodeText.playerDamage;
        textColors[HPChangeValueType.PlayerAttack] = colorCodeText.playerAttack;
        textColors[HPChangeValueType.PlayerCrit] = colorCodeText.playerCrit;
        textColors[HPChangeValueType.PetAttack] = colorCodeText.petAttack;
        textColors[HPChangeValueType.PlayerBreakAttack] = colorCodeText.playerBreakAttack;
        textColors[HPChangeValueType.PlayerBackAttack] = colorCodeText.playerBackAttack;
        textColors[HPChangeValueType.PlayerSP] = colorCodeText.playerSP;
        textColors[HPChangeValueType.PlayerTP] = colorCodeText.playerTP;
    }
}
