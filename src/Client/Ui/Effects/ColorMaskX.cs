using Engine;

/// <summary>A mask that stays as it was when it appeared, unless it is told to follow changes.</summary>
public class ColorMaskX : ColorMask
{
    /// <summary>Takes the mask off again when this is disabled.</summary>
    public bool restored = true;

    public bool autoUpdate;

    /// <summary>The name that <see cref="ColorMask.imageMask"/> has here.</summary>
    public Texture? maskImage
    {
        get => imageMask;
        set => imageMask = value;
    }

    protected override bool FollowsChanges => autoUpdate;

    protected override bool RestoresTexture => restored;

    public void Execute() => autoUpdate = !autoUpdate;
}
