using Engine;

/// <summary>The base of the shapes that show where a skill will hit.</summary>
[Data]
public class AttackScopeInfo
{
    // Scene data may set other paths. The three parts are joined without any change.
    public string originFloder = @"Assets\GameResources\Art\FX\Cyl\Materials\";
    public string fileSuffix = ".mat";
    public string materialName = "";

    /// <summary>Where a tool finds the shape's material. The game asks the packs for it by its name.</summary>
    public string GetMaterialAssetsPath() => originFloder + materialName + fileSuffix;
}
