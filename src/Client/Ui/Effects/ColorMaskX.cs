using Engine;

/// <summary>A mask that ignores changes while it is enabled, unless <see cref="autoUpdate"/> is set.</summary>
public class ColorMaskX : ColorMask
{
    /// <summary>Whether to remove the mask when this component is disabled.</summary>
    public bool restored = true;

    public bool autoUpdate;

    /// <summary>Another name of <see cref="ColorMask.imageMask"/>.</summary>
    public Texture? maskImage
    {
        get => imageMask;
        set => imageMask = value;
    }

    protected override bool FollowsChanges => autoUpdate;

    protected override bool RestoresTexture => restored;

    public void Execute() => autoUpdate = !autoUpdate;
}
