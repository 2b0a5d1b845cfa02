/*
 * Holds the stage's state as typed properties, filled from a table of the scripts. SetLuaData only
 * exchanges the table; Initalize then copies its values, so it has to be called afterwards, as
 * SetStatusRawData does. Later changes to the table don't show in the properties until Initalize
 * runs again, and changes to the properties aren't written back.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;
using Lua;

public partial class Room
{
    /// <summary>The stage's state as set by the scripts.</summary>
    public class StatusData
    {
        /// <summary>
        /// Null until SetLuaData or the first read of raw, which creates an empty table if there is
        /// a LuaManager.
        /// </summary>
        private TableHandle? luaData;

        /// <summary>An empty state for use outside battles.</summary>
        public static StatusData invalid { get; } = new();

        /// <summary>The scripts' own record of the stage.</summary>
        public TableHandle? raw => luaData ??= LuaManager.Instance?.NewTable();

        public int stageID { get; set; }
        public int modeType { get; set; }
        public int stageLevel { get; set; }
        public int stageLevelAddition { get; set; }
        public bool isCompleted { get; set; }
        public bool isFullMapBattle { get; set; }
        public bool isFullMapActive { get; set; }
        public bool isMinimapEnabled { get; set; }
        /// <summary>
        /// While this is false, the camera doesn't leave a followed player who dies or cloaks. For
        /// a revived player, this or autoSwitchCameraToMonster is enough to let the camera follow.
        /// </summary>
        public bool autoSwitchCameraToPlayer { get; set; }
        public bool autoSwitchCameraToMonster { get; set; }
        public bool enablePlayerIntro { get; set; }

        /// <summary>Whether the player collects rewards from any distance.</summary>
        public bool freePicking { get; set; }
        public bool mapIndicatorEnabled { get; set; }
        public int lookAtTargetOnRunning { get; set; }
        public bool enableDefaultAttackLocking { get; set; }

        /// <summary>Whether the camera has shown the winner; the scripts don't set it.</summary>
        public bool isWinCameraCompleted { get; set; }
        public LFloat stageTime { get; set; }
        /// <summary>
        /// Once true, Room no longer releases AI locks when a pause ends.
        /// </summary>
        public bool isBattleEnded { get; set; }

        public void SetLuaData(TableHandle table) => luaData = table;

        /// <summary>
        /// Changes the property alone. If the table lacks freePicking, a true set here turns false
        /// at the next Initalize.
        /// </summary>
        public void SetFreePicking(bool free) => freePicking = free;

        public void SetLookAtTargetOnRunning(int lockType) => lookAtTargetOnRunning = lockType;

        /// <summary>Reads the scripts' table. Missing values become 0 or false.</summary>
        public void Initalize()
        {
            // Without a table and a LuaManager to create one, the properties keep their current
            // values.
            if (raw is not { } table)
                return;
            // Each value is overwritten, even by a missing entry: a stageLevel of 5 becomes 0 if
            // the new table has none. Only isWinCameraCompleted survives a second call, as it
            // isn't read here.
            stageID = table.GetIntLoosely("stageID");
            modeType = table.GetIntLoosely("modeType");
            stageLevel = table.GetIntLoosely("stageLevel");
            stageLevelAddition = table.GetIntLoosely("stageLevelAddition");
            isCompleted = table.GetBooleanLoosely("isCompleted");
            isFullMapBattle = table.GetBooleanLoosely("isFullMapBattle");
            isFullMapActive = table.GetBooleanLoosely("isFullMapActive");
            isMinimapEnabled = table.GetBooleanLoosely("isMinimapEnabled");
            autoSwitchCameraToPlayer = table.GetBooleanLoosely("autoSwitchCameraToPlayer");
            autoSwitchCameraToMonster = table.GetBooleanLoosely("autoSwitchCameraToMonster");
            enablePlayerIntro = table.GetBooleanLoosely("enablePlayerIntro");
            freePicking = table.GetBooleanLoosely("freePicking");
            mapIndicatorEnabled = table.GetBooleanLoosely("mapIndicatorEnabled");
            lookAtTargetOnRunning = table.GetIntLoosely("lookAtTargetOnRunning");
            enableDefaultAttackLocking = table.GetBooleanLoosely("enableDefaultAttackLocking");
            stageTime = table.GetLFloatLoosely("stageTime");
            isBattleEnded = table.GetBooleanLoosely("isBattleEnded");
        }
    }
}
