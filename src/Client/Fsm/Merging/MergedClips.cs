using Engine;

/// <summary>The clips of merged AIs, which replace a character's own clips of the same names.</summary>
internal sealed class MergedClips
{
    private readonly List<(string Name, AnimationClip? Own)> replaced = [];

    public ClipPlayer? Player { get; set; }

    /// <summary>Clips to use instead of an AI's clips of the same names.</summary>
    public AnimOverrideInfo[] Overrides { get; set; } = [];

    public void Add(ClipState added)
    {
        AnimationClip? clip = Array.Find(Overrides, info => info.name == added.Name)?.clip ?? added.Clip;
        if (added.Name == "Default" || !clip.IsAlive())
            return;
        replaced.Add((added.Name, Player!.GetClip(added.Name)));
        Replace(added.Name, clip);
    }

    /// <summary>Restores the character's own clips.</summary>
    public void TakeBack()
    {
        for (int i = replaced.Count - 1; i >= 0; i--)
            Replace(replaced[i].Name, replaced[i].Own);
        replaced.Clear();
    }

    private void Replace(string name, AnimationClip? clip)
    {
        Player!.RemoveClip(name);
        if (clip.IsAlive())
            Player.AddClip(clip, name);
    }
}
