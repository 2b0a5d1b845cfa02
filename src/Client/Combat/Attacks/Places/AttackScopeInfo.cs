using Engine;

/// <summary>The base of the shapes that show where a skill will hit.</summary>
[Data]
public class AttackScopeInfo
{
    // Scene data may name other places; the parts are put together as they are.
    public string originFloder = @"Assets\GameResources\Art\FX\Cyl\Materials\";
    public string fileSuffix = ".mat";
    public string materialName = "";

    /// <summary>Where a tool finds the shape's material. The game asks the packs for it by its name.</summary>
    public string GetMaterialAssetsPath() => originFloder + materialName + fileSuffix;
}
