using Engine;

namespace KvPackSystem;

/// <summary>The kinds of resources in the packs.</summary>
public enum ResourceType
{
    UI,
    Atlas,
    Character,
    Equipment,
    WeaponAI,
    Reward,
    TreasureBox,
    Scene,
    Effect,
    Lua,
    Config,
    Animation,
    UITexture,
    UIEquipment,
    StoreyMap,
    Common,
    Sonant,
    RobotAI,
}
