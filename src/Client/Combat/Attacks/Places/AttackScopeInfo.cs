using Engine;

/// <summary>The base of the shapes that show where a skill will hit.</summary>
[Data]
public class AttackScopeInfo
{
    // Scene data may name other places; the parts are put together as they are.

    [Unread]
    public string originFloder = @"Assets\GameResources\Art\FX\Cyl\Materials\";

    [Unread]
    public string fileSuffix = ".mat";
    public string materialName = "";
}
